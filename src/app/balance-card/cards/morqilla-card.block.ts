/*
 * Describes a card of two boxes: the name with the end of the phone, and a picture box with the
 * status and two separate balances. The view is a function of the card's data, as the group's name
 * has to be taken apart before the rows are built.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { splitWord } from '../card-values';
import { type CardData, type CardView, across } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-morqilla',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class MorqillaCardBlock extends CardBlockBase {
  readonly langData = {
    status: 'Статус',
    bonuses: 'Бонусы',
    accumulatedBalance: 'Накопленные',
    presentBalance: 'Подарочные',
  };
  override readonly pictures = {
    main_block1: { width: 1146, height: 370 },
    auth_block: { width: 1146, height: 585 },
  };
  /**
   * The phone is cut to its last four characters, so '+70000001234' is shown as '•••• 1234'.
   */
  readonly view = ({ group, phone }: CardData): CardView => {
    // Only a group with a percent sign is split, with the first part used as the value and the
    // second as the name. Otherwise the value is empty, its zone is dropped from the row, and the
    // group's full name stands alone. The split may give no second part, hence the `name ?? ''`
    // below.
    const [value, name] = group.includes('%') ? splitWord(group) : ['', group];
    return {
      tap: 'code',
      box: 'none',
      rows: [
        [
          {
            box: 'light',
            rows: [
              across(
                [{ icon: 'app-icon-user' }, { value: 'name' }],
                [{ label: '•••• ' }, { value: () => phone.slice(-4) }],
              ),
            ],
          },
        ],
        [
          {
            box: 'accent',
            picture: 'main_block1',
            rows: [
              [{ lines: [[{ label: this.langData.status }]] }],
              [
                { lines: [[{ value: () => name ?? '' }]] },
                ...(value ? [{ lines: [[{ value: () => value }]] }] : []),
              ],
              [{ lines: [[{ label: this.langData.bonuses }]] }],
              across(
                [{ icon: 'app-icon-coins' }, { label: this.langData.accumulatedBalance }],
                [{ value: 'balance_accumulated' }],
              ),
              across(
                [{ icon: 'app-icon-gift' }, { label: this.langData.presentBalance }],
                [{ value: 'balance_present' }],
              ),
            ],
          },
        ],
      ],
    };
  };
}
