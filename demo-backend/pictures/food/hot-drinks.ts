/*
 * Draws hot drinks as strings of SVG markup, seen slightly from above. Patterns on a drink, such
 * as the hearts, are drawn flat as if seen from straight above, then passed to `lying` with the
 * height of the surface and a factor close to the flatness of its oval. Steam is the first term
 * wherever it is used, so the vessel covers it. Vessels finish with a shaded layer or rim, and
 * garnish comes after that.
 */
import {
  box,
  each,
  ground,
  leaf,
  line,
  lying,
  moved,
  oval,
  ring,
  round,
  shape,
  steam,
  turned,
} from '../shapes.ts';

/**
 * The handle is painted before the body, which hides its two ends. The drink's oval is smaller
 * than the rim's, 50 × 15 against 58 × 20, and leaves a ring of the mug's colour visible. `onTop`
 * is flattened by 0.3, which is 15 / 50, so a round pattern fits the surface; anything that should
 * stand up from the drink has to be added after the mug, as the marshmallows of the cocoa are.
 */
const mug = (color: string, drink: string, onTop: string) =>
  ground(78, 166) +
  line('M146 92c40-12 44 44-2 44', color, 13) +
  line('M146 92c40-12 44 44-2 44', 'url(#lit)', 13) +
  shape('M42 72c2 40 4 58 10 74 5 14 16 20 32 20h32c16 0 27-6 32-20 6-16 8-34 10-74z', color, 'tube') +
  oval(100, 72, 58, 20, color, 'lit') +
  oval(100, 74, 50, 15, drink, 'sunk') +
  lying(74, onTop, 0.3);

/**
 * Symmetrical about x 100 and with its middle near y 100, the centre of the drawing box. The
 * scaling in the cappuccino relies on this to keep the smaller hearts inside the larger.
 */
const heart = (color: string) =>
  shape('M100 128c-34-20-40-44-24-52 12-5 20 3 24 12 4-9 12-17 24-12 16 8 10 32-24 52z', color);

/**
 * The drink fills the whole outline up to the rim at y 40, and the same path is laid over it once
 * more as shading. Both copies must stay equal. Layers added by the caller, like the milk of the
 * raf, lie above this shading.
 */
const tallGlass = (drink: string) =>
  ground(50, 170) +
  shape('M56 40h88l-9 112c-1 10-8 16-20 16H85c-12 0-19-6-20-16z', drink) +
  shape('M56 40h88l-9 112c-1 10-8 16-20 16H85c-12 0-19-6-20-16z', 'url(#tube)');

/**
 * The cappuccino nests three hearts, the largest first so that the smaller stay visible, in light,
 * coffee and light colour. Scaling alone would pull them towards the origin, so each is also
 * shifted by 100 × (1 − size): at 0.72 the centre goes to 72, and the shift of 28 brings it back
 * to 100. In the tea the liquid, berries and leaf come between the translucent pot and its
 * shading, which makes them appear inside.
 */
