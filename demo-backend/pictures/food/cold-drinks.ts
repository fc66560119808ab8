/*
 * Draws cold drinks as strings of SVG markup in which the contents lie between two layers of
 * glass. A pale outline or the drink itself comes first, then what floats in it, and last the same
 * outline again with the `url(#tube)` paint, so the shading also covers the contents. Lemonade,
 * smoothie and iced coffee get this from `glass`; the other drinks have vessels of their own shape
 * and spell the layers out. The paints named by `url(#…)` must exist in the document that shows
 * the drawing.
 */
import { box, each, ground, leaf, line, moved, oval, round, shape, turned } from '../shapes.ts';

/**
 * Runs from x 50 to 150 at the rim, y 44, narrows to 60 and 140 at y 150 and ends at y 166. The
 * drinks repeat these sides by hand: lemonade starts at x 53 at y 66, where the wall is at about
 * 52. Whoever moves a side here has to redraw the liquids as well.
 */
const GLASS = 'M50 44h100l-10 106c-1 11-8 16-20 16H80c-12 0-19-5-20-16z';

/**
 * Nothing clips `inside` to the outline, so the liquid and whatever floats in it must keep within
 * the walls by their own coordinates. Parts meant to stand out of the glass are added before it,
 * to pass behind, or after it, to lie in front.
 */
const glass = (inside: string) =>
  ground(56, 168) + shape(GLASS, '#f2f8fa', undefined, 'opacity=".55"') + inside + shape(GLASS, 'url(#tube)');

/**
 * The cube is 26 wide with its centre at (x, y) and turns around that point; the bright corner is
 * inside the same turn and so keeps its place on the cube. `opacity` fades the cube but not the
 * corner, which stays at .9. Lower values make the ice look deeper in the drink, as with 0.16 in
 * the iced coffee.
 */
const ice = (x: number, y: number, angle: number, opacity = 0.6) =>
  turned(
    angle,
    x,
    y,
    box(x - 13, y - 13, 26, 26, 6, '#fff', undefined, `opacity="${opacity}"`) +
      line(`M${x - 7} ${y + 5}v-11h8`, '#fff', 3, 'opacity=".9"'),
  );

/**
 * Draws one wedge and turns it around the centre in steps of 60. At size 25 the wedge starts 2
 * above the centre, goes 7.5 left and 14 up, and is 15 wide at its outer end; that is narrower
 * than a sixth of the circle, so pale pith shows between the wedges. `size` must be positive,
 * because the minus signs are written into the path and a negative number would produce `--`.
 */
const slice = (x: number, y: number, size: number, peel: string, flesh: string) =>
  round(x, y, size, peel, 'lit') +
  round(x, y, size * 0.84, '#fffbe2') +
  each([0, 60, 120, 180, 240, 300], (angle) =>
    turned(
      angle,
      x,
      y,
      shape(
        `M${x} ${y - 2}l-${size * 0.3}-${size * 0.56}c${size * 0.16}-${size * 0.2} ${size * 0.44}-${size * 0.2} ${size * 0.6} 0z`,
        flesh,
      ),
    ),
  );

/**
 * Straws come before the glass, so they seem to stand in it, while fruit on the rim comes after.
 * In the smoothie each lower layer is painted later and covers the flat lower edge of the one
 * above with its own wavy top. A drawing whose top moves needs its entry in `tops` of `food.ts`
 * adjusted: lemonade's 2 gives a height of 176 − 2 = 174, and smoothie's 0 counts as a real value
 * there, since `??` replaces only null and undefined.
 */
