/*
 * Describes a card that reads as a list: the logo, then the phone, the status and the balance with
 * their captions, and a foot picture below. Guests get a picture with the same foot.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, beside } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const logo = { lines: [[{ image: { file: 'logo', width: 1068, height: 150 } }]] };
/**
 * `as const` keeps the type of `edge` at the literal 'under'; without it the type would widen to
 * string.
 */
const foot = { edge: 'under' as const, lines: [[{ image: { file: 'foot', width: 1242, height: 200 } }]] };

@Component({
  selector: 'block-card-quennivar',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class QuennivarCardBlock extends CardBlockBase {
  readonly langData = { profile: 'Профиль:', status: 'Статус:', balance: 'Баланс:' };
  override readonly pictures = {
    login_block: { width: 1242, height: 501, margins: 2, fallbackMargin: 10 },
  };
  /**
   * The phone and status share a line with their captions, while the balance goes on a line of its
   * own, followed by a blank and the rouble sign.
   */
  readonly view: CardView = {
    tap: 'profile',
    rows: [
      [logo],
      [{ lines: [beside(this.langData.profile, 'phone')] }],
      [{ lines: [beside(this.langData.status, 'group')] }],
      [{ lines: [[{ label: this.langData.balance }], [{ value: 'balance_total' }, { label: ' ₽' }]] }],
    ],
    below: foot,
    guest: { picture: 'login_block', below: foot },
  };
}
