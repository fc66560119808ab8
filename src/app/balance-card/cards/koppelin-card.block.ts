/*
 * Fills the layout function of the Pelvorand card with this card's own words, so a change to that
 * function changes this card as well.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { CardViewComponent } from '../card-view.component';
import { PelvorandCardLoggedInView } from './pelvorand-card.block';

@Component({
  selector: 'block-card-koppelin',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class KoppelinCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'бонусов', auth: 'Авторизация' };
  readonly view = PelvorandCardLoggedInView(this.langData);
}
