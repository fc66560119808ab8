/*
 * Builds the card's view from the group and prepares brand images as CSS backgrounds for its own
 * template. The view function asks groupItem for a label and value and leaves that cell out when
 * there is none. The backgrounds are built once, as the component is constructed, and share a
 * private helper.
 */
import { Component } from '@angular/core';
import { cssUrl } from '../../../core/style/css-url';
import { CardBlockBase } from '../../card-block.base';
import { type CardData, type CardView, over } from '../../card-view';
import { CardViewComponent } from '../../card-view.component';
import { groupItem } from '../discount-groups';

/** The card lies on a steaming picture, and the way to the code is a strip at its foot. */
@Component({
  selector: 'block-card-tulvessa',
  imports: [CardViewComponent],
  templateUrl: './tulvessa-card.block.html',
  styleUrl: './tulvessa-card.block.scss',
})
export class TulvessaCardBlock extends CardBlockBase {
  readonly langData = {
    profile: 'Профиль:',
    status: 'Статус:',
    card: 'Карта',
    discount: 'Скидка',
    bonuses: 'Бонусы:',
    login: 'вход/регистрация',
  };
  /**
   * Joining with the default comma makes a CSS list of layers. The first one is painted on top, so
   * the header lies over the backdrop.
   */
  protected readonly scenery = [
    this.background('header', 840, 840),
    this.background('backdrop', 1242, 1337),
  ].join();
  protected readonly twinkle = this.background('twinkle', 500, 250);
  readonly view = ({ group }: CardData): CardView => {
    const { profile, status, card, bonuses, login } = this.langData;
    // Without an item the spread below adds nothing, and the row has two cells instead of three.
    // The status cell reads "Карта 3%" whatever the group.
    const item = groupItem(group, this.langData, card);
    return {
      tap: 'profile',
      box: 'light',
      ruled: true,
      rows: [
        [
          {
            rows: [
              [
                { lines: [[{ image: { file: 'mark', width: 240, height: 240 } }]] },
                { ...over(profile, 'phone'), side: 'start' },
              ],
            ],
          },
        ],
        [
          ...(item ? [over(item.label, () => item.value)] : []),
          over(status, () => `${card} 3%`),
          over(bonuses, 'balance_total'),
        ],
      ],
      guest: {
        box: 'light',
        rows: [
          [
            { lines: [[{ image: { file: 'mark', width: 560, height: 150 } }]] },
            { side: 'start', lines: [[{ title: login }]] },
          ],
        ],
      },
    };
  };

  /**
   * A method and not an arrow field, so the field initialisers above can already call it.
   */
  private background(file: string, width: number, height: number): string {
    return cssUrl(this.brandFile({ file, width, height }));
  }
}
