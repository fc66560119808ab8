/*
 * Draws pizzas, rolls, nigiri and gyoza as strings of SVG markup. A pizza is layered from crust to
 * cheese, then its toppings, drawn as seen from above, are flattened by 0.58 to match the oval
 * base, and the cuts go over them. Sushi pieces are built around a position and receive their
 * filling or fish as finished markup in the coordinates of the whole drawing, so both have to be
 * given matching places.
 */
import {
  board,
  box,
  each,
  ground,
  leaf,
  line,
  lying,
  oval,
  plate,
  ring,
  round,
  shape,
  turned,
} from '../shapes.ts';

/** What lies on it is drawn from above, within 72 around the middle of the box. */
const pizza = (sauce: string, cheese: string, onTop: string) =>
  ground(100, 152) +
  oval(100, 112, 97, 56, '#a35f26') +
  oval(100, 104, 97, 56, '#dc9846', 'lit') +
  ring(9, 89, (x, y, i) =>
    oval(x, 104 + (y - 100) * 0.57, 9 - (i % 3), 3.6, '#8f4c18', undefined, 'opacity=".3"'),
  ) +
  oval(100, 103, 84, 47, sauce) +
  oval(100, 102, 80, 44, cheese, 'lit') +
  lying(102, onTop, 0.58) +
  line('M100 48v108M18 76l164 54M18 130l164-54', '#a8651f', 1.6, 'opacity=".5"');

/**
 * The wall is 50 wide and starts at y, the height of the top's centre. The rice oval is 22 × 12
 * inside one of 25 × 14, which leaves a dark edge of seaweed. `filling` is not moved to the roll,
 * so callers pass the same x and y to both, as in `roll(48, 74, core(48, 74))`.
 */
const roll = (x: number, y: number, filling: string) =>
  shape(`M${x - 25} ${y}v30c0 15 50 15 50 0v-30z`, '#20302f', 'tube') +
  oval(x, y, 25, 14, '#2c403f', 'lit') +
  oval(x, y, 22, 12, '#fffdf8', 'lit') +
  filling;

/**
 * The offsets keep all three pieces within the rice: the widest reach is 12 to the left and 11.5
 * to the right, against its 22.
 */
const core = (x: number, y: number) =>
  oval(x - 5, y, 7, 5, '#ff7f50', 'lit') +
  oval(x + 6, y - 2, 5.5, 4, '#8ccb5a') +
  oval(x + 4, y + 4, 5, 3, '#ffd257');

/**
 * `fish` lies inside the turn, so it tilts by −14 with the rice, but it has to be drawn for this
 * very x and y. The piece at (146, 96) therefore uses the fish outline of the one at (50, 100)
 * with its start moved 96 right and 4 up, from (12, 102) to (108, 98).
 */
const nigiri = (x: number, y: number, fish: string) =>
  turned(
    -14,
    x,
    y,
    box(x - 30, y - 4, 60, 26, 13, '#fffdf8', 'lit') +
      each([-18, -6, 7, 18], (dx, i) => oval(x + dx, y + 13 + (i % 2) * 3, 4, 2, '#e3dccd')) +
      fish,
  );

/**
 * Pieces further back come first: the rolls at y 74 before those at 98, and the upper gyoza before
 * the lower. The margherita's basil is added after `pizza` returns, so it is not flattened and
 * lies over the cuts, unlike toppings passed in. Pieces set in a ring turn by about a full circle
 * divided by their number, 45 for eight leaves and 51 for seven mushrooms, so they face outwards
 * evenly. The browned base of a gyoza repeats the bottom curve of the dough and must change with
 * it.
 */
