/*
 * Describes a boxed card with the group and the balance, each under an icon, on either side of the
 * brand's mark. The mark is a background image, whose style is worked out once at construction for
 * members and for guests. The view refers to those styles by the same keys.
 */
import { Component, signal } from '@angular/core';
import { cssUrl } from '../../core/style/css-url';
import { CardBlockBase, type CardStyle } from '../card-block.base';
import { type CardView } from '../card-view';
import { CardViewComponent } from '../card-view.component';

@Component({
  selector: 'block-card-prallgroup',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class PrallGroupCardBlock extends CardBlockBase {
  readonly langData = {
    login: 'Войти в приложение',
  };
  /**
   * The initializer calls `logo`, which needs the base class's image service; base fields are
   * ready before a subclass's own.
   */
  override readonly $cardStyle = signal({ main_block: this.logo(74, 28), auth_block: this.logo(98, 38) });
  readonly view: CardView = {
    tap: 'code',
    box: 'light',
    rows: [
      [
        {
          valueLine: 'second',
          lines: [
            [{ icon: 'app-icon-raiting' }],
            [{ value: ({ group }) => group.toLowerCase(), letters: 'capitalize' }],
          ],
        },
        { picture: 'main_block' },
        { valueLine: 'second', lines: [[{ icon: 'app-icon-coins' }], [{ value: 'balance_total' }]] },
      ],
    ],
    guest: {
      box: 'light',
      rows: [[{ picture: 'auth_block' }, { lines: [[{ button: this.langData.login }]] }]],
    },
  };

  private logo(width: number, height: number): CardStyle {
    const url = this.brandFile({ file: 'mark', width: 200, height: 200 });
    const address = this.imageService.resizeCoverW({ url, width, coefficient: 2 });
    // An empty address is passed on as it is and not wrapped by `cssUrl`, which would otherwise
    // get no file to point to.
    return { 'background-image': address && cssUrl(address), width: `${height}px`, height: `${height}px` };
  }
}
