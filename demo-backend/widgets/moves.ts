/*
 * Builds one small pop-up per animation name, keyed by that name. The order of the names decides
 * the number on the card, its place on the screen and its successor; the remainder leads from the
 * last one back to the first. The button's hash must keep the prefix under which index.ts lists
 * these widgets.
 */
import type { AnimationName } from '../../src/widget-js/records/animation';
import type { WidgetSettings } from '../../src/widget-js/records/widget-record';
import { moving, page, popUp } from './drawing.ts';
import { mainButton, note, title } from './elements.ts';

const names = [
  'bounce',
  'bounceUp',
  'bounceDown',
  'bounceLeft',
  'bounceRight',
  'fade',
  'fadeUp',
  'fadeDown',
  'fadeLeft',
  'fadeRight',
  'flipX',
  'flipY',
  'rotate',
  'rotateDownLeft',
  'rotateDownRight',
  'rotateUpLeft',
  'rotateUpRight',
  'zoom',
] as const satisfies AnimationName[];

/**
 * A row lasts for three cards: i = 7 gives 2, the bottom, and i = 9 gives 3 % 3 = 0, the top
 * again.
 */
const rows = ['top', 'center', 'bottom'] as const;
const columns = ['left', 'center', 'right'] as const;

/** The same card for every way to come and go. Each leads to the next one, which stands one place further on. */
export const moves: Record<string, WidgetSettings> = Object.fromEntries(
  names.map((name, i) => [
    name,
    popUp(
      [
        page(
          'card',
          name,
          [
            20,
            title(name),
            4,
            note(`${i + 1} из ${names.length}`),
            16,
            mainButton('Дальше', {
              type: 'next',
              widgetHash: `demo-move-${names[(i + 1) % names.length]}`,
            }),
            20,
          ],
          { width: 240 },
        ),
      ],
      {
        position: { vertical: rows[Math.floor(i / 3) % 3], horizontal: columns[i % 3] },
        animation: moving(name, 400),
      },
    ),
  ]),
);
