/*
 * Lays the balance, its caption and the phone beside a code picture, over a background picture.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codePicture } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-yastrom',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class YastromCardBlock extends CardBlockBase {
  readonly langData = { balance: 'бонусов' };
  override readonly pictures = {
    main_block: { width: 1146, height: 508 },
    auth_block: { width: 1146, height: 508 },
  };
  /**
   * The balance comes before its caption, so the two read as one phrase, such as "120 бонусов",
   * and valueLine points to the first line.
   */
  readonly view: CardView = {
    tap: 'code',
    picture: 'main_block',
    rows: [
      [
        {
          valueLine: 'first',
          lines: [[{ value: 'balance_total' }], [{ label: this.langData.balance }], [{ value: 'phone' }]],
        },
        codePicture,
      ],
    ],
  };
}
