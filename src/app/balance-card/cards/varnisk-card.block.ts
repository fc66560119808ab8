/*
 * Shows the bonuses and the status on either side of the logo in a single row, with the profile as
 * the tap target.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-varnisk',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class VarniskCardBlock extends CardBlockBase {
  readonly langData = { bonus: 'Бонусы', status: 'Статус' };
  /**
   * This size is for auth_block alone; the view names no picture.
   */
  override readonly pictures = { auth_block: { width: 1242, height: 270 } };
  readonly view: CardView = {
    tap: 'profile',
    rows: [[over(this.langData.bonus, 'balance_total'), logo, over(this.langData.status, 'group')]],
  };
}
