/*
 * Draws breakfast dishes as strings of SVG markup, joined once when the module loads. Small makers
 * for berries, eggs and bacon turn a position into a fragment, and the dishes add these to plates,
 * bowls and shapes with `+`. SVG paints in document order, so the order of the terms is the
 * stacking of the food: swapping two can hide one of them.
 */
import { bowl, box, disc, each, ground, leaf, line, oval, plate, round, shape, turned } from '../shapes.ts';

/**
 * The three paler spots keep fixed offsets while their radius follows `size`: 2.4 at the default
 * 8, 2.7 at 9. In a much smaller berry they would stick out over its edge.
 */
const raspberry = (x: number, y: number, size = 8) =>
  round(x, y, size, '#d92b4b', 'ball') +
  each(
    [
      [-3, -3],
      [3, -2],
      [0, 2],
    ],
    ([dx, dy]) => round(x + dx, y + dy, size * 0.3, '#f2647d'),
  );

/**
 * Only the radius of the dark spot scales, 1.82 at the default 7; its offset of 1 right and 2 up
 * stays.
 */
const blueberry = (x: number, y: number, size = 7) =>
  round(x, y, size, '#4b4a9c', 'ball') + round(x + 1, y - 2, size * 0.26, '#2c2a66');

/**
 * Only the start of the white is absolute. Its relative curves lead back there: 32 + 40 − 34 − 38
 * is 0 across and −20 + 16 + 18 − 14 is 0 down, so an end point changed alone leaves a straight
 * edge where `z` closes the path.
 */
const egg = (x: number, y: number) =>
  shape(
    `M${x - 36} ${y}c-4-16 16-24 32-20 16-8 40 0 40 16 4 16-18 22-34 18-16 6-36 2-38-14z`,
    '#fffefb',
    'lit',
  ) + oval(x - 1, y - 4, 14, 11, '#ffae17', 'ball');

/**
 * Strokes one wave three times: the meat 13 wide, the fat 4 wide and 1 higher, then the shading
 * over both. The strip runs from x 30 to 118 whatever the height, so the three paths must be
 * changed together.
 */
const bacon = (y: number) =>
  line(`M30 ${y}c12 8 18-8 30 0s18-8 30 0 18-8 28 0`, '#b5402f', 13) +
  line(`M30 ${y - 1}c12 8 18-8 30 0s18-8 30 0 18-8 28 0`, '#f0a58c', 4) +
  line(`M30 ${y}c12 8 18-8 30 0s18-8 30 0 18-8 28 0`, 'url(#lit)', 13);

/**
 * The pancakes are listed from the bottom up, so index 3 is the top one and gets the darker
 * colour; each needs its own entry in the list of shifts, or its x becomes NaN. The avocado on the
 * toast is one slice turned around (100, 170) in steps of 13, from −34 to 31, which spreads it
 * into a fan.
 */
export const breakfasts = {
  breakfast:
    ground(92, 152, 92) +
    line('M166 118l30 12', '#2d2a2c', 15) +
    line('M166 118l30 12', 'url(#lit)', 15) +
    oval(92, 118, 88, 40, '#1d1b1d') +
    oval(92, 112, 88, 40, '#3a3638', 'lit') +
    oval(92, 114, 78, 33, '#252224') +
    egg(62, 98) +
    egg(116, 112) +
    bacon(134) +
    each(
      [
        [132, 92],
        [148, 100],
        [118, 86],
      ],
      ([x, y]) => round(x, y, 10, '#e33a2a', 'ball'),
    ) +
    leaf(76, 116, 20, 30),
  syrniki:
    plate +
    disc(70, 104, 34, 16, '#d98a3a', '#f0b561') +
    disc(132, 106, 34, 16, '#d98a3a', '#f0b561') +
    disc(100, 86, 35, 17, '#dd9040', '#f5be6c') +
    shape(
      'M72 84c0-16 14-26 30-26 14 0 26 8 26 20 2 12-8 12-10 20-2 6-10 6-12-1-8 4-34 2-34-13z',
      '#fffdf8',
      'lit',
    ) +
    raspberry(92, 62) +
    raspberry(107, 66, 9) +
    blueberry(98, 76) +
    blueberry(60, 134) +
    raspberry(146, 136) +
    leaf(104, 56, 20, -40),
  porridge:
    bowl('#7ea4c4', '#f3e3c3') +
    oval(78, 88, 20, 7, '#fff6e1') +
    oval(116, 96, 22, 6, '#e2cb9f') +
    box(118, 72, 24, 13, 3, '#ffd65c', 'lit') +
    raspberry(72, 80) +
    raspberry(86, 90, 9) +
    raspberry(62, 92) +
    blueberry(98, 78) +
    blueberry(78, 100) +
    blueberry(106, 94) +
    blueberry(94, 102, 6) +
    leaf(84, 76, 22, -36),
  pancakes:
    plate +
    each([126, 112, 98, 84], (y, i) =>
      disc(100 + [2, -3, 3, 0][i], y, 60, 10, '#efc583', i === 3 ? '#d98d3c' : '#e3a353'),
    ) +
    shape(
      'M54 82c6-14 26-20 46-20s42 6 46 20c2 10-4 18-8 16-6-2-5-10-10-8-6 3 0 38-9 38s-4-26-12-27-8 12-14 12-5-12-12-11-4 22-11 21-2-24-8-25c-6 0-10-6-8-16z',
      '#a8531a',
      'lit',
    ) +
    shape('M84 66l20-8 20 8v10l-20 8-20-8z', '#ffe07a', 'lit') +
    shape('M84 66l20-8 20 8-20 8z', '#fff0ad') +
    raspberry(44, 132) +
    blueberry(56, 140) +
    blueberry(36, 120),
  toast:
    plate +
    shape(
      'M32 106c-6-28 28-48 68-48s76 18 70 46c-2 10-12 12-14 20l-4 20c-36 10-68 10-104 0l-4-20c-2-6-10-10-12-18z',
      '#9c5a26',
      'lit',
    ) +
    shape(
      'M32 98c-6-28 28-46 68-46s76 18 70 44c-2 10-12 12-14 20l-4 20c-36 10-68 10-104 0l-4-20c-2-6-10-10-12-18z',
      '#e9bd7b',
      'lit',
    ) +
    each([0, 1, 2, 3, 4, 5], (i) =>
      turned(
        -34 + i * 13,
        100,
        170,
        shape('M88 62c4-12 20-12 24 0 4 18 2 44-6 56h-12c-8-12-10-38-6-56z', '#7ea63f', 'lit') +
          shape('M93 66c3-8 11-8 14 0 2 16 1 36-4 48h-6c-5-12-6-32-4-48z', '#dce99b'),
      ),
    ) +
    shape(
      'M62 94c-2-16 18-28 40-26 24 0 40 10 38 24-2 12-16 12-22 20-8 8-24 4-30-2-10 0-24-4-26-16z',
      '#fffefa',
      'lit',
    ) +
    shape(
      'M92 88c4-10 24-10 28 0 4 10 16 14 14 26-1 10 6 16 2 22-5 6-12 0-11-8 1-10-9-10-17-14-10-4-20-14-16-26z',
      '#ffa51a',
      'ball',
    ) +
    leaf(72, 88, 22, -30),
};
