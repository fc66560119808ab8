/*
 * Takes the shared Brisvelta layout with this card's words and gives it a guest layout of its own.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo } from '../card-view';
import { CardViewComponent } from '../card-view.component';
import { BrisveltaCardLoggedInView } from './brisvelta-card.block';

@Component({
  selector: 'block-card-palquin',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class PalquinCardBlock extends CardBlockBase {
  readonly langData = {
    bonuses: 'Бонусы',
    status: 'Статус',
    auth: 'Авторизация в программе лояльности',
  };
  /**
   * `guest` has to follow the spread: placed before it, a guest layout from the shared function
   * would replace this one.
   */
  readonly view: CardView = {
    ...BrisveltaCardLoggedInView(this.langData),
    guest: { rows: [[logo, { side: 'start', lines: [[{ title: this.langData.auth }]] }]] },
  };
}
