/*
 * Describes a card on a picture with three captioned values: the status, the cashback and the
 * balance. The first two are both read out of the group's name through `ladder`, and a picture of
 * a code lies over the card's edge with a tap of its own.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardView, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-ketto',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class KettoCardBlock extends CardBlockBase {
  readonly langData = {
    status: 'статус',
    statusItems: {
      first: 'Знакомый',
      second: 'Друг',
      third: 'Лучший друг',
      fourth: 'Часть семьи',
    },
    cashback: 'кэшбэк',
    bonuses: 'бонусы',
  };
  /**
   * `auth_block` is asked for at 1242 wide, though its own width is 1146; the height is 510 in
   * both.
   */
  override readonly pictures = {
    main_block: { width: 1242, height: 562 },
    auth_block: { width: 1146, height: 510, askedSize: { width: 1242, height: 510 }, contained: true },
  };
  // The backend's names of these groups begin with a blank.
  private readonly ladder: Partial<Record<string, { status: string; cashback: string }>> = {
    ' Знакомый 5%': { status: this.langData.statusItems.first, cashback: '5%' },
    ' Друг 7%': { status: this.langData.statusItems.second, cashback: '7%' },
    ' Лучший друг 10%': { status: this.langData.statusItems.third, cashback: '10%' },
    ' Часть семьи 15%': { status: this.langData.statusItems.fourth, cashback: '15%' },
  };
  /**
   * The lookup needs the exact name, blank included: ' Друг 7%' gives 'Друг' and '7%'. An unknown
   * group is shown whole as the status, with an empty cashback.
   */
  readonly view: CardView = {
    tap: 'profile',
    picture: 'main_block',
    rows: [
      [
        over(this.langData.status, ({ group }) => this.ladder[group]?.status ?? group),
        over(this.langData.cashback, ({ group }) => this.ladder[group]?.cashback ?? ''),
        over(this.langData.bonuses, 'balance_total'),
      ],
    ],
    below: { edge: 'over', tap: 'code', lines: [[{ image: { file: 'code', width: 868, height: 196 } }]] },
  };
}
