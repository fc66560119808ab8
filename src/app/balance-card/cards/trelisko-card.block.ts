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
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [
        under(this.langData.bonuses, 'balance_total'),
        { ...under(this.langData.status, 'group'), box: 'framed' },
      ],
      [under(this.langData.userName, 'name')],
    ],
    guest: { centered: true, lines: [[{ title: this.langData.auth }]] },
  };
}
