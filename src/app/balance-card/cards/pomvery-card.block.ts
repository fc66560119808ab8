/*
 * Describes a card on a picture, with the phone above and the balance, the status and the code
 * sign below. The base card holds the whole layout, and two subclasses offer it under other
 * selectors.
 */
import { Component, signal } from '@angular/core';
import { CardBlockBase, edgeToEdge } from '../card-block.base';
import { type CardView, codeSign } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const picture = { width: 1146, height: 354, margins: 2 };

@Component({
  selector: 'block-card-pomvery',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class PomveryCardBlock extends CardBlockBase {
  readonly langData = {
    balance: 'Баланс бонусов',
    statusCard: 'Статус карты',
  };
  /**
   * The guest picture copies the shared size but is asked for at 1242 by 288, while its own size
   * stays 1146 by 354.
   */
  override readonly pictures = {
    main_block: picture,
    auth_block: { ...picture, askedSize: { width: 1242, height: 288 }, coefficient: 1, contained: true },
  };
  override readonly $inlineCss = signal(edgeToEdge);
  /**
   * The group is lowered before `letters` asks for capitals, so a name in capitals such as
   * 'ЗОЛОТАЯ' goes on as 'золотая'.
   */
  readonly view: CardView = {
    picture: 'main_block',
    rows: [
      [{}, { tap: 'profile', lines: [[{ value: 'phone' }]] }],
      [
        {
          tap: 'profile',
          valueLine: 'second',
          lines: [[{ label: this.langData.balance }, { icon: 'arrow' }], [{ value: 'balance_total' }]],
        },
        {
          tap: 'profile',
          valueLine: 'second',
          lines: [
            [{ label: this.langData.statusCard }, { icon: 'arrow' }],
            [{ value: ({ group }) => group.toLowerCase(), letters: 'capitalize' }],
          ],
        },
        codeSign,
      ],
    ],
  };
}

/** The same card in the brand's other countries. */
@Component({
  selector: 'block-card-pomveryKz',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class PomveryKzCardBlock extends PomveryCardBlock {}

/**
 * Fields come by inheritance, but Angular does not inherit the decorator's selector and template,
 * so they are repeated here.
 */
@Component({
  selector: 'block-card-pomveryBy',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class PomveryByCardBlock extends PomveryCardBlock {}
