/*
 * Describes a card that is a picture with the balance as its one value and no caption.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1242, height: 330 };

@Component({
  selector: 'block-card-orbeline',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class OrbelineCardBlock extends CardBlockBase {
  override readonly pictures = { balance_block: picture, auth_block: picture };
  /**
   * The empty zone holds the row's first place; without it the balance would be the row's sole
   * zone.
   */
  readonly view: CardView = {
    tap: 'code',
    picture: 'balance_block',
    low: true,
    rows: [[{}, { lines: [[{ value: 'balance_total' }]] }]],
  };
}
