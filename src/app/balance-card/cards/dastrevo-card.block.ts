/*
 * Draws a greeting, a brand description and a ruled white box with status and balance, on a ground
 * that depends on the loyalty group. The view is a function of the card data, so the ground is
 * chosen anew whenever it is called.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardData, type CardView, across, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/** The higher the group, the darker the card. */
const grounds: Partial<Record<string, string>> = { 'Стали ближе': '#e2d3ad', 'Platinum top': '#dac591' };

@Component({
  selector: 'block-card-dastrevo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class DastrevoCardBlock extends CardBlockBase {
  readonly langData = {
    titleText: 'Добро пожаловать',
    description: 'Дастрево — свежий хлеб, выпечка и кофе в двух шагах от дома.',
    bonusTitle: 'Накопленные бонусы',
    statusTitle: 'Статус',
  };
  override readonly pictures = { auth_block: { width: 1266, height: 702 } };
  /**
   * 'Platinum top' gives #dac591, and a group missing from grounds falls back to the lightest,
   * #f1e7cd. The ink is the same on all of them, so a new ground has to keep #33291a readable.
   */
  readonly view = ({ group }: CardData): CardView => ({
    tap: 'code',
    box: { ground: grounds[group] ?? '#f1e7cd', ink: '#33291a' },
    rows: [
      [{ lines: [[{ value: ({ name }) => `${this.langData.titleText}\n${name}` }]] }, logo],
      [{ lines: [[{ label: this.langData.description }]] }],
      [
        {
          box: { ground: '#fff', ink: '#33291a' },
          ruled: true,
          rows: [
            across(
              [{ icon: 'app-icon-raiting' }, { label: this.langData.statusTitle }],
              [{ value: 'group' }],
            ),
            across(
              [{ icon: 'app-icon-coins' }, { label: this.langData.bonusTitle }],
              [{ value: 'balance_total' }],
            ),
          ],
        },
      ],
    ],
  });
}
