/*
 * Describes a card of three stacked boxes: the person on a picture, the balance, and the status
 * with the next one to reach. The view is a function of the card's data, since the last box
 * depends on the group.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardData, type CardView, type CardZone, logo, under } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/**
 * Both picture keys share this object, so guests and members get the same file.
 */
const picture = { file: 'main_block', width: 1146, height: 333 };

@Component({
  selector: 'block-card-ivrandt',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class IvrandtCardBlock extends CardBlockBase {
  readonly langData = {
    balance: 'Накопленные бонусы',
    status: 'Текущий статус',
    auth: 'Вход в программу лояльности',
    percent7: 'Карта 7%',
    percent10: 'Карта 10%',
    nextStatus7: 'Следующий статус (от 100000 руб)',
    nextStatus10: 'Следующий статус (от 200000 руб)',
  };
  override readonly pictures = { main_block: picture, auth_block: picture };
  /**
   * Keyed by the exact group name: 'Карта 5%' leads to the caption with 100000 and the text 'Карта
   * 7%'. The text is passed as a function because a plain string in that place names a value, as
   * 'group' does.
   */
  private readonly next: Partial<Record<string, CardZone>> = {
    'Карта 5%': under(this.langData.nextStatus7, () => this.langData.percent7),
    'Карта 7%': under(this.langData.nextStatus10, () => this.langData.percent10),
  };
  /**
   * A group without an entry in `next`, such as 'Карта 10%', gives undefined; spreading that adds
   * nothing, and a zone with just `quiet` is left.
   */
  readonly view = ({ group }: CardData): CardView => ({
    box: 'none',
    rows: [
      [
        {
          tap: 'code',
          box: 'accent',
          picture: 'main_block',
          rows: [[logo, { side: 'start', lines: [[{ value: 'name' }], [{ value: 'phone' }]] }]],
        },
      ],
      [
        {
          tap: 'profile',
          box: 'light',
          rows: [
            [
              { lines: [[{ icon: 'app-icon-coins' }]] },
              { ...under(this.langData.balance, 'balance_total'), side: 'start' },
            ],
          ],
        },
      ],
      [
        {
          tap: 'profile',
          box: 'light',
          rows: [
            [
              { lines: [[{ icon: 'app-icon-raiting' }]] },
              {
                side: 'start',
                rows: [[under(this.langData.status, 'group')], [{ ...this.next[group], quiet: true }]],
              },
            ],
          ],
        },
      ],
    ],
    guest: {
      picture: 'auth_block',
      rows: [[logo, { side: 'start', lines: [[{ title: this.langData.auth }]] }]],
    },
  });
}
