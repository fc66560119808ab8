/*
 * Describes a ruled card built as a list: the logo, then a line each for the status, the balance
 * and collecting bonuses. The first two lead to the profile and the last to the code.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardTap, type CardView, type CardZone, codePicture, logo, under } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/**
 * Wraps the words and the sign in one zone that carries the tap, so both react as a single line.
 */
const row = (words: CardZone, sign: CardZone, tap: CardTap): CardZone => ({
  tap,
  rows: [[words, sign]],
});
const arrow: CardZone = { lines: [[{ icon: 'arrow' }]] };

@Component({
  selector: 'block-card-pellwyn',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class PellwynCardBlock extends CardBlockBase {
  readonly langData = {
    balance: 'Бонусов',
    auth: 'Авторизация',
    status: 'Статус',
    saveBonuses: 'Накопить бонусы',
  };
  /**
   * Each call's result is put in an array of its own, as a row is a list of zones.
   */
  readonly view: CardView = {
    ruled: true,
    rows: [
      [logo],
      [row(under(this.langData.status, 'group'), arrow, 'profile')],
      [row(under(this.langData.balance, 'balance_total'), arrow, 'profile')],
      [row({ lines: [[{ title: this.langData.saveBonuses }]] }, codePicture, 'code')],
    ],
    guest: { rows: [[logo, { lines: [[{ button: this.langData.auth }]] }]] },
  };
}
