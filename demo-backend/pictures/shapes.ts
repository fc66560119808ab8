/**
 * Shapes for small drawings of food, each in a box of 200 × 200. Light falls from the upper left: a shape that is
 * given a shade is laid down once in its own colour and once in that shade, which makes it round.
 */
const stops = (...list: [at: number, color: string, opacity: number][]) =>
  list
    .map(([at, color, opacity]) => `<stop offset="${at}" stop-color="${color}" stop-opacity="${opacity}"/>`)
    .join('');

const shadeList = {
  /** Bodies seen from the side. */
  lit: `<linearGradient id="lit" x1=".1" y1="0" x2=".75" y2="1">${stops([0, '#fff', 0.42], [0.42, '#fff', 0], [0.5, '#4a1800', 0], [1, '#4a1800', 0.34])}</linearGradient>`,
  /** Balls, drops and everything else that is round on all sides. */
  ball: `<radialGradient id="ball" cx=".34" cy=".28" r=".82">${stops([0, '#fff', 0.6], [0.34, '#fff', 0.08], [0.58, '#4a1800', 0], [1, '#4a1800', 0.42])}</radialGradient>`,
  /** Glasses and cups: a light stripe on the left, dark edges. */
  tube: `<linearGradient id="tube">${stops([0, '#2a1206', 0.2], [0.14, '#fff', 0.1], [0.27, '#fff', 0.5], [0.4, '#fff', 0.06], [0.66, '#2a1206', 0], [1, '#2a1206', 0.34])}</linearGradient>`,
  /** Things that lie in a bowl or on a plate: the rim throws its shadow on them. */
  sunk: `<radialGradient id="sunk" cx=".5" cy=".6" r=".56">${stops([0, '#fff', 0.2], [0.55, '#fff', 0], [0.75, '#2a1206', 0], [1, '#2a1206', 0.34])}</radialGradient>`,
  /** Light on the wall behind. */
  glow: `<radialGradient id="glow">${stops([0, '#fff', 0.42], [0.7, '#fff', 0.16], [1, '#fff', 0])}</radialGradient>`,
  /** What stands on the table darkens it. */
  shadow: `<radialGradient id="shadow">${stops([0, '#1c0d04', 0.42], [0.55, '#1c0d04', 0.26], [1, '#1c0d04', 0])}</radialGradient>`,
};

/** Everything that `url(#...)` in the drawings points to. */
export const shades = `<defs>${Object.values(shadeList).join('')}</defs>`;

type Shade = keyof typeof shadeList;

const fill = (draw: (color: string) => string, color: string, shade?: Shade) =>
  draw(color) + (shade ? draw(`url(#${shade})`) : '');

export const shape = (d: string, color: string, shade?: Shade, more = '') =>
  fill((paint) => `<path d="${d}" fill="${paint}" ${more}/>`, color, shade);

export const oval = (x: number, y: number, rx: number, ry: number, color: string, shade?: Shade, more = '') =>
  fill(
    (paint) => `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${paint}" ${more}/>`,
    color,
    shade,
  );

export const round = (x: number, y: number, r: number, color: string, shade?: Shade) =>
  oval(x, y, r, r, color, shade);

export const box = (
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  color: string,
  shade?: Shade,
  more = '',
) =>
  fill(
    (paint) =>
      `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${paint}" ${more}/>`,
    color,
    shade,
  );

export const line = (d: string, color: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;

export const turned = (angle: number, x: number, y: number, content: string) =>
  `<g transform="rotate(${angle} ${x} ${y})">${content}</g>`;

export const moved = (x: number, y: number, content: string, scale = 1) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${content}</g>`;

/** What is drawn from above around the middle of the box, as somebody at the table sees it at height `y`. */
export const lying = (y: number, content: string, tilt = 0.5) =>
  `<g transform="translate(0 ${y - 100 * tilt}) scale(1 ${tilt})">${content}</g>`;

export const each = <T>(list: readonly T[], draw: (entry: T, i: number) => string) => list.map(draw).join('');

/** Points on a circle around the middle of the box. */
export const ring = (
  count: number,
  radius: number,
  draw: (x: number, y: number, i: number) => string,
  turn = 0,
) =>
  Array.from({ length: count }, (_, i) => {
    const angle = ((i + turn) / count) * Math.PI * 2;
    return draw(Math.round(100 + Math.cos(angle) * radius), Math.round(100 + Math.sin(angle) * radius), i);
  }).join('');

export const ground = (rx = 84, y = 166, x = 100) => oval(x, y, rx, rx * 0.15, 'url(#shadow)');

/** Steam, so thin that it never covers anything. */
export const steam = line(
  'M84 40c-7-8 7-13 0-23M103 35c-7-8 7-13 0-23M122 40c-7-8 7-13 0-23',
  '#fff',
  4.5,
  'opacity=".5"',
);

export const leaf = (x: number, y: number, size: number, angle = 0, color = '#4f9a3c') =>
  `<g transform="translate(${x} ${y}) rotate(${angle}) scale(${size / 20})">${shape('M0 0c3-9 13-11 20-6-3 8-12 11-20 6z', color, 'lit')}${line('M1 0c6-1 11-3 17-6', '#dff2b8', 0.9, 'opacity=".7"')}</g>`;

/** A round slice or cake lying flat: its edge, then its upper side. */
export const disc = (x: number, y: number, rx: number, height: number, edge: string, top: string) => {
  const ry = rx * 0.42;
  return (
    shape(`M${x - rx} ${y}v${height}a${rx} ${ry} 0 0 0 ${2 * rx} 0v${-height}z`, edge, 'tube') +
    oval(x, y, rx, ry, top, 'lit')
  );
};

export const plate =
  ground(100, 152) +
  oval(100, 121, 95, 43, '#cbbfae') +
  oval(100, 116, 95, 43, '#fffdf9', 'lit') +
  oval(100, 116, 72, 30, '#e6ddd0') +
  oval(100, 118, 70, 28, '#faf6ef');

export const board = (edge = '#8a5a33', top = '#b97f4a') =>
  ground(100, 152) + box(4, 84, 192, 68, 22, edge) + box(4, 74, 192, 68, 22, top, 'lit');

/** A bowl with a soup; `inside` is drawn from above, within 66 around the middle of the box. */
export const bowl = (color: string, soup: string, inside = '') =>
  ground(76, 164) +
  shape('M18 84c2 48 32 76 54 78h56c22-2 52-30 54-78z', color, 'tube') +
  oval(100, 84, 82, 33, color, 'lit') +
  oval(100, 87, 72, 26, soup, 'sunk') +
  lying(87, inside, 0.36);
