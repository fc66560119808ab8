/*
 * Describes a ruled card with a caption, the balance and group details, and two buttons, one for
 * the code and one for the profile. The view is a function of the card's data because the number
 * of zones beside the balance depends on the group. Guests see the same caption above a login
 * button.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardData, type CardView, type CardZone, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/**
 * Shared by the member and guest layouts, so an edit shows in both.
 */
const caption: CardZone = {
  side: 'center',
  lines: [[{ label: 'Программа лояльности' }], [{ label: 'ресторанов «Корведун»' }]],
};

@Component({
  selector: 'block-card-korvedun',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class KorvedunCardBlock extends CardBlockBase {
  readonly langData = {
    balance: 'Баланс:',
    card: 'Карта',
    discount: 'Скидка',
    showCode: 'Показать код',
    profile: 'Профиль',
    authText: 'Регистрация / Вход',
  };
  /**
   * The status zones are spread into the balance's row, so an empty list leaves the balance alone
   * there.
   */
  readonly view = ({ group }: CardData): CardView => ({
    box: 'light',
    ruled: true,
    rows: [
      [caption],
      [
        {
          rows: [
            [over(this.langData.balance, 'balance_total'), ...this.statusItems(group)],
            [{ lines: [[{ value: 'phone' }]] }, { lines: [[{ value: 'name' }]] }],
          ],
        },
      ],
      [
        {
          tap: 'code',
          side: 'center',
          lines: [[{ icon: 'app-icon-qr_1' }, { title: this.langData.showCode }]],
        },
        {
          tap: 'profile',
          side: 'center',
          lines: [[{ icon: 'app-icon-user' }, { title: this.langData.profile }]],
        },
      ],
    ],
    guest: {
      box: 'light',
      rows: [
        [caption],
        [{ side: 'center', lines: [[{ icon: 'app-icon-logout', button: this.langData.authText }]] }],
      ],
    },
  });

  /** The staff has a discount whose size its group doesn't end with. */
  private statusItems(group: string): CardZone[] {
    const { card, discount } = this.langData;
    const isDiscount = group.includes('Дисконт');
    const isStaff = group.includes('Персонал');
    // 'Дисконт 10%' gives one discount zone with '10%', its last three characters. A name with
    // both words gives just the fixed '25%', and one with neither is shown whole under the card
    // caption. An empty group gives no zones.
    return [
      ...(group && !isDiscount ? [over(card, () => group)] : []),
      ...(isDiscount && !isStaff ? [over(discount, () => group.slice(-3))] : []),
      ...(isStaff ? [over(discount, () => '25%')] : []),
    ];
  }
}
