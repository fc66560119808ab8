/*
 * Describes a loyalty card as plain data, which app-card-view receives through the component
 * itself. The first row sets the group and the total around the logo; the second pairs name and
 * phone with the balance split into three kinds. A guest gets the logo beside a login button.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { amount } from '../card-values';
import { type CardPart, type CardView, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

type Balance = 'balance_accumulated' | 'balance_present' | 'balance_action';

/** As a text it is no larger than the words around it. */
const part = (balance: Balance): CardPart => ({ value: ({ card }) => `${amount(card?.[balance])}` });

@Component({
  selector: 'block-card-quillaro',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class QuillaroCardBlock extends CardBlockBase {
  /**
   * A constant is enough here, because values are named by field or read by a callback instead of
   * being copied in.
   */
  readonly view: CardView = {
    tap: 'code',
    rows: [
      [
        { valueLine: 'second', lines: [[{ label: 'Статус' }], [{ value: 'group', letters: 'lowercase' }]] },
        over('Бонусы', 'balance_total'),
        logo,
      ],
      [
        { lines: [[{ value: 'name' }], [{ value: 'plusPhone' }]] },
        {
          lines: [
            [part('balance_accumulated'), { label: ' - накопленные,' }],
            [part('balance_present'), { label: ' - подарочные,' }],
            [part('balance_action'), { label: ' - акционные' }],
          ],
        },
      ],
    ],
    guest: { rows: [[logo, { lines: [[{ button: '→ Вход ←' }]] }]] },
  };
}
