/*
 * Draws soups, salads and filled bowls as strings of SVG markup by scattering small pieces over a
 * base. A scatter is a table of positions, with an angle, a size or a colour added where the
 * pieces differ, and a callback that draws one piece around its x and y. Where a piece is tilted,
 * it turns around that same point, so the angle does not shift it. Both the terms and the rows of
 * a table are painted in order: the base and the liquid first, then the large pieces, then herbs
 * and sauce, each over what came before.
 */
import { bowl, box, each, leaf, line, lying, oval, ring, shape, turned } from '../shapes.ts';

/**
 * Goes from the outside in, since each oval covers the middle of the one before. `size` is half
 * the width, and the height is flattened to 0.8 of it: 11 gives 11 × 8.8 for the skin and 7.92 ×
 * 5.5 for the flesh. The two seeds scale too, but their offsets of 2 left and 3 right are fixed
 * and suit sizes near the default.
 */
const tomato = (x: number, y: number, size = 11) =>
  oval(x, y, size, size * 0.8, '#d92f22', 'ball') +
  oval(x, y - 1, size * 0.72, size * 0.5, '#ff7558') +
  oval(x - 2, y - 1, size * 0.2, size * 0.16, '#ffe0a0') +
  oval(x + 3, y - 2, size * 0.2, size * 0.16, '#ffe0a0');

/**
 * Here `size` is a factor and not a radius as for the tomato: 0.9 gives a white of 15.3 × 10.8 and
 * a yolk of 7.65 × 6.3. The yolk lies 1 to the right of the centre before the turn, so this shift
 * turns along with the egg.
 */
const halfEgg = (x: number, y: number, angle: number, size = 1) =>
  turned(
    angle,
    x,
    y,
    oval(x, y, 17 * size, 12 * size, '#fffdf8', 'lit') +
      oval(x + 1, y, 8.5 * size, 7 * size, '#ffa51c', 'ball'),
  );

/** A heap of leaves over the rim of whatever it lies in. */
const greens = (colors: readonly [string, string, string]) =>
  shape(
    'M26 88c0-22 20-38 44-40 18-10 46-10 62 2 22 4 44 18 42 38-10 20-40 30-74 30s-66-12-74-30z',
    colors[1],
    'lit',
  ) +
  each(
    [
      [52, 84, 42, 190],
      [66, 70, 44, 232],
      [100, 66, 44, 262],
      [134, 72, 44, 305],
      [150, 84, 42, 345],
      [66, 96, 44, 168],
      [136, 96, 44, 12],
      [84, 90, 48, 205],
      [116, 88, 48, 330],
      [98, 98, 48, 272],
      [88, 104, 40, 148],
      [112, 104, 40, 30],
    ],
    ([x, y, size, angle], i) => leaf(x, y, size, angle, colors[i % 3]),
  );

/**
 * Paints the bowl, then the content, then the front wall over both, so that the salad seems to sit
 * in the bowl. The wall's upper edge sags from y 84 at the sides to 118 in the middle, and
 * whatever reaches below it is hidden. The tomato at (104, 90) with size 12 ends at 99.6 and shows
 * whole. The grain lines come last because they belong on the wall.
 */
const woodenBowl = (content: string) =>
  bowl('#b97a42', '#7c4a22') +
  content +
  shape('M18 84c6 26 50 34 82 34s76-8 82-34c-2 48-32 76-54 78H72c-22-2-52-30-54-78z', '#c4854b', 'tube') +
  line('M30 116c20 16 44 20 70 20M150 128c-10 6-22 8-34 9', '#8e5527', 2, 'opacity=".45"');

/**
 * Some pieces follow from their index: the ramen noodles start 9 apart and their ends drop by 18,
 * 15, 12, 9 and 6, while the avocado in the poke turns from −30 to 6 in steps of 12. The sesame
 * ring is moved to (128, 78) and flattened by 0.4 to match the view of the bowl. A feta cube of
 * size 26 is a body with a lighter lid, 26 wide and 14 high, over its upper part; its size must be
 * positive, as minus signs are written into the path. The chopsticks end the ramen so they lie
 * across everything.
 */
