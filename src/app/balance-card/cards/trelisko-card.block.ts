/*
 * Shows the bonuses beside a framed cell with the group, and the customer's name in a row below. A
 * guest gets one centred title.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, under } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-trelisko',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class TreliskoCardBlock extends CardBlockBase {
  readonly langData = {
    status: 'Статус',
    bonuses: 'Бонусы',
    userName: 'Имя',
    auth: 'Регистрация / Авторизация',
  };
  /**
   * The framed cell is spelled out because it also needs a box; the other two cells come from
   * under.
   */
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [
        under(this.langData.bonuses, 'balance_total'),
        { box: 'framed', lines: [[{ value: 'group' }], [{ label: this.langData.status }]] },
      ],
      [under(this.langData.userName, 'name')],
    ],
    guest: { side: 'center', lines: [[{ title: this.langData.auth }]] },
  };
}