export const coldDrinks = {
  lemonade:
    line('M112 60L128 4l18 4', '#ff6f61', 7) +
    glass(
      shape('M53 66h94l-8 84c-1 10-8 14-19 14H80c-11 0-18-4-19-14z', '#ffd23f') +
        oval(100, 66, 47, 8, '#ffe78a') +
        ice(82, 90, -14) +
        ice(114, 82, 20) +
        ice(96, 122, 38, 0.4) +
        turned(10, 120, 122, moved(0, 0, slice(120, 122, 20, '#f4b41a', '#ffdf5e'))) +
        leaf(70, 116, 26, -40),
    ) +
    slice(52, 46, 25, '#f4b41a', '#ffd84f') +
    leaf(92, 56, 28, -50) +
    leaf(98, 58, 28, -10, '#6fb04a'),
  smoothie:
    line('M110 56l12-52', '#7a4bd1', 8) +
    glass(
      shape('M51 52h98l-6 66H57z', '#f1557b') +
        shape('M56 104c18-14 28 10 44 0s28 8 44-4l-4 42H60z', '#ffae42') +
        shape(
          'M58.500 134c16-8 28 8 42 0s26 6 41-2l-1.500 18c-1 11-8 16-20 16H80c-12 0-19-5-20-16z',
          '#ffd977',
        ),
    ) +
    oval(100, 48, 50, 12, '#ff93b0', 'lit') +
    round(72, 38, 13, '#4d48a0', 'ball') +
    round(92, 32, 12, '#5f57b8', 'ball') +
    round(82, 46, 10, '#3f3a86', 'ball') +
    shape('M120 46c-14-8-12-26 2-28 16 0 24 14 14 28-4 6-12 6-16 0z', '#dd2f46', 'ball') +
    each([0, 1, 2, 3], (i) => oval(118 + (i % 2) * 9, 28 + i * 4, 1.3, 2, '#ffd9a0')) +
    leaf(122, 18, 18, -60),
  milkshake:
    line('M118 40l16-38', '#e5484d', 7) +
    ground(48, 170) +
    oval(100, 163, 33, 6, '#f3a9b8', 'lit') +
    shape('M54 66h92c0 40-12 62-22 76-4 8 4 14 8 20H68c4-6 12-12 8-20-10-14-22-36-22-76z', '#f8bfcb') +
    shape('M54 66h92c-1 14-3 24-5 34-16 8-28-6-42 2s-28 2-40-6c-3-10-5-20-5-30z', '#ffdfe5') +
    shape('M54 66h92c0 40-12 62-22 76-4 8 4 14 8 20H68c4-6 12-12 8-20-10-14-22-36-22-76z', 'url(#tube)') +
    shape(
      'M46 66c-4-14 10-20 18-18 0-14 16-20 26-14 6-14 26-12 28 2 14-2 22 8 18 16 14 0 22 8 18 16-30 10-84 8-108-2z',
      '#fffdfa',
      'lit',
    ) +
    line('M62 58c12 6 26 6 36 0M84 44c10 5 20 5 28 0', '#e6dccf', 3) +
    round(102, 22, 12, '#c9203f', 'ball') +
    line('M102 12c2-6 8-10 14-10', '#5b8a3a', 3) +
    each(
      [
        [70, 50, 20],
        [120, 46, -30],
        [140, 60, 40],
        [92, 56, 70],
        [60, 62, -20],
      ],
      ([x, y, angle], i) =>
        turned(angle, x, y, box(x - 5, y - 2, 10, 4, 2, ['#6fd0e8', '#ffb84d', '#f06fa0'][i % 3])),
    ),
  icedCoffee:
    line('M108 60l8-56', '#2f2b2a', 7) +
    glass(
      shape('M53 64h94l-8 86c-1 11-8 15-20 15H80c-11 0-18-4-19-15z', '#5a2c14') +
        shape('M53 64h94l-3 34c-16 12-26-8-42 6s-30-4-46 4z', '#dcae7e') +
        oval(100, 64, 47, 8, '#efd0a8') +
        ice(78, 76, -12, 0.72) +
        ice(110, 74, 18, 0.72) +
        ice(130, 92, 40, 0.4) +
        ice(92, 128, 24, 0.16),
    ),
  mors:
    ground(50, 170) +
    shape(
      'M74 20h52v22c0 14 26 20 26 50v56c0 12-8 18-20 18H68c-12 0-20-6-20-18V92c0-30 26-36 26-50z',
      '#f3e3e6',
      undefined,
      'opacity=".6"',
    ) +
    shape('M50 84h100v64c0 11-8 16-19 16H69c-11 0-19-5-19-16z', '#c4183a') +
    oval(100, 84, 50, 9, '#e2405a') +
    each(
      [
        [72, 88],
        [92, 82],
        [114, 88],
        [130, 82],
        [80, 104],
        [122, 108],
        [100, 124],
      ],
      ([x, y]) => round(x, y, 8, '#8f0f2a', 'ball'),
    ) +
    shape(
      'M74 20h52v22c0 14 26 20 26 50v56c0 12-8 18-20 18H68c-12 0-20-6-20-18V92c0-30 26-36 26-50z',
      'url(#tube)',
    ) +
    oval(100, 20, 28, 7, '#fff', 'lit') +
    line('M70 56c12 6 48 6 60 0', '#d9b98a', 6) +
    line('M100 60v12M92 74l8-12 8 12', '#d9b98a', 3) +
    round(164, 152, 10, '#d3203f', 'ball') +
    round(36, 154, 9, '#d3203f', 'ball') +
    leaf(160, 144, 22, -50),
  wine:
    ground(46, 172) +
    oval(100, 168, 36, 7, '#eef4f5', 'lit', 'opacity=".9"') +
    box(96.5, 118, 7, 50, 3, '#eef4f5', 'tube', 'opacity=".9"') +
    shape('M56 22h88c10 58-6 100-44 100S46 80 56 22z', '#f3f8f9', undefined, 'opacity=".5"') +
    shape('M53 58h94c0 38-16 60-47 60S53 96 53 58z', '#8e1738') +
    oval(100, 58, 47, 9, '#b8325a', 'lit') +
    shape('M56 22h88c10 58-6 100-44 100S46 80 56 22z', 'url(#tube)') +
    oval(100, 22, 44, 6, '#fff', undefined, 'opacity=".45"') +
    each(
      [
        [150, 142],
        [166, 142],
        [158, 154],
        [174, 154],
        [166, 165],
      ],
      ([x, y]) => round(x, y, 9, '#4b2350', 'ball'),
    ) +
    leaf(152, 136, 28, -30),
};
