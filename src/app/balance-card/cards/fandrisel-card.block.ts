/*
 * Shows the balance alone over a picture; a tap opens the payment code.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import type { CardView } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-fandrisel',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class FandriselCardBlock extends CardBlockBase {
  override readonly pictures = {
    main_block: { width: 1242, height: 330 },
    auth_block: { width: 1242, height: 330 },
  };
  /**
   * The empty zone holds the first place in the row, so the balance stands second.
   */
  readonly view: CardView = {
    tap: 'code',
    picture: 'main_block',
    low: true,
    rows: [[{}, { lines: [[{ value: 'balance_total' }]] }]],
  };
}
