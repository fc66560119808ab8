/*
 * Lays a white strip low on a picture, holding the balance, the logo and the status. The guest
 * view repeats the arrangement with its own picture and a login title beside the logo. Both strips
 * share one pair of colours.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1200, height: 780 };
const strip = { ground: '#fff', ink: '#181a20' };

@Component({
  selector: 'block-card-tiberlo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class TiberloCardBlock extends CardBlockBase {
  readonly langData = { balance: 'Баланс', status: 'Статус', authorization: 'Вход / регистрация' };
  /**
   * The guest picture copies the size of the main one but names its own file, so a change of size
   * affects both.
   */
  override readonly pictures = { main_block: picture, auth_block: { ...picture, file: 'guest_block' } };
  readonly view: CardView = {
    tap: 'code',
    picture: 'main_block',
    low: true,
    rows: [
      [
        {
          box: strip,
          rows: [[over(this.langData.balance, 'balance_total'), logo, over(this.langData.status, 'group')]],
        },
      ],
    ],
    guest: {
      picture: 'auth_block',
      low: true,
      rows: [
        [
          {
            box: strip,
            rows: [[logo, { side: 'start', lines: [[{ title: this.langData.authorization }]] }]],
          },
        ],
      ],
    },
  };
}
