/*
 * Shows the logo above the bonuses, the status and a code picture, on a background that guests see
 * as well. For a guest, one large login image takes the place of the rows.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codePicture, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1242, height: 915 };

@Component({
  selector: 'block-card-zelvarin',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class ZelvarinCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'Бонусы', status: 'Статус' };
  /**
   * The guest entry names the main file outright, so both states use one picture of one size.
   */
  override readonly pictures = { main_block: picture, auth_block: { ...picture, file: 'main_block' } };
  /**
   * In both text cells the value stands above its label, hence the first line as the value line.
   */
  readonly view: CardView = {
    tap: 'code',
    picture: 'main_block',
    rows: [
      [logo],
      [
        {
          valueLine: 'first',
          lines: [[{ value: 'balance_total' }], [{ label: this.langData.bonuses }, { icon: 'arrow' }]],
        },
        {
          valueLine: 'first',
          lines: [[{ value: 'group' }], [{ label: this.langData.status }, { icon: 'arrow' }]],
        },
        codePicture,
      ],
    ],
    guest: {
      picture: 'auth_block',
      lines: [[{ image: { file: 'login_card', width: 1120, height: 660 } }]],
    },
  };
}
