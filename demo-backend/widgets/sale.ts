/*
 * Builds the sale pop-up anew for the time it is given, because the first countdown ends at a
 * fixed moment. The front page offers the discount; its badge opens the terms, whose cross leads
 * back. Both the end of that countdown and the button that accepts lead to the last page, where
 * dishes tell their prices and a second countdown goes on to the quiz. The parts of the front and
 * last pages appear one after another, while the terms come without this.
 */
import type { WidgetSettings } from '../../src/widget-js/records/widget-record';
import type { Tooltip } from '../../src/widget-js/records/element-props';
import type { Food } from '../pictures/food.ts';
import { pictureAddress } from '../pictures/picture.ts';
import { type Block, type Own, type Page, at, beside, block, moving, page, popUp, round } from './drawing.ts';
import { cover, ground, heading, mainButton, note, paragraph, plainButton, title } from './elements.ts';
import { colors, drawPicture, faces } from './look.ts';

/**
 * In milliseconds, so the time passed to sale has to be in milliseconds as well.
 */
const MINUTE = 60_000;

/** Each part comes on its own, one soon after the other. */
const inTurn = ({ settings, elements }: Page): Page => ({
  settings: { ...settings, animationMode: 'widgetElements' },
  elements: elements.map((drawn, i) => ({ ...drawn, animation: moving('zoom', 250, i * 30) })),
});

/**
 * The height follows from the size of the letters: 5.5 gives 57.75 and 6 gives 63. What differs
 * between the two timers, namely id, time and action, comes in through own, which is spread last
 * and so wins.
 */
const timer = (fontSize: number, own: Own<'timer'>): Block =>
  block(10.5 * fontSize, {
    elementType: 'timer',
    label: 'Акция закончилась',
    fontSize,
    ...faces.medium,
    textColor: colors.text,
    backgroundColor: colors.fill,
    border: { size: 0, color: colors.fill },
    corners: round(10),
    ...own,
  });

/** A picture with sugar on it, and words on frosted glass. */
const headline: Block = {
  height: 160,
  // The order of the list is the order of the layers: picture, sugar, glass, words. The cover
  // widens itself by 24 on each side, so the sugar has to be shifted by hand to lie over the same
  // area. The glass is 40 high and begins at 112; the title's line of 22 leaves 18, half of it
  // above, hence 112 + 9 = 121.
  draw: (left, top, width) => [
    ...cover('croissant', 160).draw(left, top, width),
    ...ground(160, {
      backgroundColor: '#ffffff',
      maskUrl: pictureAddress('sparks', { width: 300, height: 160, from: 'ffffff', to: 'ffffff' }),
      opacity: 80,
    }).draw(left - 24, top, width + 48),
    ...ground(40, { backgroundColor: 'rgba(51, 33, 26, 0.4)', filterLensSize: 8 }).draw(
      left - 12,
      top + 112,
      width + 24,
    ),
    ...title('Круассаны, пока тёплые', { textColor: colors.onAccent, textAlign: 'center' }).draw(
      left,
      top + 121,
      width,
    ),
  ],
};

/**
 * Calls pictureAddress directly, since drawPicture would put in the café's colours and double the
 * size. Fitted into the 64 × 44 block on the front page, 112 × 56 shrinks to 64 × 32.
 */
const discount = pictureAddress('badge', {
  width: 112,
  height: 56,
  from: 'ffc93c',
  to: 'ffc93c',
  ink: '33211a',
  title: '−30 %',
});

/**
 * The badge is placed after the headline and measured from its lower edge: 156 up from 160 puts it
 * 4 below the top. It takes no room itself, so the next gap still counts from the headline.
 */
const front = (now: number): Page =>
  page(
    'front',
    'Круассаны со скидкой',
    [
      headline,
      at(
        -12,
        -156,
        64,
        // Higher than it is drawn, for the finger.
        block(44, {
          elementType: 'rectangle',
          name: 'terms',
          label: 'Условия скидки',
          imageUrl: discount,
          backgroundSize: 'contain',
          elementActionHover: { type: 'page', endpoint: 'terms' },
        }),
      ),
      16,
      timer(5.5, {
        id: '1',
        timestamp: { type: 'inTime', value: now + MINUTE },
        actionOnEnd: { type: 'page', pageId: 'last', needTrack: true },
      }),
      16,
      beside(
        plainButton(
          'Беру',
          { type: 'page', pageId: 'last' },
          {
            icon: { class: 'tavik-tag', position: 'left' },
            hoverAnimation: { type: 'hZoom', duration: 200 },
          },
        ),
        plainButton(
          'Потом',
          { type: 'cancel' },
          {
            icon: { class: 'tavik-right-hand', position: 'right' },
            hoverAnimation: { type: 'hBounceSides', duration: 400 },
          },
        ),
      ),
      16,
    ],
    { width: 300 },
  );

