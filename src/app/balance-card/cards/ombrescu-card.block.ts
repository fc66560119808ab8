/*
 * Describes a card in a colour of its own, with the balance beside the code picture. Guests get
 * one centred title, given as lines directly, without rows.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, codePicture, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

/**
 * A pair of colours stands where other cards name a box such as 'light'; both layouts use it.
 */
const red = { ground: '#c21f30', ink: '#fff' };

@Component({
  selector: 'block-card-ombrescu',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class OmbrescuCardBlock extends CardBlockBase {
  readonly langData = { bonusTitle: 'Мои баллы', authText: 'Вход / Регистрация' };
  readonly view: CardView = {
    tap: 'code',
    box: red,
    rows: [[over(this.langData.bonusTitle, 'balance_total'), codePicture]],
    guest: { box: red, side: 'center', lines: [[{ title: this.langData.authText }]] },
  };
}
