/*
 * Describes a card with a wide logo picture above the balance and the group. The view is a
 * function of the card's data because the group picks a ready-made zone by its name.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardData, type CardView, type CardZone, over } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { file: 'logo', width: 982, height: 229 };
/**
 * Splits the name into a caption and a value: 'Карта 10%' becomes 'Карта' with '10%'. The zones
 * hold no instance data, so cards can share them.
 */
const groups: Partial<Record<string, CardZone>> = {
  'Стандартная 5%': over('Стандартная', () => '5%'),
  'Карта 10%': over('Карта', () => '10%'),
};

@Component({
  selector: 'block-card-osterlane',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class OsterlaneCardBlock extends CardBlockBase {
  readonly langData = { bonuses: 'Бонусы', auth: 'Авторизация' };
  override readonly pictures = { main_block: picture, auth_block: picture };
  /**
   * An unlisted group gives an empty zone, so the row still has two.
   */
  readonly view = ({ group }: CardData): CardView => ({
    tap: 'code',
    rows: [
      [{ picture: 'main_block', room: 'share' }],
      [over(this.langData.bonuses, 'balance_total'), groups[group] ?? {}],
    ],
    guest: {
      rows: [[{ picture: 'auth_block', room: 'half' }, { lines: [[{ title: this.langData.auth }]] }]],
    },
  });
}
