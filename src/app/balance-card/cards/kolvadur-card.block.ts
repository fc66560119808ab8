/*
 * Describes a card with the balance between its caption and the phone, and the logo beside them.
 * Guests get a request to log in and the reason for it, with the logo in the same place.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-kolvadur',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class KolvadurCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'Ваши бонусы', auth: 'Авторизуйтесь' };
  /**
   * The balance is the second of three lines, which `valueLine` has to match. The no-break spaces
   * in the guest text keep a short word from being left at a line's end.
   */
  readonly view: CardView = {
    tap: 'profile',
    rows: [
      [
        {
          valueLine: 'second',
          lines: [[{ label: this.langData.bonuses }], [{ value: 'balance_total' }], [{ value: 'phone' }]],
        },
        logo,
      ],
    ],
    guest: {
      rows: [
        [
          {
            lines: [
              [{ title: this.langData.auth }],
              [{ label: 'Чтобы копить и\u00a0тратить бонусы в\u00a0программе лояльности' }],
            ],
          },
          logo,
        ],
      ],
    },
  };
}
