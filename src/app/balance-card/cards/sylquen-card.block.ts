/*
 * Lays the balance, the card's percentage and the phone over a picture shared by customers and
 * guests. The percentage comes from a table keyed by group name, so the view is a function of the
 * data. A guest sees the logo and a registration button at the foot.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardData, type CardView } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1242, height: 1050, file: 'main', contained: true };
const logo = { lines: [[{ image: { file: 'logo', width: 760, height: 150 } }]] };

/** By the exact name of the loyalty group. */
const percent: Partial<Record<string, number>> = {
  'Карта 7%': 7,
  'Карта 10%': 10,
  'Карта 15%': 15,
  'Скидка 10%': 10,
  'Скидка 15%': 15,
};

@Component({
  selector: 'block-card-sylquen',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class SylquenCardBlock extends CardBlockBase {
  readonly langData = {
    balance: 'Баланс',
    card: 'Карта',
    registration: 'Регистрация',
  };
  override readonly pictures = { main_block: picture, auth_block: picture };
  /**
   * The group "Скидка 10%" is found as 10 and shown as "10%". The match is exact, so a name with
   * one more space or another letter case is not found, and the icon then stands alone without a
   * stray percent sign. The fallback inside the callback satisfies the compiler, which does not
   * carry the outer check into it.
   */
  readonly view = ({ group }: CardData): CardView => ({
    tap: 'code',
    picture: 'main_block',
    rows: [
      [logo],
      [
        {
          valueLine: 'second',
          lines: [
            [{ label: this.langData.balance }],
            [{ icon: 'app-icon-coins' }, { value: 'balance_total' }],
          ],
        },
        {
          valueLine: 'second',
          lines: [
            [{ label: this.langData.card }],
            [
              { icon: 'app-icon-raiting' },
              ...(percent[group] ? [{ value: () => percent[group] ?? '' }, { label: '%' }] : []),
            ],
          ],
        },
      ],
      [{ lines: [[{ icon: 'app-icon-user' }, { value: 'phone' }]] }],
    ],
    guest: {
      picture: 'auth_block',
      rows: [[logo], [{ foot: true, lines: [[{ button: this.langData.registration }]] }]],
    },
  });
}
