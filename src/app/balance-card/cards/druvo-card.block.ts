/*
 * Draws a light card with the logo, the customer's level next to the following one, and the
 * balance. The view is a function because the level row is looked up by group; levels builds that
 * row from langData, and level turns each entry into a column of title, share and condition.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import type { CardData, CardView, CardZone } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const logo = { file: 'mark', width: 130, height: 20 };

/**
 * The share goes in as a function, since a plain string would be looked up as a data field. Each
 * range argument gets a line of its own.
 */
const level = ({ title, value }: { title: string; value: string }, ...range: string[]): CardZone => ({
  top: true,
  lines: [[{ label: title }], [{ value: () => value }], [{ label: range.join('\n') }]],
});

@Component({
  selector: 'block-card-druvo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class DruvoCardBlock extends CardBlockBase {
  readonly langData = {
    login: 'Регистрация / Вход',
    bonuses: 'Бонусы',
    status: {
      title: 'Статус',
      items: {
        level1: {
          from: { title: 'Энсин', value: '3%', range: 'от 0 покупок' },
          to: { title: 'Лейтенант', value: '5%' },
        },
        level2: {
          from: { title: 'Лейтенант', value: '5%' },
          to: { title: 'Коммандер', value: '7%' },
        },
        level3: { from: { title: 'Коммандер', value: '7%' } },
      },
    },
  };
  override readonly pictures = { main_block: logo, auth_block: logo };
  /**
   * A group unknown to levels leaves an empty row, which CardZoneComponent filters out.
   */
  readonly view = ({ group }: CardData): CardView => ({
    tap: 'code',
    box: 'light',
    rows: [
      [{ picture: 'main_block', room: 'share' }],
      [{ lines: [[{ icon: 'app-icon-raiting' }, { label: this.langData.status.title }]] }],
      this.levels()[group] ?? [],
      [
        { lines: [[{ icon: 'app-icon-coins' }, { label: this.langData.bonuses }]] },
        { lines: [[{ value: 'balance_total' }]] },
      ],
    ],
    guest: {
      box: 'light',
      rows: [[{ picture: 'auth_block', room: 'share' }], [{ lines: [[{ button: this.langData.login }]] }]],
    },
  });

  /** The customer's level and the next one. */
  private levels(): Partial<Record<string, CardZone[]>> {
    const { level1, level2, level3 } = this.langData.status.items;
    const upTo12 = ['от 4 до 12 покупок', 'за 90 дней'];
    const from13 = ['от 13 покупок', 'за 90 дней'];
    // A condition belongs to the level it leads to: 'Энсин 3%' shows 'от 0 покупок', and beside it
    // Лейтенант with 4 to 12 purchases, faded to 0.3. The last level has no next one and stands
    // alone.
    return {
      'Энсин 3%': [level(level1.from, level1.from.range), { ...level(level1.to, ...upTo12), quiet: 0.3 }],
      'Лейтенант 5%': [level(level2.from, ...upTo12), { ...level(level2.to, ...from13), quiet: 0.3 }],
      'Коммандер 7%': [level(level3.from, ...from13)],
    };
  }
}
