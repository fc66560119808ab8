/*
 * Lays out a low, boxless strip with a brand mark, the balance with the group, and a sign for the
 * code. The view asks isInOneLine whether the group fits beside the balance, and a subclass
 * changes the layout by overriding that one method. The banner for auth_block is styled apart from
 * the view, from a brand image.
 */
import { Component, signal } from '@angular/core';
import { cssUrl } from '../../core/style/css-url';
import { CardBlockBase, type CardStyle, edgeToEdge } from '../card-block.base';
import { type CardData, type CardPart, type CardView, codeSign } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const status: CardPart[] = [{ value: 'group' }];
const money: CardPart[] = [{ icon: 'app-icon-coins' }, { value: 'balance_total' }];

/** A low strip, in which the balance is no larger than the group. Beside a long one the logo gets smaller. */
const strip = `
  ${edgeToEdge}
  .element .face > .zone { min-height: 58px; }
  .element .pieces { --sum: min(var(--text-l), 5.2cqi); flex-wrap: nowrap; }
  .element .pieces > :first-child { flex: 0 1 auto; min-width: 16cqi; }
`;

@Component({
  selector: 'block-card-ribellon',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class RibellonCardBlock extends CardBlockBase {
  override readonly $inlineCss = signal(strip);
  /**
   * Computed once, while the component is being constructed, so banner may use only what the base
   * class has already set up.
   */
  override readonly $cardStyle = signal({ auth_block: this.banner() });
  /**
   * A group such as "10%" gives one line: group, space, coins, balance. A group such as "Gold"
   * gives two, with the balance above the group.
   */
  readonly view = ({ group }: CardData): CardView => ({
    box: 'none',
    rows: [
      [
        { lines: [[{ image: { file: 'mark', width: 420, height: 96 } }]] },
        {
          tap: 'profile',
          ...(this.isInOneLine(group)
            ? { valueLine: 'only', lines: [[...status, { label: ' ' }, ...money]] }
            : { valueLine: 'first', lines: [money, status] }),
        },
        codeSign,
      ],
    ],
  });

  /** A percentage is short enough to stand beside the balance. */
  protected isInOneLine(group: string): boolean {
    return group.includes('%');
  }

  private banner(): CardStyle {
    // The same image is laid twice. The first copy lies on top and is shown whole, while the
    // second covers the area left free at its sides. At 78px high, a 1242 by 248 image is about
    // 391px wide, so a wider banner would otherwise have gaps. The order of the sizes must match
    // that of the images.
    const image = cssUrl(this.brandFile({ file: 'auth', width: 1242, height: 248 }));
    return { 'background-image': `${image}, ${image}`, height: '78px', 'background-size': 'contain, cover' };
  }
}

@Component({
  selector: 'block-card-ribellon-pyrelle',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class RibellonPyrelleCardBlock extends RibellonCardBlock {
  /**
   * The view calls this method through the instance, so here even a group with a percent sign goes
   * on its own line below the balance.
   */
  protected override isInOneLine(): boolean {
    return false;
  }
}
