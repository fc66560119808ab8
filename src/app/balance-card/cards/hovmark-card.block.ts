/*
 * Describes a card with the name and masked phone beside the code picture, and the balance beside
 * the logo below them. Guests see the logo with an invitation to log in and a line on what it
 * brings.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codePicture, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-hovmark',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class HovmarkCardBlock extends CardBlockBase {
  readonly langData = { balance: 'Накопленные бонусы', auth: 'Авторизация в программе лояльности' };
  /**
   * Takes its captions from `langData` once, at construction; a later change of those words would
   * not reach the view.
   */
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [{ lines: [[{ value: 'name' }], [{ value: 'maskedPhone' }]] }, codePicture],
      [over(this.langData.balance, 'balance_total'), logo],
    ],
    guest: {
      rows: [
        [
          logo,
          {
            side: 'start',
            lines: [
              [{ title: this.langData.auth }],
              [{ label: 'Вы сможете копить и списывать\nнакопленные баллы' }],
            ],
          },
        ],
      ],
    },
  };
}
