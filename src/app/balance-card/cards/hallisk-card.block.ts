/*
 * Describes a card drawn on a picture, with the logo, the balance and the group in one row and one
 * tap for the whole card.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-hallisk',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class HalliskCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'Бонусы', status: 'Статус' };
  /**
   * `view.picture` refers to the key `main_block`, so the two must be renamed together. The view
   * declares no guest layout.
   */
  override readonly pictures = {
    main_block: { width: 1242, height: 435 },
    auth_block: { width: 1242, height: 510 },
  };
  readonly view: CardView = {
    tap: 'code',
    picture: 'main_block',
    rows: [[logo, over(this.langData.bonuses, 'balance_total'), over(this.langData.status, 'group')]],
  };
}
