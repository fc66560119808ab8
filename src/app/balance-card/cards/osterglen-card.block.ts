/*
 * Describes a card with the name and phone in the upper row, and the logo between the balance and
 * the status in the lower one.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-osterglen',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class OsterglenCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'Бонусов', status: 'Статус' };
  /**
   * The member layout refers to no picture, so there is no `main_block` here.
   */
  override readonly pictures = { auth_block: { width: 1146, height: 300 } };
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [{ lines: [[{ value: 'name' }]] }, { lines: [[{ value: 'plusPhone' }]] }],
      [over(this.langData.bonuses, 'balance_total'), logo, over(this.langData.status, 'group')],
    ],
  };
}
