/*
 * Lays out balance, code picture and status in one row, with a centred title for guests. Known
 * group names are swapped for versions with fixed break points; other groups are shown as they
 * came.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codePicture, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/** Where the long ones break. */
const statuses: Partial<Record<string, string>> = {
  'Надежный друг - 5%': 'Надежный\nдруг - 5%',
  'Близкий друг - 7%': 'Близкий\u00a0друг - 7%',
  'Друг навсегда - 10%': 'Друг\nнавсегда - 10%',
};

@Component({
  selector: 'block-card-crandelo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class CrandeloCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'Бонусы:', status: 'Статус:', auth: 'Авторизация' };
  /**
   * The status is a function, so the lookup runs on the current group: 'Друг навсегда - 10%' comes
   * out on two lines.
   */
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [
        over(this.langData.bonuses, 'balance_total'),
        codePicture,
        over(this.langData.status, ({ group }) => statuses[group] ?? group),
      ],
    ],
    guest: { side: 'center', lines: [[{ title: this.langData.auth }]] },
  };
}
