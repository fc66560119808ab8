/*
 * Describes a card with the name and group above, and the balance and the code sign below. The
 * layout is a function of the words and needs no instance, so another card's class can call it
 * with its own.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codePicture, codeSign, under } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/** Serves several brands, each with its own words. */
export const PelvorandCardLoggedInView = (langData: { bonuses: string; auth: string }): CardView => ({
  rows: [
    [{ lines: [[{ icon: 'square' }, { value: 'name' }]] }, { lines: [[{ value: 'group' }]] }],
    [{ ...under(langData.bonuses, 'balance_total'), tap: 'profile' }, codeSign],
  ],
  guest: { rows: [[{ lines: [[{ title: langData.auth }]] }, codePicture]] },
});

@Component({
  selector: 'block-card-pelvorand',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class PelvorandCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'бонусов', auth: 'Авторизация' };
  /**
   * The words double as the function's argument, so `langData` must keep both `bonuses` and
   * `auth`.
   */
  readonly view = PelvorandCardLoggedInView(this.langData);
}
