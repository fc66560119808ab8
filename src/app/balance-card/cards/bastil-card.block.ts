/*
 * Describes a card as data for app-card-view: status, name and group, a warning about expiring
 * bonuses and two balances, with a single login button for guests. Values given as functions are
 * called with the card data on drawing, so the warning and the first balance follow that data.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { readMoment } from '../../core/texts/backend-date';
import { amount } from '../card-values';
import type { CardData, CardView } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1146, height: 480 };

@Component({
  selector: 'block-card-bastil',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class BastilCardBlock extends CardBlockBase {
  readonly langData = { status: 'Статус:', bonuses: 'бонусы', chips: 'фишки', login: 'Войти' };
  override readonly pictures = { main_block: picture, auth_block: { ...picture, file: 'greeting' } };
  readonly view: CardView = {
    tap: 'code',
    picture: 'main_block',
    rows: [
      [{ lines: [[{ label: this.langData.status }]] }],
      [{ lines: [[{ value: 'name' }]] }, { lines: [[{ value: 'group' }]] }],
      [{ lines: [[{ value: nextExpiry }]] }],
      [
        {
          lines: [
            [{ value: ({ card }) => amount(card?.balance_accumulated, card?.balance_present) }],
            [{ label: this.langData.bonuses }],
          ],
        },
        { lines: [[{ value: 'balance_action' }], [{ label: this.langData.chips }]] },
      ],
    ],
    guest: { picture: 'auth_block', rows: [[{ foot: true, lines: [[{ button: this.langData.login }]] }]] },
  };
}

/**
 * Built once for the module; gives dd.mm.yyyy, with day and month padded to two digits.
 */
const date = new Intl.DateTimeFormat('ru', { day: '2-digit', month: '2-digit', year: 'numeric' });

/**
 * An empty result makes CardZoneComponent drop the whole row, as nothing else stands in it. With a
 * day, a balance that amounts to nothing is printed as 0.
 */
function nextExpiry({ card }: CardData): string {
  const { balance, expire_at } = card?.next_expire ?? {};
  const day = readMoment(expire_at);
  // Without a day there is nothing to warn of.
  return day ? `${amount(balance) || 0} бонусов сгорит ${date.format(day)}` : '';
}
