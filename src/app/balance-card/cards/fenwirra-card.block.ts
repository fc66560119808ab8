/*
 * Shows the phone, the balance and the status over a picture, with a tap leading to the profile.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, under } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1242, height: 563, coefficient: 1 };

@Component({
  selector: 'block-card-fenwirra',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class FenwirraCardBlock extends CardBlockBase {
  readonly langData = {
    bonuses: 'Бонусы',
    status: 'Статус',
  };
  /**
   * Customers and guests share one picture description, so a change of size reaches both.
   */
  override readonly pictures = { main_block: picture, auth_block: picture };
  /**
   * The empty zone takes the first place so that the phone stands second.
   */
  readonly view: CardView = {
    tap: 'profile',
    picture: 'main_block',
    rows: [
      [{}, { lines: [[{ value: 'spacedPhone' }]] }],
      [under(this.langData.bonuses, 'balance_total'), under(this.langData.status, 'group')],
    ],
  };
}
