/*
 * Shows the group with its cashback, then the balance with the name, and last a button to the
 * profile. The button's cell alone carries a tap target. The cashback text is looked up by group
 * when the view is built from the data.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import type { CardData, CardView } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-tobrek',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class TobrekCardBlock extends CardBlockBase {
  readonly langData = {
    cashbackSilver: '3% кешбэк',
    cashbackGold: '7% кешбэк',
    cashbackPlatinum: '15% кешбэк',
    buttonText: 'подробнее о статусе',
  };
  /**
   * Reads langData while the fields are being initialised, so it has to stay below it.
   */
  private readonly cashback: Partial<Record<string, string>> = {
    Silver: this.langData.cashbackSilver,
    Gold: this.langData.cashbackGold,
    Platinum: this.langData.cashbackPlatinum,
  };
  override readonly pictures = { auth_block: { width: 1146, height: 300 } };
  /**
   * "Gold" becomes "Gold 7% кешбэк". A group outside the table is shown by its name, with no
   * cashback text.
   */
  readonly view = ({ group }: CardData): CardView => ({
    rows: [
      [{ lines: [[{ value: 'group' }, { label: ` ${this.cashback[group] ?? ''}` }]] }],
      [{ lines: [[{ value: 'balance_total' }, { icon: 'app-icon-coins' }], [{ value: 'name' }]] }],
      [{ tap: 'profile', lines: [[{ button: this.langData.buttonText }]] }],
    ],
  });
}
