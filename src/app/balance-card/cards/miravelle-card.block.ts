/*
 * Describes a card on a picture with the balance and its noun beside the name and phone. The
 * noun's form depends on the number, so it is worked out from the card's data. Guests get a
 * picture without rows.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { num2str } from '../../core/texts/numbers';
import { amount } from '../card-values';
import type { CardView } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 400, height: 240, margins: 2, fallbackMargin: 10 };

@Component({
  selector: 'block-card-miravelle',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class MiravelleCardBlock extends CardBlockBase {
  /**
   * The order is that of the Russian forms for 1, 2 and 5.
   */
  readonly langData = { balanceTextForms: ['балл', 'балла', 'баллов'] as const };
  override readonly pictures = { login_block: picture, balance_block: picture };
  readonly view: CardView = {
    picture: 'balance_block',
    rows: [
      [
        {
          valueLine: 'first',
          lines: [
            [
              { value: 'balance_total' },
              {
                value: ({ card }) => {
                  const balance = amount(card?.balance_total);
                  // Without a balance the noun is left out too, so it never stands alone. The
                  // leading blank parts it from the number before it.
                  return balance === '' ? '' : ` ${num2str(balance, this.langData.balanceTextForms)}`;
                },
              },
            ],
          ],
        },
        { valueLine: 'first', lines: [[{ value: 'name' }], [{ value: 'phone' }]] },
      ],
    ],
    guest: { picture: 'login_block' },
  };
}