export const lunch = {
  soup:
    bowl('#3f6273', '#ef8425') +
    lying(88, line('M62 108c-8-32 34-50 60-34 22 16 8 46-18 44-20-2-20-26-2-28', '#fff0d4', 10), 0.36) +
    each(
      [
        [64, 78, 30],
        [134, 80, -30],
        [142, 92, 10],
        [58, 94, -10],
        [120, 102, 40],
        [84, 103, 70],
      ],
      ([x, y, angle]) => turned(angle, x, y, oval(x, y, 7, 3.6, '#6f9a45', 'lit')),
    ) +
    leaf(98, 82, 22, -30),
  borscht:
    bowl('#8c5a3a', '#a81f2c') +
    each(
      [
        [52, 84, 20, '#d64552'],
        [136, 78, -30, '#e9934a'],
        [142, 96, 10, '#d64552'],
        [70, 102, -10, '#e9934a'],
        [62, 76, 60, '#c8323f'],
        [118, 104, 20, '#c8323f'],
      ],
      ([x, y, angle, color]) =>
        turned(
          Number(angle),
          Number(x),
          Number(y),
          box(Number(x) - 9, Number(y) - 2.5, 18, 5, 2.5, String(color), 'lit'),
        ),
    ) +
    shape('M72 84c2-12 20-18 34-14 14 0 22 8 20 16-2 8-14 8-22 10-12 4-34-2-32-12z', '#fffdf9', 'lit') +
    shape('M92 78c6-4 16-2 18 2-6 4-14 4-18-2z', '#fff') +
    each(
      [
        [88, 72],
        [112, 84],
        [128, 92],
        [80, 94],
      ],
      ([x, y], i) =>
        turned(
          i * 50,
          x,
          y,
          line(`M${x - 8} ${y}h16M${x - 4} ${y}l4-5M${x} ${y}l4-5M${x - 2} ${y}l4 5`, '#3f8f36', 1.8),
        ),
    ),
  ramen:
    bowl('#2f2b33', '#e0a04c') +
    shape('M40 82c14-16 44-20 62-14 10 12 0 30-18 36-22 2-40-8-44-22z', '#f6d78c', 'lit') +
    each([0, 1, 2, 3, 4], (i) =>
      line(`M${46 + i * 9} ${76 + (i % 2) * 3}c10 14 22 20 38 ${18 - i * 3}`, '#d9a648', 2.2),
    ) +
    shape('M120 52h30l6 38h-30z', '#1f3a2b', 'lit') +
    halfEgg(114, 82, -14) +
    each(
      [
        [132, 98],
        [108, 104],
      ],
      ([x, y]) => oval(x, y, 18, 9, '#c77a54', 'lit') + line(`M${x - 12} ${y}c8-5 16-5 24 0`, '#f6d2b4', 3.5),
    ) +
    each(
      [
        [62, 92],
        [72, 98],
        [80, 90],
        [56, 84],
        [90, 100],
      ],
      ([x, y]) => oval(x, y, 4.5, 2.8, '#6fb04a') + oval(x, y, 2, 1.2, '#e8f5c8'),
    ) +
    line('M8 74L178 30M14 82L184 40', '#b5482e', 5) +
    line('M8 74L178 30M14 82L184 40', 'url(#lit)', 5),
  salad: woodenBowl(
    greens(['#7fc04b', '#5a9f38', '#a4d568']) +
      tomato(62, 72) +
      tomato(134, 66) +
      tomato(104, 90, 12) +
      halfEgg(92, 62, -18, 0.9) +
      halfEgg(140, 92, 20, 0.9) +
      halfEgg(62, 96, 10, 0.9),
  ),
  caesar:
    bowl('#f3ece0', '#dcd2c0') +
    greens(['#9cce5d', '#bfe07f', '#7db745']) +
    each(
      [
        [70, 80, -18],
        [102, 70, 6],
        [128, 86, 24],
      ],
      ([x, y, angle]) =>
        turned(
          angle,
          x,
          y,
          box(x - 22, y - 8, 44, 16, 8, '#dc9a4d', 'lit') +
            line(`M${x - 10} ${y - 6}l-4 12M${x + 2} ${y - 6}l-4 12M${x + 14} ${y - 6}l-4 12`, '#8a4a18', 3),
        ),
    ) +
    each(
      [
        [54, 100, 10],
        [88, 98, 40],
        [114, 104, -20],
        [146, 102, 30],
        [84, 58, 15],
        [130, 62, -12],
      ],
      ([x, y, angle]) => turned(angle, x, y, box(x - 7, y - 6, 14, 12, 3, '#e8b062', 'lit')),
    ) +
    each(
      [
        [66, 62, 20],
        [116, 56, -20],
        [104, 90, 10],
        [148, 78, 60],
      ],
      ([x, y, angle]) =>
        turned(angle, x, y, shape(`M${x - 12} ${y}c8-8 16-8 24 0-8-2-16-2-24 0z`, '#fff3c9', 'lit')),
    ),
  greek:
    bowl('#2f6fa8', '#cfe3b0') +
    each(
      [
        [50, 84],
        [136, 92],
        [78, 100],
        [122, 72],
      ],
      ([x, y]) =>
        oval(x, y, 16, 9, '#4f9a3c', 'lit') +
        oval(x, y - 1, 13, 6.6, '#d9efb0') +
        each([-5, 0, 5], (dx) => oval(x + dx, y - 1, 1.5, 1, '#a8cf78')),
    ) +
    each(
      [
        [74, 72, 10],
        [110, 102, -8],
        [150, 80, 40],
      ],
      ([x, y, angle]) =>
        turned(angle, x, y, shape(`M${x - 18} ${y + 6}c2-20 30-22 36 0-10 8-26 8-36 0z`, '#e03a2a', 'ball')),
    ) +
    each(
      [
        [92, 66, 26],
        [114, 82, 24],
        [72, 88, 20],
      ],
      ([x, y, size]) =>
        shape(
          `M${x - size / 2} ${y}l${size / 2}-7 ${size / 2} 7v${size / 2}l-${size / 2} 7-${size / 2}-7z`,
          '#f3efe6',
          'lit',
        ) + shape(`M${x - size / 2} ${y}l${size / 2}-7 ${size / 2} 7-${size / 2} 7z`, '#fffefb'),
    ) +
    each(
      [
        [58, 98],
        [132, 78],
        [96, 100],
        [140, 104],
      ],
      ([x, y]) => oval(x, y, 7, 6, '#4a2a4d', 'ball') + oval(x + 1, y, 2, 1.6, '#1d0f20'),
    ) +
    line('M88 70c4-4 10-4 14-2M110 80c3-3 8-2 10 0', '#7aa33f', 2),
  poke:
    bowl('#e9dccb', '#fffdf6') +
    shape('M30 86c2-12 20-22 46-25l20 26-30 18c-18-3-34-9-36-19z', '#fffef9', 'lit') +
    each(
      [
        [106, 72],
        [124, 68],
        [142, 76],
        [120, 82],
        [138, 88],
        [154, 84],
        [104, 86],
      ],
      ([x, y]) =>
        box(x - 9, y - 8, 18, 15, 4, '#ff7f50', 'lit') +
        line(`M${x - 6} ${y - 2}c4-3 8-3 12 0`, '#ffc3a5', 2),
    ) +
    each([0, 1, 2, 3], (i) =>
      turned(
        -30 + i * 12,
        64 + i * 9,
        98,
        oval(64 + i * 9, 97, 8, 15, '#7fae45', 'lit') + oval(65 + i * 9, 97, 5, 11, '#d8e796'),
      ),
    ) +
    each(
      [
        [114, 102],
        [126, 98],
        [136, 104],
        [122, 107],
      ],
      ([x, y]) => box(x - 6, y - 5, 12, 10, 3, '#ffb92e', 'lit'),
    ) +
    each(
      [
        [48, 80],
        [60, 74],
        [56, 86],
        [70, 80],
        [44, 90],
      ],
      ([x, y]) => oval(x, y, 4.5, 3.4, '#8ccb4f', 'ball'),
    ) +
    ring(12, 26, (x, y) => oval(x + 28, 78 + (y - 100) * 0.4, 1.4, 1, '#2b2320')),
};
