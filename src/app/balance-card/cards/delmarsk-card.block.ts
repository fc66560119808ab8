/*
 * Shows a logo with a greeting, the points balance, and the status beside the code sign. The
 * layout is fixed; what changes with the customer comes from values resolved on drawing, among
 * them greet, which turns the name into a greeting or a request to fill in the profile.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codeSign } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/**
 * The same file as the large logo, drawn small before the balance and before the group.
 */
const mark = { image: { file: 'logo', width: 72, height: 72 } };

@Component({
  selector: 'block-card-delmarsk',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class DelmarskCardBlock extends CardBlockBase {
  readonly langData = {
    logoText: 'Вкусно каждый день',
    balance: 'Баланс баллов',
    balancePostfix: 'баллов',
    status: 'Мой статус',
    name: { filled: { first: 'Привет,' }, nonFilled: { first: 'Заполни', second: 'профиль' } },
  };
  override readonly pictures = { auth_block: { width: 1242, height: 510 } };
  readonly view: CardView = {
    rows: [
      [
        {
          lines: [
            [{ image: { file: 'logo', width: 480, height: 132 } }],
            [{ label: this.langData.logoText }],
          ],
        },
        { lines: [[{ value: ({ name }) => this.greet(name) }]] },
      ],
      [
        {
          lines: [
            [{ label: this.langData.balance }],
            [mark, { value: 'balance_total' }, { label: ` ${this.langData.balancePostfix}` }],
          ],
        },
      ],
      [{ lines: [[{ label: this.langData.status }], [mark, { value: 'group' }]] }, codeSign],
    ],
  };

  /**
   * 'Анна' gives 'Привет,' and 'Анна!' on two lines; a missing or empty name gives 'Заполни' and
   * 'профиль'.
   */
  private greet(name?: string): string {
    const { filled, nonFilled } = this.langData.name;
    return name ? `${filled.first}\n${name}!` : `${nonFilled.first}\n${nonFilled.second}`;
  }
}
