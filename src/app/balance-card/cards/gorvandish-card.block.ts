/*
 * Describes a loyalty card as data and hands the component itself to the shared card view. The
 * balance and the group stand on either side of the logo; guests get the logo and a login title.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, logo, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-gorvandish',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class GorvandishCardBlock extends CardBlockBase {
  readonly langData = {
    bonuses: 'Бонусы',
    status: 'Статус',
    auth: 'Войти в профиль',
  };
  /**
   * Built from `langData` during construction, so that field must stay declared above this one.
   */
  readonly view: CardView = {
    tap: 'profile',
    box: 'light',
    rows: [[over(this.langData.bonuses, 'balance_total'), logo, over(this.langData.status, 'group')]],
    guest: { box: 'light', rows: [[logo, { side: 'start', lines: [[{ title: this.langData.auth }]] }]] },
  };
}