export const hotDrinks = {
  latte: steam + mug('#fff6ea', '#a8683a', heart('#fbeedb')),
  cappuccino:
    steam +
    ground(92, 158) +
    oval(100, 150, 88, 24, '#e9dfd0') +
    oval(100, 146, 88, 24, '#fffaf2', 'lit') +
    oval(100, 146, 56, 13, '#e9dfd0') +
    line('M158 96c34-6 34 34-8 34', '#fffaf2', 11) +
    shape('M32 84c2 40 26 62 50 64h36c24-2 48-24 50-64z', '#fffaf2', 'tube') +
    oval(100, 84, 68, 25, '#fffaf2', 'lit') +
    oval(100, 86, 60, 20, '#a5622f', 'sunk') +
    lying(
      86,
      each([1, 0.72, 0.44], (size, i) =>
        moved(100 * (1 - size), 100 * (1 - size), heart(i % 2 ? '#a5622f' : '#fdf0dd'), size),
      ),
      0.34,
    ),
  raf:
    tallGlass('#e8b77c') +
    shape('M58 62h84l-3 30c-20 10-58-8-78 2z', '#f6d9ac') +
    shape('M56 40h88l-2 26c-26 10-60-6-84 2z', '#fff5e2') +
    oval(100, 40, 44, 13, '#fffaf0', 'lit') +
    each(
      [
        [84, 38],
        [104, 44],
        [118, 37],
        [96, 34],
      ],
      ([x, y], i) => turned(i * 50, x, y, box(x - 6, y - 1.5, 12, 3, 1.5, '#f2932a')),
    ) +
    turned(
      14,
      146,
      46,
      round(146, 46, 27, '#f59321', 'lit') +
        round(146, 46, 22, '#ffe3ac') +
        each([0, 60, 120, 180, 240, 300], (angle) =>
          turned(angle, 146, 46, shape('M146 43l-8-14c4-4 12-4 16 0z', '#ffad33')),
        ),
    ),
  filter:
    steam +
    ground(58, 168) +
    shape(
      'M66 34l26 54-34 52c-8 16 2 28 18 28h48c16 0 26-12 18-28l-34-52 26-54z',
      '#e7f0f2',
      undefined,
      'opacity=".75"',
    ) +
    shape('M74 116h52l16 26c6 13-1 22-14 22H72c-13 0-20-9-14-22z', '#4a2413', 'tube') +
    oval(100, 116, 26, 6, '#6f3a20') +
    shape('M66 34l26 54-34 52c-8 16 2 28 18 28h48c16 0 26-12 18-28l-34-52 26-54z', 'url(#tube)') +
    shape('M84 72h32l-6 16 8 14H82l8-14z', '#b9783f', 'lit') +
    line('M84 88h32', '#7c4620', 3.5) +
    round(100, 88, 5, '#f3d9ae', 'ball'),
  matcha:
    ground(80, 162) +
    shape('M26 82c0 50 30 78 54 80h40c24-2 54-30 54-80z', '#3f5a55', 'tube') +
    oval(100, 82, 74, 27, '#4c6a64', 'lit') +
    oval(100, 85, 65, 21, '#8fb548', 'sunk') +
    lying(
      85,
      round(86, 92, 34, '#b9d66f') +
        round(86, 92, 25, '#cfe58b') +
        ring(9, 48, (x, y, i) => round(x, y, 2 + (i % 3), '#dceda4')),
      0.32,
    ) +
    turned(
      34,
      146,
      66,
      box(137, 14, 18, 42, 6, '#e7c88b', 'lit') +
        box(135, 50, 22, 7, 3, '#c69a55') +
        shape('M137 56h18l7 40h-32z', '#f0d8a4', 'lit') +
        line('M141 58l-5 36M146 58v37M151 58l5 36', '#b98d4a', 1.5),
    ),
  tea:
    steam +
    ground(84, 166) +
    line('M150 82c40-8 36 56-10 56', '#cfdfe2', 9, 'opacity=".9"') +
    shape('M48 104C30 100 26 84 14 70l-8 6c8 18 16 46 46 52z', '#dbe8ea', 'lit', 'opacity=".9"') +
    shape(
      'M46 92c0-26 24-40 54-40s54 14 54 40c0 46-18 74-54 74s-54-28-54-74z',
      '#eef6f7',
      undefined,
      'opacity=".8"',
    ) +
    shape('M48 92h104c0 44-18 70-52 70s-52-26-52-70z', '#f29a1f') +
    oval(100, 92, 52, 9, '#ffbe4d') +
    each(
      [
        [72, 112],
        [88, 132],
        [112, 120],
        [128, 106],
        [104, 146],
        [84, 100],
        [122, 138],
      ],
      ([x, y]) => round(x, y, 7, '#ff7a12', 'ball'),
    ) +
    leaf(112, 106, 24, -30) +
    shape('M46 92c0-26 24-40 54-40s54 14 54 40c0 46-18 74-54 74s-54-28-54-74z', 'url(#tube)') +
    oval(100, 54, 32, 8, '#f4fafb', 'lit') +
    round(100, 42, 8, '#c98a4b', 'ball'),
  cocoa:
    steam +
    mug('#c8473a', '#5b2b17', '') +
    each(
      [
        [74, 66, -12],
        [104, 60, 8],
        [130, 68, 24],
        [90, 78, 6],
        [118, 80, -10],
      ],
      ([x, y, angle], i) =>
        turned(angle, x, y, box(x - 13, y - 11, 26, 21, 8, ['#fffaf2', '#ffd7dc'][i % 2], 'lit')),
    ) +
    line('M54 86c2 20 4 10 6 26M72 92c0 10 3 8 3 16', '#5b2b17', 7, 'opacity=".9"'),
};
