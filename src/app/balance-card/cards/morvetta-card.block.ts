/*
 * Describes a card with the balance and the status on either side of the logo, the status cut down
 * to its percentage where the group is known. Guests get the logo and a login title with an arrow.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/**
 * Matched by the whole name: 'Карта 7%' is shown as '7%', while an unlisted group is shown as it
 * came.
 */
const percentages: Partial<Record<string, string>> = {
  'Карта 3%': '3%',
  'Карта 7%': '7%',
  'Карта 10%': '10%',
};

@Component({
  selector: 'block-card-morvetta',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class MorvettaCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'Бонусы', status: 'Статус', auth: 'Вход' };
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [
        over(this.langData.bonuses, 'balance_total'),
        logo,
        over(this.langData.status, ({ group }) => percentages[group] ?? group),
      ],
    ],
    guest: { rows: [[logo, { side: 'start', lines: [[{ title: this.langData.auth }, { icon: 'arrow' }]] }]] },
  };
}
