/*
 * Describes a card without a box of its own: the balance, the group and the code sign share one
 * row, and each zone brings its own box and, for the first two, its own tap. Guests see two lines
 * of text and a user icon.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codeSign, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-grenvoll',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class GrenvollCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'Баланс', status: 'Кэшбек' };
  /**
   * The keys written after a spread win over the helper's own, and the spread makes a new object,
   * so the shared `codeSign` stays unchanged for other cards.
   */
  readonly view: CardView = {
    box: 'none',
    rows: [
      [
        { ...over(this.langData.bonuses, 'balance_total'), box: 'light', tap: 'profile' },
        { ...over(this.langData.status, 'group'), box: 'light', tap: 'profile' },
        { ...codeSign, sign: false, box: 'accent', side: 'center' },
      ],
    ],
    guest: {
      rows: [
        [
          {
            lines: [
              [{ title: 'Чтобы копить и\u00a0тратить бонусы' }],
              [{ title: 'нужно войти в\u00a0систему' }],
            ],
          },
          { lines: [[{ icon: 'app-icon-user' }]] },
        ],
      ],
    },
  };
}
