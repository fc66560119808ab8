/*
 * Colours the card by the customer's loyalty group and shows the logo, group, phone, code picture
 * and balance on it. A plain look holds the full set of colours and the logo file, and a table
 * lists what certain groups change. The view merges the two each time it is called.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardData, type CardView, codePicture } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const plain = { card: '#134a2a', glow: '#618574', ink: '#f4e6b0', sign: 'gold_logo' };
const looks: Partial<Record<string, Partial<typeof plain>>> = {
  '15% ЧЁРНАЯ КАРТА': { glow: '#000' },
  '20% ЗОЛОТАЯ КАРТА': { glow: '#d8bb00' },
  'VIP Золотая карта': { card: '#867400', glow: '#d8bb00', ink: '#fff', sign: 'logo' },
};

@Component({
  selector: 'block-card-vendimar',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class VendimarCardBlock extends CardBlockBase {
  override readonly pictures = { auth_block: { width: 1146, height: 390 } };
  readonly view = ({ group }: CardData): CardView => {
    // The later spread wins. "15% ЧЁРНАЯ КАРТА" turns the glow black and keeps the green ground,
    // the ink and the gold logo. Spreading undefined adds nothing, so an unlisted group gets the
    // plain look.
    const { card, glow, ink, sign } = { ...plain, ...looks[group] };
    // The glow spreads from the top left corner and fades into the card colour beneath it. The
    // empty cell in the first row stands above the code picture, keeping three cells in both rows.
    return {
      tap: 'code',
      box: { ground: `radial-gradient(80% 75% at 0 0, ${glow}, transparent), ${card}`, ink },
      rows: [
        [
          { lines: [[{ image: { file: sign, width: 480, height: 132 } }]] },
          {},
          { lines: [[{ value: 'group', letters: 'uppercase' }]] },
        ],
        [
          { valueLine: 'only', lines: [[{ value: 'phone' }]] },
          codePicture,
          { valueLine: 'only', lines: [[{ value: 'balance_total' }]] },
        ],
      ],
    };
  };
}
