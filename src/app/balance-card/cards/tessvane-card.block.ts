/*
 * Shows the bonuses, name and phone on a picture, with two picture buttons below it. The card
 * itself has no tap target: one button leads to the profile and the other to the code. The empty
 * cells in the first and last rows keep the left side free.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardData, type CardView, under } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1125, height: 573, fallbackMargin: 2 };
// Two of them share the width of the card.
const button = { share: 0.5, width: 561, height: 219, fallbackMargin: 2 };

@Component({
  selector: 'block-card-tessvane',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class TessvaneCardBlock extends CardBlockBase {
  readonly langData = {
    bonuses: 'БОНУСОВ',
    emptyName: 'не указано',
  };
  /**
   * Both buttons take their size and their half of the width from one constant and differ in the
   * file alone, so the shares add up to 1.
   */
  override readonly pictures = {
    main_block: picture,
    auth_block: picture,
    profile_button: { ...button, file: 'profile' },
    code_button: { ...button, file: 'show' },
  };
  /**
   * An empty name is replaced by the "не указано" label, so the middle row is not left blank.
   */
  readonly view = ({ name }: CardData): CardView => ({
    picture: 'main_block',
    rows: [
      [{}, under(this.langData.bonuses, 'balance_total')],
      [{ lines: [[name ? { markup: name } : { label: this.langData.emptyName }]] }],
      [{}, { lines: [[{ value: 'phone' }]] }],
    ],
    below: {
      rows: [
        [
          { tap: 'profile', room: 'share', picture: 'profile_button', name: 'Профиль' },
          { tap: 'code', room: 'share', picture: 'code_button' },
        ],
      ],
    },
  });
}