export const pizzaAndRolls = {
  pizza: pizza(
    '#d8442a',
    '#ffcf5c',
    each(
      [
        [72, 70],
        [118, 56],
        [150, 92],
        [104, 104],
        [60, 116],
        [138, 134],
        [92, 148],
      ],
      ([x, y]) =>
        round(x, y, 18, '#a52c20') +
        round(x, y - 2, 16.5, '#d4452f', 'ball') +
        round(x - 4, y + 2, 2.4, '#f29a7c'),
    ) + ring(8, 50, (x, y, i) => turned(i * 45, x, y, oval(x, y, 5, 3, '#4d9b41')), 0.4),
  ),
  margherita:
    pizza(
      '#e2472b',
      '#e9573a',
      each(
        [
          [70, 74, 24],
          [122, 62, 22],
          [146, 108, 23],
          [96, 112, 25],
          [60, 124, 18],
          [120, 148, 19],
        ],
        ([x, y, size]) => round(x, y, size, '#ffe9b4') + round(x, y, size * 0.72, '#fffaf0', 'lit'),
      ),
    ) +
    leaf(62, 92, 32, -20, '#3f8f36') +
    leaf(116, 92, 32, 20, '#4f9f42') +
    leaf(86, 118, 32, -50, '#3f8f36') +
    leaf(134, 122, 26, -10, '#4f9f42'),
  funghi: pizza(
    '#d9b676',
    '#f7dfa4',
    ring(7, 50, (x, y, i) =>
      turned(
        i * 51 + 20,
        x,
        y,
        shape(`M${x - 22} ${y}c0-28 44-28 44 0-5 4-12 2-15 2v17h-14v-17c-3 0-10 2-15-2z`, '#94683f', 'lit') +
          shape(`M${x - 16} ${y - 3}c1-17 31-17 32 0-4 3-9 1-11 1v14h-10v-14c-2 0-7 2-11-1z`, '#f6e6cb'),
      ),
    ) +
      ring(6, 20, (x, y, i) => turned(i * 60, x, y, line(`M${x - 7} ${y}c5-6 9-6 14 0`, '#4d8a3c', 5))) +
      ring(11, 70, (x, y) => round(x, y, 4, '#3b2416', 'ball'), 0.3),
  ),
  rolls:
    board() +
    roll(48, 74, core(48, 74)) +
    roll(104, 74, core(104, 74)) +
    roll(154, 74, core(154, 74)) +
    roll(76, 98, core(76, 98)) +
    roll(130, 98, core(130, 98)) +
    shape('M166 112c-2-12 20-14 20-2 2 10-18 14-20 2z', '#9ac653', 'lit') +
    line('M6 58L124 20M10 66L128 27', '#a4362c', 4.6) +
    line('M6 58L124 20M10 66L128 27', 'url(#lit)', 4.6),
  nigiri:
    board('#1d1f23', '#42464f') +
    nigiri(
      50,
      100,
      shape('M12 102c4-22 66-26 76-6 2 10-10 8-18 10-20 2-54 8-58-4z', '#ff8a57', 'lit') +
        line('M26 94l8 14M42 89l8 16M58 88l7 15M72 90l5 12', '#ffd2ba', 3),
    ) +
    nigiri(
      146,
      96,
      shape('M108 98c4-22 66-26 76-6 2 10-10 8-18 10-20 2-54 8-58-4z', '#b8323f', 'lit') +
        line('M124 92c14-8 34-10 48-4', '#dd6a70', 3),
    ) +
    nigiri(
      98,
      118,
      shape('M60 120c4-22 60-28 74-10l16-10-4 20c-8 4-14 0-20 2-20 2-62 8-66-2z', '#ffb59a', 'lit') +
        line('M74 112l6 10M88 107l6 12M102 105l6 13M116 106l5 11', '#ef6a45', 4),
    ),
  gyoza:
    plate +
    each(
      [
        [40, 112, -8],
        [76, 102, -4],
        [114, 100, 2],
        [60, 130, -6],
        [100, 128, 2],
      ],
      ([x, y, angle]) =>
        turned(
          angle,
          x,
          y,
          shape(`M${x - 26} ${y + 8}c-4-20 12-32 28-32s30 12 24 32c-14 8-38 8-52 0z`, '#f6e3bd', 'lit') +
            shape(`M${x - 26} ${y + 8}c0-8 8-12 26-12s26 4 26 12c-14 8-38 8-52 0z`, '#cb8133', 'lit') +
            line(
              `M${x - 17} ${y - 13}l4 7M${x - 8} ${y - 19}l3 8M${x + 3} ${y - 20}l0 8M${x + 13} ${y - 16}l-3 7`,
              '#c9a468',
              2.4,
            ),
        ),
    ) +
    oval(158, 116, 25, 13, '#2f3a44') +
    oval(158, 112, 25, 13, '#56646f', 'lit') +
    oval(158, 113, 19, 8.6, '#4a1f12', 'sunk') +
    each(
      [
        [84, 84],
        [104, 88],
        [52, 94],
      ],
      ([x, y]) => oval(x, y, 4.5, 3, '#6fb04a') + oval(x, y, 2, 1.3, '#e8f5c8'),
    ),
};
