/*
 * Puts the logo between the customer's name and phone, with the status and the bonuses in a row
 * below. A guest gets a single centred title instead of rows.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-selbrandt',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class SelbrandtCardBlock extends CardBlockBase {
  readonly langData = { authTitle: 'Вход в программу лояльности', bonus: 'Бонусы:', status: 'Статус:' };
  /**
   * The no-break space after a label keeps it on the same line as its value, which an ordinary
   * space would not ensure.
   */
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [{ lines: [[{ value: 'name' }]] }, logo, { lines: [[{ value: 'plusPhone' }]] }],
      [
        { valueLine: 'only', lines: [[{ label: `${this.langData.status}\u00a0` }, { value: 'group' }]] },
        {
          valueLine: 'only',
          lines: [[{ label: `${this.langData.bonus}\u00a0` }, { value: 'balance_total' }]],
        },
      ],
    ],
    guest: { side: 'center', lines: [[{ title: this.langData.authTitle }]] },
  };
}
