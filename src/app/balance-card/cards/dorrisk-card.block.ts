/*
 * Shows phone, balance and logo, with a tap leading to the profile; guests get a light box with a
 * picture and a login button.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-dorrisk',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class DorriskCardBlock extends CardBlockBase {
  readonly langData = {
    profile: 'Профиль',
    bonuses: 'Бонусов',
    login: 'Войти в приложение',
  };
  override readonly pictures = { auth_block: { width: 1035, height: 280, file: 'mark' } };
  /**
   * Phone and balance sit in nested rows so that they stack as one piece, while the logo takes the
   * place beside them.
   */
  readonly view: CardView = {
    tap: 'profile',
    rows: [
      [
        {
          top: true,
          rows: [[over(this.langData.profile, 'phone')], [over(this.langData.bonuses, 'balance_total')]],
        },
        logo,
      ],
    ],
    guest: {
      box: 'light',
      rows: [
        [{ picture: 'auth_block', room: 'share' }],
        [{ side: 'center', lines: [[{ icon: 'app-icon-user', button: this.langData.login }]] }],
      ],
    },
  };
}
