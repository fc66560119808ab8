/*
 * Describes a card on a picture, with the phone in the upper row and the balance, the status and
 * the code sign in the lower one. There is no tap for the whole card: the phone, balance and
 * status zones each lead to the profile by themselves.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codeSign, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-nebrisk',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class NebriskCardBlock extends CardBlockBase {
  readonly langData = {
    profile: 'Профиль',
    bonusesBalance: 'Баланс бонусов',
    cardStatus: 'Статус карты',
  };
  /**
   * Just the member picture sets a `coefficient`; the sizes are equal.
   */
  override readonly pictures = {
    main_block1: { width: 1146, height: 315, coefficient: 1 },
    auth_block: { width: 1146, height: 315 },
  };
  /**
   * The empty zone keeps the first place of its row, so the phone comes second. The captions share
   * a line with an arrow, which makes the value the second line.
   */
  readonly view: CardView = {
    picture: 'main_block1',
    rows: [
      [{}, { ...over(this.langData.profile, 'phone'), tap: 'profile' }],
      [
        {
          tap: 'profile',
          valueLine: 'second',
          lines: [[{ label: this.langData.bonusesBalance }, { icon: 'arrow' }], [{ value: 'balance_total' }]],
        },
        {
          tap: 'profile',
          valueLine: 'second',
          lines: [
            [{ label: this.langData.cardStatus }, { icon: 'arrow' }],
            [{ value: ({ group }) => group.toLowerCase() }],
          ],
        },
        codeSign,
      ],
    ],
  };
}
