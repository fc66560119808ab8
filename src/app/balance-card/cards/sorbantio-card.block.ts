/*
 * Stacks two coloured panels without a box around them: a dark one with a greeting and the phone,
 * and a green one with the bonuses and the status. The outer view turns its own box off, and the
 * panels bring their own ground and ink. Both panels are nested views with rows of their own.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, across } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-sorbantio',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class SorbantioCardBlock extends CardBlockBase {
  readonly langData = {
    titleText: 'Привет',
    statusTitle: 'Текущий статус',
    bonusesTitle: 'Накопленные бонусы',
  };
  override readonly pictures = { auth_block: { width: 1182, height: 300 } };
  /**
   * The greeting is put together in a callback from the data given to it, so the view itself can
   * stay constant. The title text is read from langData, which has to be declared first.
   */
  readonly view: CardView = {
    tap: 'code',
    box: 'none',
    rows: [
      [
        {
          box: { ground: '#23272b', ink: '#fff' },
          rows: [
            [
              { lines: [[{ value: ({ name }) => `${this.langData.titleText}, ${name}` }]] },
              { lines: [[{ value: ({ phone }) => phone }]] },
            ],
          ],
        },
      ],
      [
        {
          box: { ground: '#2d6a3e', ink: '#fff' },
          ruled: true,
          rows: [
            across(
              [{ icon: 'app-icon-coins' }, { label: this.langData.bonusesTitle }],
              [{ value: 'balance_total' }],
            ),
            across(
              [{ icon: 'app-icon-raiting' }, { label: this.langData.statusTitle }],
              [{ value: 'group' }],
            ),
          ],
        },
      ],
    ],
  };
}
