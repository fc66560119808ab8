/*
 * Describes a card of two rows: the person's name and phone beside the group, then the balance
 * beside the logo. Guests get a login button and a logo picture of their own.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo, under } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/**
 * Holds nothing of an instance, so one object at module level is enough.
 */
const guestLogo = { lines: [[{ image: { file: 'logo_guest', width: 480, height: 132 } }]] };

@Component({
  selector: 'block-card-heliquar',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class HeliquarCardBlock extends CardBlockBase {
  readonly langData = { authTitle: 'Авторизация', bonus: 'Накопленные бонусы', status: 'Статус' };
  /**
   * `valueLine` names the line that carries the balance; swapping the label and the balance means
   * changing it too.
   */
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [{ lines: [[{ value: 'name' }], [{ value: 'plusPhone' }]] }, under(this.langData.status, 'group')],
      [
        {
          valueLine: 'second',
          lines: [[{ label: this.langData.bonus }], [{ icon: 'app-icon-coins' }, { value: 'balance_total' }]],
        },
        logo,
      ],
    ],
    guest: { rows: [[{ lines: [[{ button: this.langData.authTitle }]] }, guestLogo]] },
  };
}
