/*
 * Builds the SVG markup of still drawings by joining strings from the shape helpers, in
 * coordinates of a 200 by 200 box. All of it is put together once, when the module loads, so
 * takeHome holds finished strings and nothing is drawn per request. Later pieces paint over
 * earlier ones, which makes the order of the additions part of each drawing. Shades and shadows
 * are only references such as url(#lit), so the markup needs the definitions in `shades` within
 * the same SVG; drawPicture puts them in front when a food is set.
 */
import { box, each, ground, leaf, line, oval, round, shape, turned } from '../shapes.ts';

/**
 * The crease runs from x - 8 to x + 8, inside the oval's half-width of 10, so it stays within the
 * bean. Turning about the bean's own middle tilts it without moving it: bean(30, 152, 20) stays at
 * 30, 152.
 */
const bean = (x: number, y: number, angle: number) =>
  turned(
    angle,
    x,
    y,
    oval(x, y, 10, 7, '#5a2c14', 'ball') + line(`M${x - 8} ${y}c5-4 11 4 16 0`, '#2c1408', 2),
  );

/**
 * The darker oval, 5 lower, shows as the edge under the top; that 5 does not grow with the size.
 * Chips are placed in fractions of the size in both directions, while the cookie is only 0.62 of
 * it high, so a dy must stay well below 0.62. With size 50, the chip [0.3, 0.34] lies 15 right of
 * and 17 below the middle, where the half-height is 31.
 */
const cookie = (x: number, y: number, size: number) =>
  oval(x, y + 5, size, size * 0.62, '#9a5f2a') +
  oval(x, y, size, size * 0.62, '#d99b54', 'lit') +
  each(
    [
      [-0.5, -0.1],
      [0.1, -0.34],
      [0.5, 0],
      [-0.1, 0.16],
      [0.3, 0.34],
      [-0.46, 0.3],
    ],
    ([dx, dy]) => oval(x + dx * size, y + dy * size, size * 0.13, size * 0.09, '#4a2413', 'ball'),
  );

/**
 * Each drawing starts with its ground shadow, so that everything else covers it. Where
 * 'url(#tube)' is given as the colour and no shade follows, the gradient is laid down once with no
 * solid colour beneath: on the jam jar it tints the jam and berries already drawn, and the label
 * added afterwards stays clear of it. The stripes of the jar's lid fan out from the middle: i = 0
 * starts at 54 and leans 6 left, i = 2 falls straight from 100, i = 4 starts at 146 and leans 6
 * right.
 */
