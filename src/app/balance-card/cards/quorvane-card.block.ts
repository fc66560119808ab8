/*
 * Builds a card layout from the customer's data and passes it to app-card-view through the
 * component. The layout is a function because its last cell depends on the group, which groupItem
 * turns into a label and a value. The inline style adds an underline and a moving arrow to the
 * link in the first row.
 */
import { Component, signal } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardData, type CardView, beside, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';
import { groupItem } from './discount-groups';

/**
 * The one keyframe sits at 50%, so the arrow goes 5px aside and back within 1.2 seconds. It stands
 * still for users who ask for reduced motion.
 */
const slidingArrow = `
  .element .leads-on > .label { text-decoration: underline; }
  @media (prefers-reduced-motion: no-preference) {
    .element .arrow { animation: quorvane-more 1.2s ease-in-out infinite; }
  }
  @keyframes quorvane-more { 50% { translate: 5px; } }
`;

@Component({
  selector: 'block-card-quorvane',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class QuorvaneCardBlock extends CardBlockBase {
  readonly langData = {
    bonusCard: 'Карта бонусо',
    bonusCardMore: 'См.примеры',
    profile: 'Профиль:',
    balance: 'Баланс:',
    status: 'Статус:',
    card: 'Карта',
    discount: 'Скидка',
    login: 'вход/',
    registration: 'регистрация',
  };
  override readonly $inlineCss = signal(slidingArrow);
  readonly view = ({ group }: CardData): CardView => {
    // When groupItem finds nothing for the group, the cell below gets an empty line, so the row
    // still has two cells.
    const item = groupItem(group, this.langData, this.langData.discount);
    return {
      tap: 'profile',
      rows: [
        [
          // The table holds the word without its end.
          { lines: [[{ title: `${this.langData.bonusCard}в` }]] },
          { lines: [[{ label: this.langData.bonusCardMore }, { icon: 'arrow' }]] },
        ],
        [logo, { side: 'start', lines: [beside(this.langData.profile, 'phone')] }],
        [
          { valueLine: 'only', lines: [beside(this.langData.balance, 'balance_total')] },
          { valueLine: 'only', lines: [item ? beside(item.label, () => item.value) : []] },
        ],
      ],
      guest: {
        rows: [
          [
            logo,
            {
              side: 'start',
              lines: [[{ title: this.langData.login }], [{ title: this.langData.registration }]],
            },
          ],
        ],
      },
    };
  };
}
