/*
 * Describes a card that is a picture with one line of amounts at its end side: the action balance
 * with a large star, then the present and accumulated balances with a plain one.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { amount } from '../card-values';
import { type CardView } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1240, height: 292, margins: 2 };

@Component({
  selector: 'block-card-hestungo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class HestungoCardBlock extends CardBlockBase {
  /**
   * The copy adds `coefficient` for the guest picture alone; the shared object stays as it is for
   * `main_block`.
   */
  override readonly pictures = { main_block: picture, auth_block: { ...picture, coefficient: 1 } };
  /**
   * Both amounts are functions because they are worked out from the card's data. While there is no
   * card, `card?.` hands `amount` undefined instead of throwing.
   */
  readonly view: CardView = {
    tap: 'profile',
    picture: 'main_block',
    rows: [
      [
        {
          side: 'end',
          lines: [
            [
              // As a text it is smaller than the number beside it.
              { value: ({ card }) => `${amount(card?.balance_action)}` },
              { icon: 'app-icon-star', large: true },
              { value: ({ card }) => amount(card?.balance_present, card?.balance_accumulated) },
              { icon: 'app-icon-star' },
            ],
          ],
        },
      ],
    ],
  };
}