/**
 * Needs no time, so it is made once, when the module loads, like the last page.
 */
const terms = page(
  'terms',
  'Условия скидки',
  [
    20,
    title('Условия скидки'),
    8,
    paragraph('−30 % на всё, что вышло\nиз печи за последний час.\nНе складывается с бонусами.'),
    20,
  ],
  { width: 300, cross: { type: 'page', next: 'front' } },
);

/**
 * The side of a dish, and also part of the height that the last page keeps free for all five.
 */
const SIDE = 84;

/** A dish that says its price when it is pointed at. */
const dish = (id: string, food: Food, price: string, tooltip: Partial<Tooltip>): Block => ({
  height: SIDE,
  // The price is tied to its dish by id, so each dish on the page needs its own. Only the dish
  // counts towards the height; the price lies outside the layout, and its 50 holds two lines of
  // 18. The given width is ignored in favour of SIDE, and half of SIDE as the corner makes a
  // circle.
  draw: (left, top) => [
    ...ground(SIDE, {
      id,
      name: food,
      label: price,
      imageUrl: drawPicture('dish', SIDE, SIDE, food),
      backgroundSize: 'cover',
      corners: round(SIDE / 2),
    }).draw(left, top, SIDE),
    ...block(50, {
      elementType: 'arbitraryText',
      textContent: price,
      fontSize: 13,
      lineHeight: 18,
      ...faces.medium,
      textAlign: 'center',
      textColor: colors.onAccent,
      backgroundColor: colors.text,
      corners: round(8),
      tooltip: { useAsTooltip: true, elementId: id, ...tooltip },
    }).draw(left, top, SIDE),
  ],
});

/** Where none of its neighbours is hidden. */
const aside: Partial<Tooltip> = { manuallyPosition: true, manuallyPositionValues: { top: 86, left: 128 } };

/**
 * The dishes stand in columns at 0, 104 and 208, the middle one 64 lower than the first row. Since
 * at takes no room, their height is added by hand: the lower row starts at 128 and ends at 212,
 * and 16 more make 228. This page brings its own place and overlay, unlike those that sale sets
 * for the pop-up.
 */
const beforeClosing = page(
  'last',
  'Последние с пылу',
  [
    20,
    heading('Последние с пылу'),
    4,
    note('Покажите на блюдо — скажем цену'),
    16,
    at(0, 0, SIDE, dish('11', 'croissant', 'Круассан\n147 ₽', { position: 'right' })),
    at(208, 0, SIDE, dish('12', 'donut', 'Пончик\n105 ₽', { position: 'bottom' })),
    at(104, 64, SIDE, dish('13', 'cinnamon', 'Булочка\n133 ₽', aside)),
    at(0, 128, SIDE, dish('14', 'pretzel', 'Крендель\n98 ₽', { position: 'top' })),
    at(208, 128, SIDE, dish('15', 'baguette', 'Багет\n91 ₽', { position: 'left' })),
    128 + SIDE + 16,
    timer(6, {
      id: '2',
      // Half a minute.
      timestamp: { type: 'forAWhile', value: '2020-01-01T00:00:30' },
      actionOnEnd: { type: 'next', widgetHash: 'demo-quiz', needTrack: true },
    }),
    16,
    mainButton('Бегу в кофейню', { type: 'cancel' }),
    20,
  ],
  {
    position: { vertical: 'top', horizontal: 'center' },
    overlay: { use: true, color: 'rgba(51, 33, 26, 0.56)', clickable: false },
  },
);

/**
 * Only the front page depends on the time; calling this again gives a countdown of a full minute
 * from the new moment.
 */
export const sale = (now: number): WidgetSettings =>
  popUp([inTurn(front(now)), terms, inTurn(beforeClosing)], {
    position: { vertical: 'bottom', horizontal: 'right' },
    // The bottom menu stays free.
    margins: { top: 10, right: 10, bottom: 76, left: 10 },
    overlay: { use: false },
  });
