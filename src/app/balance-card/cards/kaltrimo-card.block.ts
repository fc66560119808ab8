/*
 * Describes a card of one row, with the name and phone on one side of the logo and the balance and
 * group on the other. Guests get the logo and a login button with an icon.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-kaltrimo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class KaltrimoCardBlock extends CardBlockBase {
  readonly langData = { loginTitle: 'Вход' };
  /**
   * In both zones the first line is marked as the value, so the name and the balance lead.
   */
  readonly view: CardView = {
    tap: 'profile',
    rows: [
      [
        { valueLine: 'first', lines: [[{ value: 'name' }], [{ value: 'plusPhone' }]] },
        logo,
        { valueLine: 'first', lines: [[{ value: 'balance_total' }], [{ value: 'group' }]] },
      ],
    ],
    guest: {
      rows: [[logo, { lines: [[{ button: this.langData.loginTitle, icon: 'app-icon-enter' }]] }]],
    },
  };
}
