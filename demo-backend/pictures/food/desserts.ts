/*
 * Draws desserts as strings of SVG markup, from makers for the repeated pieces and hand-drawn
 * outlines for the rest. Each maker measures its parts from the position it is given, so a piece
 * can be moved by its arguments alone, and a tilt is applied to the finished piece. Tables of
 * positions place the decorations, and the index modulo the number of colours picks the colour of
 * each. Later terms cover earlier ones, so bases come first and toppings last.
 */
import { box, each, ground, leaf, line, oval, plate, round, shape, turned } from '../shapes.ts';

/**
 * Lower shell, cream, the dotted edges and the upper shell are painted in this order, so the upper
 * shell overlaps the cream. The control points at 28 above and 20 below bend the curves by three
 * quarters of that, so a piece at y 132 reaches from about 108 to 153.
 */
const macaron = (x: number, y: number, color: string, cream: string, angle = 0) =>
  turned(
    angle,
    x,
    y,
    shape(`M${x - 27} ${y + 6}c0 20 54 20 54 0z`, color, 'lit') +
      box(x - 26, y - 3, 52, 10, 5, cream, 'lit') +
      line(`M${x - 25} ${y + 7}h50M${x - 25} ${y - 4}h50`, color, 4, 'stroke-dasharray="1 5"') +
      shape(`M${x - 27} ${y - 3}c0-28 54-28 54 0z`, color, 'lit'),
  );

/**
 * The four small ovals go first and the ball covers most of them. The outer ones are centred 17
 * aside and 18.6 below the middle and reach 26 aside, while the ball is only about 24.8 wide at
 * that height; the difference is the soft bulge at its lower edge.
 */
const scoop = (x: number, y: number, color: string) =>
  each([-17, -6, 6, 17], (dx, i) => oval(x + dx, y + 22 - Math.abs(dx) / 5, 9, 7 + (i % 2), color, 'lit')) +
  round(x, y, 31, color, 'ball');

/**
 * Everything is measured from `y`, the top of the body before the tilt, while the horizontal
 * positions are fixed. The tilt of −9 around (100, y + 20) takes in all parts, so glaze and crumbs
 * stay on the body. Crumbs alternate between two heights 5 apart and turn by a further 55 each: 0,
 * 55, 110 and so on.
 */
const eclair = (y: number, glaze: string, crumbs: string) =>
  turned(
    -9,
    100,
    y + 20,
    box(8, y, 184, 44, 22, '#d4934a', 'lit') +
      oval(188, y + 24, 9, 11, '#fff6df', 'ball') +
      shape(
        `M20 ${y + 14}c2-12 14-16 28-16h106c14 0 26 4 28 16 0 10-10 4-20 8s-16 8-28 2-20-2-32 2-18 4-30-2-20-2-28 2-24 0-24-12z`,
        glaze,
        'lit',
      ) +
      each([38, 62, 84, 108, 132, 156], (x, i) =>
        turned(i * 55, x, y + 8, box(x - 5, y + 6 + (i % 2) * 5, 10, 4.6, 2, crumbs, 'lit')),
      ) +
      line(`M44 ${y + 3}h52`, '#fff', 3.5, 'opacity=".45"'),
  );

/**
 * The cheesecake's top has the outline of the cake's, 8 lower. Its berries mix numbers and colours
 * in one table, which TypeScript reads as `string | number`; `Number` and `String` only narrow the
 * types and leave the values as they are. The ice cream bowl follows the scoops to hide their
 * lower parts, and the macarons in front are placed first because the upper two rest on them.
 */