export const takeHome = {
  beans:
    ground(76, 164) +
    shape('M52 40c24-6 72-6 96 0l10 112c-2 10-10 12-20 12H62c-10 0-18-2-20-12z', '#6b3d22', 'lit') +
    shape('M52 40c24-6 72-6 96 0l1 12c-28-5-70-5-98 0z', '#4a2713') +
    line('M56 36h88', '#d9c3a4', 7) +
    box(66, 72, 68, 56, 8, '#fff4e2', 'lit') +
    turned(
      -30,
      100,
      96,
      oval(100, 96, 20, 14, '#6b3517', 'ball') + line('M84 96c10-7 22 7 32 0', '#fff4e2', 3.5),
    ) +
    line('M80 118h40', '#c98a5b', 4) +
    bean(30, 152, 20) +
    bean(46, 162, -30) +
    bean(160, 158, 40) +
    bean(176, 150, -10) +
    bean(172, 166, 10),
  cheese:
    ground(94, 152) +
    box(6, 128, 188, 18, 9, '#a8713f', 'lit') +
    shape('M22 96l126-46c22 10 32 26 32 46L26 106z', '#ffdb70', 'lit') +
    shape('M22 98l158-4v34c0 5-3 7-7 7H30c-5 0-8-3-8-8z', '#f7bf3c', 'lit') +
    each(
      [
        [52, 118, 10],
        [96, 112, 13],
        [140, 122, 9],
        [164, 106, 6],
        [74, 128, 5],
      ],
      ([x, y, size]) =>
        oval(x, y, size, size * 0.86, '#d6962a') +
        oval(x + 1.5, y + 1.5, size * 0.82, size * 0.68, '#eeb03a'),
    ) +
    oval(116, 72, 11, 4.5, '#f0bd48') +
    oval(84, 86, 8, 3, '#f0bd48') +
    round(24, 132, 10, '#5c2a52', 'ball') +
    round(40, 138, 10, '#6f3463', 'ball') +
    round(30, 120, 9, '#6f3463', 'ball') +
    leaf(24, 114, 24, -40),
  cookies:
    ground(90, 158) + cookie(62, 132, 50) + cookie(138, 134, 50) + cookie(100, 104, 54) + cookie(104, 76, 50),
  jam:
    ground(62, 168) +
    box(46, 52, 108, 114, 20, '#f6e6ea', undefined, 'opacity=".7"') +
    box(50, 72, 100, 90, 16, '#b4173a') +
    each(
      [
        [66, 86],
        [90, 80],
        [118, 84],
        [138, 92],
        [62, 150],
        [138, 150],
      ],
      ([x, y]) => round(x, y, 8, '#e23a5c', 'ball'),
    ) +
    box(46, 52, 108, 114, 20, 'url(#tube)') +
    box(58, 98, 84, 44, 8, '#fff6e6', 'lit') +
    round(100, 118, 12, '#d3264a', 'ball') +
    each(
      [
        [95, 114],
        [103, 113],
        [99, 121],
      ],
      ([x, y]) => round(x, y, 3.6, '#f2647d'),
    ) +
    leaf(102, 108, 18, -30) +
    shape('M38 62c0-10 4-26 14-30 24-8 72-8 96 0 10 4 14 20 14 30-20-8-104-8-124 0z', '#e5484d', 'lit') +
    each([0, 1, 2, 3, 4], (i) => line(`M${54 + i * 23} 30l${(i - 2) * 3} 26`, '#fff', 6, 'opacity=".75"')) +
    line('M44 56c30-8 82-8 112 0', '#d9b98a', 4),
  gift:
    ground(80, 164) +
    box(34, 86, 132, 78, 10, '#ffd97a', 'lit') +
    box(24, 64, 152, 32, 9, '#ffe9ad', 'lit') +
    box(86, 64, 28, 100, 2, '#dd3b44', 'lit') +
    shape('M100 64c-36 4-60-10-54-28 8-18 42-8 54 28z', '#ef5b62', 'lit') +
    shape('M100 64c36 4 60-10 54-28-8-18-42-8-54 28z', '#e24a52', 'lit') +
    shape('M92 58c-14-2-30-6-32-14 6-8 22-2 32 14zM108 58c14-2 30-6 32-14-6-8-22-2-32 14z', '#a3222c') +
    round(100, 60, 12, '#c92f36', 'ball'),
  scooter:
    ground(96, 168) +
    round(46, 144, 25, '#23282f', 'ball') +
    round(46, 144, 12, '#e3e9ee', 'lit') +
    round(154, 144, 25, '#23282f', 'ball') +
    round(154, 144, 12, '#e3e9ee', 'lit') +
    shape(
      'M18 118c0-18 14-28 34-28h36c8 0 10 6 12 16h20l-4-54h18l16 60c10 6 14 14 14 22h-34c-4 10-8 14-18 14H70c0-24-32-26-52-30z',
      '#f4f7f9',
      'lit',
    ) +
    line('M118 58l-3-14h32', '#23282f', 7) +
    shape('M128 96l20-4 4 14-20 4z', '#ffcf4d', 'lit') +
    box(20, 42, 60, 48, 9, '#ff9f1c', 'lit') +
    box(20, 58, 60, 7, 0, '#fff', undefined, 'opacity=".6"') +
    box(26, 88, 62, 10, 5, '#23282f', 'lit'),
  banquet:
    ground(96, 158) +
    oval(100, 142, 94, 20, '#9aa3aa') +
    oval(100, 137, 94, 20, '#f3f6f8', 'lit') +
    shape('M24 132c0-56 36-84 76-84s76 28 76 84c-20 12-132 12-152 0z', '#d5dde2', 'lit') +
    shape(
      'M24 132c0-56 36-84 76-84s76 28 76 84c-20 12-132 12-152 0z',
      'url(#tube)',
      undefined,
      'opacity=".6"',
    ) +
    line('M46 112c4-24 16-38 32-46', '#fff', 8, 'opacity=".8"') +
    round(100, 42, 9, '#e7b24a', 'ball') +
    leaf(20, 146, 26, -20) +
    leaf(176, 142, 24, -140),
};
