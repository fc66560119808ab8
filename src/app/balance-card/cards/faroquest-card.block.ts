/*
 * Draws a picture card with logo, phone and two balances, and below it two light boxes for orders
 * and the QR code. One method, sections, builds those boxes for customers and guests alike; only
 * the tap targets differ. The customer view has no tap of its own: the balance box and the
 * sections carry theirs.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardTap, type CardView, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1242, height: 978 };

@Component({
  selector: 'block-card-faroquest',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class FaroquestCardBlock extends CardBlockBase {
  readonly langData = {
    balanceTotal: 'Бонусный баланс',
    balanceAction: 'Акционный баланс',
    registration: 'Войти в приложение',
    purchases: 'Мои заказы',
    qrCode: 'QR-код',
    showCode: 'Покажите код на кассе',
  };
  /**
   * Both entries have the same size and the file 'main', so logging in changes the contents but
   * not the picture behind them.
   */
  override readonly pictures = {
    main_block: { ...picture, file: 'main' },
    auth_block: { ...picture, file: 'main' },
  };
  readonly view: CardView = {
    picture: 'main_block',
    rows: [
      [{ lines: [[{ image: { file: 'logo', width: 760, height: 150 } }]] }],
      [{ lines: [[{ value: 'phone' }]] }],
      [
        {
          tap: 'code',
          box: 'light',
          rows: [
            [
              over(this.langData.balanceTotal, 'balance_total'),
              over(this.langData.balanceAction, 'balance_action'),
            ],
          ],
        },
      ],
    ],
    below: this.sections('orders', 'code'),
    guest: {
      picture: 'auth_block',
      rows: [
        [{ lines: [[{ title: 'Привет!' }, { icon: 'app-icon-hello' }]] }],
        [
          {
            lines: [
              [
                { label: 'Войдите в приложение, чтобы получать кешбэк и другие бонусы' },
                { icon: 'app-icon-gift' },
              ],
            ],
          },
        ],
        [{ foot: true, lines: [[{ button: this.langData.registration, letters: 'uppercase' }]] }],
      ],
      // Both sections belong to a customer, so a guest logs in first.
      below: this.sections('login', 'login'),
    },
  };

  /**
   * Each argument is the tap of one box: with 'orders' and 'code' they call orders and
   * showPaymentCode on the card, with 'login' twice both call login. It runs while view is being
   * initialised, so langData must be declared before view.
   */
  private sections(orders: CardTap, code: CardTap): CardView['below'] {
    const { purchases, qrCode, showCode } = this.langData;
    return {
      edge: 'across',
      rows: [
        [
          {
            tap: orders,
            box: 'light',
            lines: [[{ icon: 'app-icon-bag' }, { title: purchases }, { icon: 'arrow' }]],
          },
          {
            tap: code,
            box: 'light',
            lines: [[{ icon: 'app-icon-qr_2' }, { title: qrCode }], [{ label: showCode }]],
          },
        ],
      ],
    };
  }
}
