/*
 * Lays a greeting, the balance, and the group with the code picture over a tall picture; guests
 * see an invitation and a login button instead.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codePicture } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1242, height: 1632 };

@Component({
  selector: 'block-card-elmstrova',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class ElmstrovaCardBlock extends CardBlockBase {
  readonly langData = {
    titleText: 'Может кофе?',
    logIn: 'Войти в программу',
    authText: 'Для пользования программой лояльности нужно войти или зарегистрироваться',
  };
  /**
   * Both blocks name the file main_block, so customers and guests share one picture.
   */
  override readonly pictures = { main_block: picture, auth_block: { ...picture, file: 'main_block' } };
  /**
   * Name and question form one value with a line break inside, so the upper case covers both. The
   * space in ' Б' keeps the unit off the number.
   */
  readonly view: CardView = {
    tap: 'code',
    picture: 'main_block',
    rows: [
      [
        {
          lines: [[{ value: ({ name }) => `${name},\n${this.langData.titleText}`, letters: 'uppercase' }]],
        },
      ],
      [{ lines: [[{ value: 'balance_total' }, { title: ' Б' }]] }],
      [{ lines: [[{ value: 'group', letters: 'uppercase' }]] }, codePicture],
    ],
    guest: {
      picture: 'auth_block',
      rows: [
        [{ lines: [[{ title: this.langData.authText, letters: 'uppercase' }]] }],
        [{ foot: true, lines: [[{ button: this.langData.logIn }]] }],
      ],
    },
  };
}
