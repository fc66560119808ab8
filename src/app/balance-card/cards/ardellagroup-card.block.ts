/*
 * Draws the ArdellaGroup card: the customer side comes whole from BrisveltaCardLoggedInView,
 * filled with this brand's words, and only the guest side is laid out here.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';
import { BrisveltaCardLoggedInView } from './brisvelta-card.block';

@Component({
  selector: 'block-card-ardellagroup',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class ArdellaGroupCardBlock extends CardBlockBase {
  /**
   * Has to stay above view, whose initialiser already reads it.
   */
  readonly langData = { bonuses: 'Баланс', status: 'Статус' };
  readonly view: CardView = {
    ...BrisveltaCardLoggedInView(this.langData),
    guest: {
      rows: [
        [
          logo,
          {
            side: 'start',
            lines: [[{ title: 'Авторизуйтесь, чтобы копить' }], [{ title: 'и списывать бонусы' }]],
          },
        ],
      ],
    },
  };
}
