/*
 * Gives a card of one row, balance, logo and group, that opens the payment code on tap. The layout
 * is an exported function of the words, which the ArdellaGroup card calls too, so a change to it
 * shows on both.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/** Serves several brands, each with its own words. */
export const BrisveltaCardLoggedInView = (langData: { bonuses: string; status: string }): CardView => ({
  tap: 'code',
  rows: [[over(langData.bonuses, 'balance_total'), logo, over(langData.status, 'group')]],
});

@Component({
  selector: 'block-card-brisvelta',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class BrisveltaCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'Бонусы', status: 'Статус' };
  override readonly pictures = { auth_block: { width: 1146, height: 300 } };
  readonly view = BrisveltaCardLoggedInView(this.langData);
}
