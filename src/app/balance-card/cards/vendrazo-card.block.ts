/*
 * Sets two matching columns around the logo: bonuses, balance and name on one side, status, group
 * and phone on the other. A guest gets one centred title.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-vendrazo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class VendrazoCardBlock extends CardBlockBase {
  readonly langData = {
    bonuses: 'Ваши бонусы',
    status: 'Статус',
    auth: 'Авторизация в программе лояльности',
  };
  /**
   * In both columns the value is the second of three lines, which valueLine has to name; moving a
   * line means changing it too.
   */
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [
        {
          valueLine: 'second',
          lines: [[{ label: this.langData.bonuses }], [{ value: 'balance_total' }], [{ value: 'name' }]],
        },
        logo,
        {
          valueLine: 'second',
          lines: [[{ label: this.langData.status }], [{ value: 'group' }], [{ value: 'plusPhone' }]],
        },
      ],
    ],
    guest: { side: 'center', lines: [[{ title: this.langData.auth }]] },
  };
}
