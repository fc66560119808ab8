/*
 * Describes a card on a picture, with the logo and the code picture on top, the balance below them
 * and a button at the foot: the phone for members, the login for guests.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codePicture, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/**
 * Stands behind both picture keys, so the card keeps its picture and size when the person logs in.
 */
const picture = { file: 'main_block', width: 1146, height: 500 };

@Component({
  selector: 'block-card-lindravo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class LindravoCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'бонусов', logIn: 'Авторизация' };
  override readonly pictures = { main_block: picture, auth_block: picture };
  /**
   * The label begins with a blank because it follows the number in the same line, as in '120
   * бонусов'.
   */
  readonly view: CardView = {
    tap: 'code',
    picture: 'main_block',
    rows: [
      [logo, codePicture],
      [{ lines: [[{ value: 'balance_total' }, { label: ` ${this.langData.bonuses}` }]] }],
      [{ foot: true, lines: [[{ value: 'plusPhone', isButton: true }]] }],
    ],
    guest: {
      picture: 'auth_block',
      rows: [[logo, codePicture], [{ foot: true, lines: [[{ button: this.langData.logIn }]] }]],
    },
  };
}
