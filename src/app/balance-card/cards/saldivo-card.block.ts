/*
 * Shows a logo picture in one half of the card and the status and bonuses in the other, with a
 * login button in place of the texts for a guest. The view is fixed data that app-card-view reads
 * from the component.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, beside } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const logo = { file: 'logo', width: 160, height: 25, fallbackMargin: 2 };

@Component({
  selector: 'block-card-saldivo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class SaldivoCardBlock extends CardBlockBase {
  /**
   * Must stay above the view, which reads these texts while the fields are being initialised.
   */
  readonly langData = { status: 'Статус:', bonuses: 'Бонусы:', login: 'Войти' };
  override readonly pictures = { main_block: logo, auth_block: logo };
  readonly view: CardView = {
    tap: 'profile',
    rows: [
      [
        { picture: 'main_block', room: 'half' },
        {
          top: true,
          lines: [beside(this.langData.status, 'group'), beside(this.langData.bonuses, 'balance_total')],
        },
      ],
    ],
    guest: {
      rows: [[{ picture: 'auth_block', room: 'half' }, { lines: [[{ button: this.langData.login }]] }]],
    },
  };
}
