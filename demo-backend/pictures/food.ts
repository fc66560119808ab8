/**
 * Small drawings of food and drinks, each in a box of 200 × 200 around its middle. Flat shapes with a light
 * from the upper left: they stay sharp at every size and look like one family on every brand's colours.
 */
const round = (x: number, y: number, r: number, fill: string, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${more}/>`;
const oval = (x: number, y: number, rx: number, ry: number, fill: string, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`;
const shape = (d: string, fill: string, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`;
const line = (d: string, stroke: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
const box = (x: number, y: number, w: number, h: number, r: number, fill: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}" ${more}/>`;
const ground = (rx = 70, y = 178) => oval(100, y, rx, 9, '#000', 'opacity=".16"');
const steam = line(
  'M82 34c-8-10 8-14 0-26M104 30c-8-10 8-14 0-26M126 34c-8-10 8-14 0-26',
  '#fff',
  5,
  'opacity=".55"',
);

/** Points on a ring, for seeds, berries and crumbs. */
const ring = (count: number, radius: number, draw: (x: number, y: number, i: number) => string, turn = 0) =>
  Array.from({ length: count }, (_, i) => {
    const angle = ((i + turn) / count) * Math.PI * 2;
    return draw(Math.round(100 + Math.cos(angle) * radius), Math.round(100 + Math.sin(angle) * radius), i);
  }).join('');

const plate =
  round(100, 104, 88, '#000', 'opacity=".14"') +
  round(100, 100, 88, '#fdfbf7') +
  round(100, 100, 70, '#f0ebe2');

const drawn = {
  latte:
    ground(76) +
    steam +
    line('M146 92c34-8 38 44-4 46', '#f6efe6', 13) +
    shape('M44 74h112l-9 76c-2 18-12 26-30 26H83c-18 0-28-8-30-26z', '#fffaf3') +
    shape('M134 74h22l-9 76c-2 18-12 26-30 26h-8c18-2 22-12 23-26z', '#e8dccb') +
    oval(100, 74, 56, 15, '#efe3d2') +
    oval(100, 75, 49, 11, '#a8683a') +
    shape('M100 84c-20-5-26-12-15-15 8-2 12 1 15 4 3-3 7-6 15-4 11 3 5 10-15 15z', '#fbeedb'),
  cappuccino:
    plate +
    round(100, 100, 60, '#fff') +
    round(100, 100, 52, '#9a5a30') +
    round(100, 100, 47, '#b97443') +
    shape('M100 140c-40-22-42-52-22-58 12-3 19 6 22 13 3-7 10-16 22-13 20 6 18 36-22 58z', '#fdf0dd') +
    line('M100 128c-22-14-25-30-14-34M100 128c22-14 25-30 14-34', '#c98a5b', 4) +
    line('M166 60l18-18', '#c9c4bb', 9),
  croissant:
    ground(80, 156) +
    shape(
      'M16 134c-4-54 38-88 84-88s88 34 84 88c-1 14-20 16-30 4-12-16-30-26-54-26s-42 10-54 26c-10 12-29 10-30-4z',
      '#d98a34',
    ) +
    shape('M16 134c-2-20 4-40 16-56 12 14 20 30 22 50l-8 10c-10 12-29 10-30-4z', '#b9691f') +
    shape('M184 134c2-20-4-40-16-56-12 14-20 30-22 50l8 10c10 12 29 10 30-4z', '#b9691f') +
    shape('M44 66c14-12 32-19 52-20 0 24-4 46-14 68-11 3-20 8-28 14-2-22-8-42-10-62z', '#eda94f') +
    shape('M156 66c-14-12-32-19-52-20 0 24 4 46 14 68 11 3 20 8 28 14 2-22 8-42 10-62z', '#e49a3f') +
    line('M58 66c10-7 20-10 32-12M116 54c10 2 18 4 28 11', '#ffd591', 6, 'opacity=".8"'),
  cake:
    ground(78) +
    shape('M22 98l124-48c20 6 32 22 32 44L22 106z', '#ffe9ef') +
    shape('M22 104l156-12v66c0 8-4 12-12 12H34c-8 0-12-4-12-12z', '#f7c97f') +
    shape('M22 122l156-8v16l-156 6z', '#fff6ea') +
    shape('M22 146l156-4v13l-156 3z', '#d9476a') +
    shape(
      'M22 98l124-48c20 6 32 22 32 44v10c-10 12-18-4-28 4s-18 12-28 2-20 12-32 4-20 10-32 2-26 8-36-4z',
      '#ffb3c4',
    ) +
    round(118, 56, 17, '#d92b4b') +
    round(112, 50, 5, '#fff', 'opacity=".6"') +
    line('M120 40c2-12 10-16 18-16', '#4f8f3a', 4),
  burger:
    ground(80) +
    shape('M24 84c2-40 38-58 76-58s74 18 76 58c0 6-3 9-9 9H33c-6 0-9-3-9-9z', '#e39a42') +
    shape('M38 70c8-22 30-33 56-34', 'none', 'stroke="#f8c67e" stroke-width="8" stroke-linecap="round"') +
    [
      [70, 52],
      [96, 42],
      [124, 50],
      [148, 66],
      [104, 64],
      [82, 72],
    ]
      .map(([x, y]) => oval(x, y, 5, 3, '#fff1d0'))
      .join('') +
    shape('M18 98c10-10 20-8 28 0s18 8 27 0 18-8 27 0 18 8 27 0 18-8 27 0 20 10 28 0v10H18z', '#7cc04b') +
    box(24, 104, 152, 13, 6, '#e8483b') +
    shape('M24 116h152l-24 18-18-12-30 16-26-16z', '#ffc83d') +
    box(22, 124, 156, 24, 12, '#6f3a21') +
    shape('M26 150h148v6c0 14-8 20-22 20H48c-14 0-22-6-22-20z', '#d98d38'),
  pizza:
    round(100, 106, 86, '#000', 'opacity=".16"') +
    round(100, 100, 86, '#d98f3e') +
    round(100, 100, 75, '#e5532d') +
    round(100, 100, 71, '#ffd05e') +
    ring(5, 45, (x, y) => round(x, y, 15, '#c8372a') + round(x - 4, y - 4, 4, '#ea7a61')) +
    ring(5, 42, (x, y) => shape(`M${x - 9} ${y}c4-12 16-12 18 0-6 8-14 8-18 0z`, '#4d9b41'), 0.5) +
    round(100, 100, 13, '#fff6df') +
    line('M100 14v172M26 57l148 86M26 143l148-86', '#c87a2c', 2.5, 'opacity=".65"'),
  salad:
    plate +
    round(100, 100, 62, '#8fcf5b') +
    ring(9, 48, (x, y, i) =>
      oval(x, y, 20, 13, i % 2 ? '#5fae3d' : '#a7db6c', `transform="rotate(${i * 40} ${x} ${y})"`),
    ) +
    ring(4, 32, (x, y) => round(x, y, 13, '#e8402f') + round(x, y, 8, '#ff7a5c')) +
    ring(4, 26, (x, y) => round(x, y, 10, '#fff') + round(x, y, 5, '#ffc23a'), 0.5) +
    ring(7, 50, (x, y) => round(x, y, 4, '#3a2a45'), 0.3),
  soup:
    plate +
    round(100, 100, 64, '#fff') +
    round(100, 100, 56, '#ef7d32') +
    round(100, 100, 48, '#f8994a') +
    line('M70 96c10-22 50-24 58 0 4 18-34 26-40 8-2-10 14-14 20-4', '#fff3dd', 7) +
    ring(6, 36, (x, y) => oval(x, y, 6, 3, '#3f8f3c', `transform="rotate(${x} ${x} ${y})"`)),
  lemonade:
    ground(50) +
    line('M112 70l18-58 20 4', '#ff6f61', 7) +
    shape('M50 44h100l-12 120c-1 9-6 13-15 13H77c-9 0-14-4-15-13z', '#fff', 'opacity=".45"') +
    shape('M54 74h92l-9 86c-1 9-5 12-13 12H76c-8 0-12-3-13-12z', '#ffc93c') +
    box(70, 84, 26, 26, 6, '#fff', 'opacity=".55" transform="rotate(-12 83 97)"') +
    box(102, 104, 26, 26, 6, '#fff', 'opacity=".5" transform="rotate(16 115 117)"') +
    round(60, 50, 26, '#f7a600') +
    round(60, 50, 21, '#fff2b8') +
    round(60, 50, 18, '#ffd84f') +
    line('M60 34v32M46 42l28 16M46 58l28-16', '#fff2b8', 3) +
    shape('M92 130c-14 0-22 8-22 18 12 2 22-6 22-18z', '#57a83f'),
  donut:
    round(100, 106, 80, '#000', 'opacity=".16"') +
    round(100, 100, 80, '#e0a45c') +
    shape(
      'M100 26c44 0 74 32 74 74 0 20-10 26-16 38s-26 10-36 22-30 2-44 4-18-14-32-24-20-22-20-40c0-42 30-74 74-74z',
      '#f178a5',
    ) +
    line('M46 82c6-20 20-32 40-36', '#ffb8d1', 8) +
    round(100, 100, 27, '#b9783a') +
    round(100, 103, 23, '#000', 'opacity=".28"') +
    ring(11, 54, (x, y, i) =>
      box(
        x - 7,
        y - 2.5,
        14,
        5,
        2.5,
        ['#fff', '#ffd84f', '#6fd0e8'][i % 3],
        `transform="rotate(${i * 67} ${x} ${y})"`,
      ),
    ),
  rolls:
    ground(88, 160) +
    box(10, 146, 180, 13, 6, '#9c6a3d') +
    [38, 100, 162]
      .map(
        (x, i) =>
          box(x - 28, 84, 56, 62, 14, '#1f2a33') +
          oval(x, 86, 28, 19, '#2c3a45') +
          oval(x, 86, 24, 15.5, '#fff') +
          oval(x - 6, 86, 9, 7, ['#ff7f50', '#ff9f43', '#ff7f50'][i]) +
          oval(x + 8, 86, 7, 6, '#8ccb5a'),
      )
      .join('') +
    line('M20 52L182 20M24 64L184 38', '#c98f52', 6),
  icecream:
    ground(34, 186) +
    shape('M62 96h76l-34 88c-2 4-6 4-8 0z', '#e2a04a') +
    line('M72 108l44 44M92 104l32 32M128 108l-44 44M108 104l-32 32', '#c17f2f', 4) +
    round(76, 72, 31, '#ff9dbb') +
    round(126, 72, 31, '#fff3d6') +
    round(100, 44, 33, '#8b5a3c') +
    line('M82 36c4-8 10-12 18-13', '#b98665', 6) +
    shape('M50 92c8 12 18 12 24 4 8 10 20 10 26 0 8 10 20 10 26 0 6 8 18 8 24-4z', '#ffd3df') +
    round(112, 14, 10, '#d92b4b'),
  breakfast:
    plate +
    shape('M44 96c-6-30 24-46 46-36 30-16 62 8 56 36 12 26-14 48-40 40-30 14-66-6-62-40z', '#fff') +
    round(92, 94, 20, '#ffb81f') +
    round(86, 88, 6, '#ffe08a') +
    line('M54 142c20 14 40-6 58 6s30 2 40-8', '#c9443a', 12) +
    line('M54 140c20 14 40-6 58 6s30 2 40-8', '#f2a08c', 4) +
    round(148, 70, 12, '#e8402f') +
    round(162, 88, 12, '#e8402f') +
    shape('M138 112c10-10 24-8 28 2-8 8-20 8-28-2z', '#5fae3d'),
  steak:
    plate +
    shape('M40 92c4-36 44-46 76-34 36 10 48 40 34 62-14 20-36 8-54 20-28 14-60-10-56-48z', '#5c2a1b') +
    shape('M48 90c4-30 38-38 66-28 30 8 40 34 28 52-12 16-32 6-48 16-24 12-50-8-46-40z', '#8d4229') +
    line('M62 84l40 44M82 70l44 48M106 66l32 34', '#47200f', 6) +
    line('M150 142c-14-2-22-12-24-24M150 142c0-12-4-20-10-26', '#5fae3d', 5) +
    round(54, 140, 9, '#e8402f') +
    round(70, 150, 9, '#e8402f'),
  wine:
    ground(44, 186) +
    box(95, 120, 10, 58, 4, '#fff', 'opacity=".75"') +
    oval(100, 180, 34, 6, '#fff', 'opacity=".8"') +
    shape('M58 18h84c8 56-4 106-42 106S50 74 58 18z', '#fff', 'opacity=".42"') +
    shape('M57 58h86c-1 36-12 60-43 60S58 94 57 58z', '#8e1738') +
    oval(100, 58, 43, 8, '#b32a4e') +
    line('M70 70c2 16 6 26 14 34', '#fff', 5, 'opacity=".4"'),
  bread:
    ground(80, 166) +
    shape('M20 118c-4-46 40-74 80-74s84 28 80 74c-1 28-24 44-80 44s-79-16-80-44z', '#c9772c') +
    shape('M28 108c2-36 40-54 72-54s70 18 72 54c-20 12-44 18-72 18s-52-6-72-18z', '#dd9344') +
    line('M62 66c10 14 12 28 10 44M98 58c8 16 10 34 6 54M134 64c6 16 6 30 0 46', '#fbe3b9', 9) +
    line('M40 92c6-12 14-20 26-26', '#f3b568', 5),
  smoothie:
    ground(46) +
    line('M108 60l14-50', '#7a4bd1', 8) +
    shape('M52 52h96l-10 112c-1 9-6 13-15 13H77c-9 0-14-4-15-13z', '#ff6b8b') +
    shape('M57 108c20-14 30 12 46 0s26 8 40-2l-5 58c-1 9-6 13-15 13H77c-9 0-14-4-15-13z', '#ffa63d') +
    oval(100, 52, 48, 11, '#ff93aa') +
    line('M66 70l6 76', '#fff', 6, 'opacity=".4"') +
    round(70, 42, 14, '#5a3fb0') +
    round(92, 36, 13, '#7a5bd0') +
    shape('M112 46c2-18 18-24 30-20 2 14-12 24-30 20z', '#49a84a') +
    round(66, 38, 4, '#fff', 'opacity=".5"'),
  gift:
    ground(70) +
    box(36, 84, 128, 90, 12, '#ffdf8a') +
    box(26, 64, 148, 34, 10, '#fff1c4') +
    box(86, 64, 28, 110, 2, '#e5484d') +
    shape('M100 64c-34 4-56-10-50-28 8-18 40-8 50 28zM100 64c34 4 56-10 50-28-8-18-40-8-50 28z', '#f2666b') +
    round(100, 62, 12, '#c92f36'),
  scooter:
    ground(86, 172) +
    round(48, 146, 24, '#27303a') +
    round(48, 146, 11, '#dfe5ea') +
    round(150, 146, 24, '#27303a') +
    round(150, 146, 11, '#dfe5ea') +
    shape(
      'M20 118c0-18 14-28 34-28h36c8 0 10 6 12 16h18l-4-54h18l16 62c8 6 12 12 12 20h-32c-4 10-8 14-18 14H70c0-22-32-26-50-30z',
      '#fff',
    ) +
    shape('M122 60l-2-14h30', 'none', 'stroke="#27303a" stroke-width="7" stroke-linecap="round"') +
    box(22, 48, 56, 42, 8, '#ffb020') +
    box(22, 60, 56, 6, 0, '#fff', 'opacity=".5"'),
} as const;

/** Stand-ins until each dish has its own drawing. */
export const foods = {
  ...drawn,
  raf: drawn.latte,
  espresso: drawn.cappuccino,
  matcha: drawn.cappuccino,
  tea: drawn.lemonade,
  cocoa: drawn.latte,
  syrniki: drawn.breakfast,
  porridge: drawn.soup,
  pancakes: drawn.breakfast,
  toast: drawn.breakfast,
  cinnamon: drawn.donut,
  baguette: drawn.bread,
  pie: drawn.cake,
  pretzel: drawn.croissant,
  borscht: drawn.soup,
  ramen: drawn.soup,
  caesar: drawn.salad,
  greek: drawn.salad,
  poke: drawn.salad,
  kebab: drawn.steak,
  salmon: drawn.steak,
  pasta: drawn.soup,
  pelmeni: drawn.soup,
  fries: drawn.burger,
  margherita: drawn.pizza,
  funghi: drawn.pizza,
  nigiri: drawn.rolls,
  gyoza: drawn.rolls,
  cheesecake: drawn.cake,
  eclair: drawn.croissant,
  macarons: drawn.donut,
  milkshake: drawn.smoothie,
  icedCoffee: drawn.lemonade,
  mors: drawn.smoothie,
  beans: drawn.cappuccino,
  cheese: drawn.cake,
  cookies: drawn.donut,
  jam: drawn.smoothie,
} as const;

export type Food = keyof typeof foods;

export function isFood(name: string): name is Food {
  return Object.hasOwn(foods, name);
}