export const desserts = {
  cake:
    plate +
    shape('M34 92l134-16v42L38 138z', '#f6c679', 'lit') +
    shape('M35 103l133-14v9L36 113z', '#fffaf2') +
    shape('M36 117l132-12v7L37 125z', '#c3264a') +
    shape('M30 92l104-46c24 4 36 18 36 32L34 98c-4 0-8-3-4-6z', '#fffaf4', 'lit') +
    shape('M166 76c8 2 8 8 4 40l-3 2V78z', '#fffaf4', 'lit') +
    each(
      [
        [128, 52],
        [104, 64],
        [146, 64],
        [76, 76],
      ],
      ([x, y]) =>
        shape(`M${x - 13} ${y + 6}c0-9 6-13 13-13s13 4 13 13c-6 5-20 5-26 0z`, '#fff', 'lit') +
        round(x, y - 5, 10, '#c01f3f', 'ball'),
    ) +
    line('M128 38c2-10 8-14 14-16M104 50c0-8 4-12 8-14', '#5b8a3a', 3),
  cheesecake:
    plate +
    shape('M34 100l134-16v36L38 140z', '#fbe7b5', 'lit') +
    shape('M36 128l132-16v8L38 140z', '#b5763a', 'lit') +
    shape('M30 100l104-46c24 4 36 18 36 32L34 106c-4 0-8-3-4-6z', '#f1c775', 'lit') +
    shape(
      'M52 96c20-16 60-36 84-36 20 6 28 14 30 24-4 12-10 2-14 8-4 10-10 8-12 0-6-4-12 2-14 10-4 10-12 6-12-2-10-4-16 4-18 8-8 6-10 0-12-4-10 2-30 2-32-8z',
      '#b81e3c',
      'lit',
    ) +
    each(
      [
        [84, 82, 10, '#e0324f'],
        [106, 72, 11, '#4a3f8f'],
        [128, 66, 10, '#e0324f'],
        [148, 76, 9, '#4a3f8f'],
        [122, 82, 9, '#e0324f'],
      ],
      ([x, y, size, color]) => round(Number(x), Number(y), Number(size), String(color), 'ball'),
    ) +
    leaf(106, 60, 26, -40),
  eclair: ground(92, 154) + eclair(58, '#8fb84f', '#d9ecac') + eclair(106, '#5b2f1a', '#f2d9a0'),
  donut:
    ground(90, 156) +
    shape('M10 98c0 34 40 56 90 56s90-22 90-56z', '#cf8c46', 'tube') +
    oval(100, 94, 90, 46, '#e3a65c', 'lit') +
    shape(
      'M16 90c0-30 36-44 84-44s84 14 84 44c2 14-6 24-14 20-8 0-8 14-18 14s-10-8-20-4-12 12-24 10-14-8-24-6-18 6-26-2-14-4-22-6-20-10-20-26z',
      '#f06fa0',
      'lit',
    ) +
    oval(100, 84, 26, 11, '#b8703a') +
    oval(100, 87, 24, 8.6, '#7a4620') +
    each(
      [
        [42, 82, 20],
        [62, 66, -40],
        [88, 58, 10],
        [118, 58, 60],
        [146, 68, -20],
        [162, 84, 40],
        [52, 102, 70],
        [82, 112, -10],
        [114, 112, 30],
        [142, 100, -50],
        [36, 96, -30],
        [70, 90, 50],
        [132, 84, 10],
      ],
      ([x, y, angle], i) =>
        turned(
          angle,
          x,
          y,
          box(x - 6.5, y - 2.4, 13, 4.8, 2.4, ['#fff', '#ffd84f', '#6fd0e8'][i % 3], 'lit'),
        ),
    ),
  icecream:
    ground(56, 168) +
    scoop(66, 74, '#ff9dbb') +
    scoop(134, 74, '#fff1cf') +
    scoop(100, 48, '#7a4a30') +
    each([0, 1, 2, 3, 4], (i) => line(`M${84 + i * 8} ${30 + (i % 2) * 8}l4 4`, '#c98d62', 3)) +
    shape('M32 94h136l-26 56c-4 9-10 14-20 14H78c-10 0-16-5-20-14z', '#e6a755', 'lit') +
    line('M48 98l34 62M76 98l28 64M104 98l18 58M152 98l-34 62M124 98l-28 64M96 98l-18 58', '#b5762c', 2.4) +
    box(28, 88, 144, 13, 6.5, '#f3c077', 'lit') +
    round(100, 18, 10, '#c9203f', 'ball'),
  macarons:
    ground(88, 158) +
    macaron(48, 132, '#9ac462', '#fff7e2') +
    macaron(106, 136, '#c39be0', '#fff') +
    macaron(158, 130, '#8a5638', '#f6dcb8', 4) +
    macaron(78, 92, '#f27fa6', '#fff2f5', -6) +
    macaron(132, 94, '#f0b04a', '#7a4626', 8) +
    leaf(100, 66, 0),
};
