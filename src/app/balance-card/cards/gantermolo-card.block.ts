/*
 * Draws status and balance over a picture, with a button for the code and, for some customers, a
 * gifts strip below. The view is a function because the strip depends on the data: it is there
 * only when balance_action is set and not zero. Taps differ by zone: status and balance lead to
 * the profile, the button and the strip to the code.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { amount } from '../card-values';
import { type CardData, type CardView, type CardZone, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1146, height: 648 };

/** Bonuses from promotions that make one gift. */
const GIFT_PRICE = 450;

@Component({
  selector: 'block-card-gantermolo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class GantermoloCardBlock extends CardBlockBase {
  readonly langData = {
    status: 'Статус',
    balance: 'Баланс',
    showCard: 'показать карту',
    myGifts: 'Мои подарки',
    takeGifts: 'Забрать',
  };
  override readonly pictures = { main_block: picture, auth_block: picture };
  readonly view = ({ card }: CardData): CardView => ({
    picture: 'main_block',
    rows: [
      [
        {
          tap: 'profile',
          rows: [
            [over(this.langData.status, 'group')],
            [over(this.langData.balance, () => amount(card?.balance_present, card?.balance_accumulated))],
          ],
        },
      ],
      [
        {
          tap: 'code',
          side: 'center',
          foot: true,
          lines: [[{ button: this.langData.showCard, letters: 'uppercase' }]],
        },
      ],
    ],
    ...(card?.balance_action ? { below: this.gifts(card.balance_action) } : {}),
  });

  /**
   * Only whole gifts count: 1000 bonuses make 2, while 300 still show the strip, with a 0.
   */
  private gifts(balance: number): CardZone {
    return {
      tap: 'code',
      box: 'light',
      rows: [
        [
          { lines: [[{ icon: 'app-icon-gift' }, { label: this.langData.myGifts }]] },
          { lines: [[{ label: this.langData.takeGifts }, { icon: 'arrow' }]] },
          { lines: [[{ value: () => Math.floor(balance / GIFT_PRICE) }, { icon: 'app-icon-food_coffee' }]] },
        ],
      ],
    };
  }
}
