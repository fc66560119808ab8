/*
 * Shows nothing but the total balance, laid over a picture, with the code as the tap target.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import type { CardView } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-vaskeline',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class VaskelineCardBlock extends CardBlockBase {
  /**
   * Both pictures have the same size, so the two states keep the same proportions.
   */
  override readonly pictures = {
    main_block: { width: 1146, height: 198 },
    auth_block: { width: 1146, height: 198 },
  };
  readonly view: CardView = {
    tap: 'code',
    picture: 'main_block',
    rows: [[{ lines: [[{ value: 'balance_total' }]] }]],
  };
}
