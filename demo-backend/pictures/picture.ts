import { paths } from '../paths.ts';
import { FOOT, type Food, foods, heightOf, isFood } from './food.ts';
import { flags } from './flags.ts';
import { shades } from './shapes.ts';

/** Words, colours and drawing of one picture. All of it stands in the picture's address, nothing is stored. */
export interface PictureSpec {
  width: number;
  height: number;
  food?: Food;
  /** Names of drawings that stand behind it, parted by commas. */
  beside?: string;
  /** Two colours, without "#". */
  from: string;
  to: string;
  /** Colour of the words, without "#". */
  ink?: string;
  title?: string;
  text?: string;
  /** So much of a banner's height disappears behind the buttons at its foot. */
  covered?: number;
}

const FONT = `font-family="Manrope, 'Segoe UI', Roboto, 'Helvetica Neue', Arial, sans-serif"`;

/** Characters that end an address inside a style text or a quoted attribute have to be escaped as well. */
const encode = (value: string | number) =>
  encodeURIComponent(value).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16)}`);

export function pictureAddress(kind: PictureKind, spec: PictureSpec): string {
  const query = Object.entries(spec).map(([name, value]) => `${name}=${encode(value as string | number)}`);
  return `${paths.pictures}${kind}.svg?${query.join('&')}`;
}

/** A yellow mark for a corner of a dish's picture. */
export const badgeAddress = (title: string): string =>
  pictureAddress('badge', {
    width: 32 + 17 * title.length,
    height: 48,
    from: 'ffc93c',
    to: 'ffc93c',
    ink: '181a20',
    title,
  });

export function flagAddress(country: keyof typeof flags): string {
  return `${paths.pictures}flag-${country}.svg`;
}

/** How wide a name is about, in heights of its bold letters: each phone draws it in another font. */
export function widthOfName(name: string): number {
  const widths = [...name].map((letter) => {
    if (/[ .,!'iIjlftr]/.test(letter)) return 0.35;
    if (/[mwMWЖМФШЩЮжмфшщю]/.test(letter)) return 0.86;
    return /\p{Lu}/u.test(letter) ? 0.7 : 0.59;
  });
  return widths.reduce((sum, width) => sum + width, 0);
}

const escapeXml = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

function wrap(text: string, signsPerLine: number): string[] {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const last = lines.at(-1);
    if (last !== undefined && last.length + word.length < signsPerLine)
      lines[lines.length - 1] = `${last} ${word}`;
    else lines.push(word);
  }
  return lines;
}

function words(
  text: string,
  x: number,
  y: number,
  size: number,
  width: number,
  ink: string,
  more = '',
): string {
  return wrap(text, Math.floor(width / (size * 0.56)))
    .map(
      (part, i) =>
        `<text x="${x}" y="${y + i * size * 1.12}" font-size="${size}" fill="#${ink}" ${FONT} ${more}>${escapeXml(part)}</text>`,
    )
    .join('');
}

function drawing(food: Food | undefined, x: number, y: number, size: number): string {
  if (!food) return '';
  return `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 200})">${foods[food]}</g>`;
}

/** As large as fits into the box, on the middle of whose lower edge it stands. */
function standing(food: Food, x: number, foot: number, width: number, height: number): string {
  const size = Math.min(width, (height * 200) / heightOf(food));
  return drawing(food, x, foot - ((FOOT - 100) / 200) * size, size);
}

function background({ width, height, from, to }: PictureSpec): string {
  return (
    `<defs><linearGradient id="b" x1="0" y1="0" x2="1" y2="1"><stop stop-color="#${from}"/><stop offset="1" stop-color="#${to}"/></linearGradient></defs>` +
    `<rect width="${width}" height="${height}" fill="url(#b)"/>`
  );
}

const brightness = (color: string) => {
  const full = color.length === 3 ? [...color].map((digit) => digit + digit).join('') : color;
  const [red, green, blue] = [0, 2, 4].map((at) => parseInt(full.slice(at, at + 2), 16));
  return 0.299 * red + 0.587 * green + 0.114 * blue;
};

/** The same two colours with the darker one under the words, which are white. */
function darkUnderWords(spec: PictureSpec): string {
  const [dark, light] = [spec.from, spec.to].sort((a, b) => brightness(a) - brightness(b));
  return (
    `<defs><linearGradient id="b" x1="0" y1=".3" x2="1" y2=".7"><stop offset=".3" stop-color="#${dark}"/><stop offset="1" stop-color="#${light}"/></linearGradient></defs>` +
    `<rect width="${spec.width}" height="${spec.height}" fill="url(#b)"/>`
  );
}

const kinds = {
  /** Headline on the left, drawing on the right. */
  banner(spec: PictureSpec): string {
    const { width: w, height, food, ink = 'ffffff', title = '', text = '', covered = 0 } = spec;
    const h = height - covered;
    const size = Math.min(h * 0.76, w * 0.42);
    // On a flat picture the words take more of the height, or nobody could read them.
    const titleSize = Math.round(Math.min(Math.max(h * 0.15, Math.min(h * 0.24, w * 0.062)), w * 0.082));
    const textSize = Math.max(titleSize * 0.5, w * 0.036);
    const lines = wrap(title, Math.floor((w * 0.54) / (titleSize * 0.56))).length;
    const below = text ? textSize * 1.9 : 0;
    const top = h / 2 - (lines * titleSize * 1.12 + below) / 2 + titleSize * 0.86;
    return (
      darkUnderWords(spec) +
      `<circle cx="${w * 0.79}" cy="${h * 0.5}" r="${size * 0.66}" fill="#fff" opacity=".12"/>` +
      `<circle cx="${w * 0.98}" cy="${h * 0.04}" r="${h * 0.26}" fill="#fff" opacity=".1"/>` +
      `<circle cx="${w * 0.03}" cy="${height}" r="${h * 0.22}" fill="#000" opacity=".06"/>` +
      drawing(food, w * 0.79, h * 0.5, size) +
      words(title, w * 0.06, top, titleSize, w * 0.54, ink, 'font-weight="800"') +
      words(text, w * 0.06, top + lines * titleSize * 1.12, textSize, w * 0.54, ink, 'opacity=".85"')
    );
  },
  /**
   * A dish or drink as on a product card, alone or with others behind it. Lists show it in a box half as high as
   * wide: nothing of it stands outside the middle half of a square.
   */
  dish(spec: PictureSpec): string {
    const { width: w, height: h, food, beside = '' } = spec;
    const others = beside.split(',').filter(isFood).slice(0, 2);
    const room = Math.min(h * 0.72, w * 0.44);
    const foot = h / 2 + room / 2;
    // Of two, one stands on each side; of three, the first one in the middle.
    const [middle, ...sides] = others.length === 1 ? [0.4, 0.68] : [0.5, 0.75, 0.25];
    const isDark = brightness(spec.from) < 128;
    return (
      background(spec) +
      `<circle cx="${w / 2}" cy="${h / 2}" r="${Math.min(w, h) * 0.56}" fill="url(#glow)" opacity="${isDark ? 0.4 : 1}"/>` +
      others
        .map((other, i) => standing(other, w * sides[i], foot - room * 0.16, room * 0.84, room * 0.84))
        .join('') +
      (food ? standing(food, w * middle, foot, w * 0.72, others.length ? room * 0.72 : room) : '')
    );
  },
  /** A card to cook by: the dish, its name, and one line for each step. */
  recipe(spec: PictureSpec): string {
    const { width: w, height: h, food, title = '', text = '' } = spec;
    const ink = '181a20';
    const side = w * 0.07;
    return (
      `<rect width="${w}" height="${h}" fill="#fff"/>` +
      `<svg width="${w}" height="${h * 0.44}">${background(spec)}</svg>` +
      `<circle cx="${w / 2}" cy="${h * 0.22}" r="${h * 0.24}" fill="#fff" opacity=".18"/>` +
      drawing(food, w / 2, h * 0.22, h * 0.38) +
      words(title, side, h * 0.56, w * 0.055, w - 2 * side, ink, 'font-weight="800"') +
      text
        .split('\n')
        .map((step, i) => {
          const y = h * (0.67 + i * 0.1);
          return (
            `<circle cx="${side + w * 0.025}" cy="${y - w * 0.013}" r="${w * 0.025}" fill="#${spec.to}"/>` +
            `<text x="${side + w * 0.025}" y="${y}" text-anchor="middle" font-size="${w * 0.034}" font-weight="700" fill="#fff" ${FONT}>${i + 1}</text>` +
            words(step, side + w * 0.08, y, w * 0.038, w, ink)
          );
        })
        .join('')
    );
  },
  badge({ width: w, height: h, from, ink = '222222', title = '' }: PictureSpec): string {
    return (
      `<rect width="${w}" height="${h}" rx="${h / 2}" fill="#${from}"/>` +
      `<text x="${w / 2}" y="${h * 0.69}" text-anchor="middle" font-size="${h * 0.54}" font-weight="700" fill="#${ink}" ${FONT}>${escapeXml(title)}</text>`
    );
  },
  /** Drawing above its word: buttons that stand in a row. */
  tile(spec: PictureSpec): string {
    const { width: w, height: h, food, ink = 'ffffff', title = '' } = spec;
    return (
      background(spec) +
      drawing(food, w / 2, h * 0.42, Math.min(w, h) * 0.6) +
      words(
        title,
        w / 2,
        h * 0.88,
        Math.min(h * 0.12, w * 0.13),
        w,
        ink,
        'font-weight="700" text-anchor="middle"',
      )
    );
  },
  /** The brand's sign and name on a transparent ground; the sign alone where no name fits. */
  logo(spec: PictureSpec): string {
    const { width: w, height: h, food, from, to, ink = '222222', title = '' } = spec;
    const alone = w < h * 2;
    const sign = Math.min(w, h) * 0.96;
    const middle = alone ? w / 2 : h / 2;
    // On a flat one the name needs more of the height.
    const share = w > h * 4 ? 0.66 : 0.44;
    const letters = widthOfName(title);
    const size = Math.min(h * share, (w - sign * 1.22) / letters);
    return (
      `<defs><linearGradient id="b" x1="0" y1="0" x2="1" y2="1"><stop stop-color="#${from}"/><stop offset="1" stop-color="#${to}"/></linearGradient></defs>` +
      `<circle cx="${middle}" cy="${h / 2}" r="${sign / 2}" fill="url(#b)"/>` +
      drawing(food, middle, h / 2, sign * 0.66) +
      (alone
        ? ''
        : `<text x="${sign * 1.2}" y="${h / 2 + size * 0.35}" font-size="${size}" font-weight="800" textLength="${letters * size}" lengthAdjust="spacingAndGlyphs" fill="#${ink}" ${FONT}>${escapeXml(title)}</text>`)
    );
  },
  /** Behind a loyalty card's numbers: calm, and no lighter or darker than the colours it is given. */
  card(spec: PictureSpec): string {
    const { width: w, height: h, food } = spec;
    const size = Math.max(h * 1.15, w * 0.34);
    return (
      background(spec) +
      `<circle cx="${w * 0.86}" cy="${h * 0.3}" r="${size * 0.62}" fill="#fff" opacity=".07"/>` +
      `<circle cx="${w * 0.99}" cy="${h * 0.95}" r="${size * 0.5}" fill="#000" opacity=".05"/>` +
      `<g opacity=".16">${drawing(food, w * 0.86, h * 0.52, size)}</g>`
    );
  },
  /** A button with a QR sign, for cards that have theirs drawn. */
  code(spec: PictureSpec): string {
    const { width: w, height: h, from, ink = 'ffffff', title = '' } = spec;
    const cell = h * 0.07;
    const size = Math.min(h * 0.32, (w - h * 1.5) / (title.length * 0.56));
    const start = (w - title.length * size * 0.54 - cell * 9) / 2;
    const corner = (x: number, y: number) =>
      `<path d="M${x} ${y}h${cell * 3}v${cell * 3}h-${cell * 3}z" fill="none" stroke="#${ink}" stroke-width="${cell}"/>`;
    const [left, top] = [start + cell / 2, h / 2 - cell * 4];
    return (
      `<rect x="2" y="2" width="${w - 4}" height="${h - 4}" rx="${h / 2}" fill="#${from}"/>` +
      corner(left, top) +
      corner(left + cell * 5, top) +
      corner(left, top + cell * 5) +
      `<path d="M${left + cell * 4.5} ${top + cell * 5}h${cell * 1.5}m${cell} 0h${cell}m-${cell * 3.5} ${cell * 2}h${cell}m${cell} ${cell}h${cell * 1.5}" stroke="#${ink}" stroke-width="${cell}"/>` +
      `<text x="${left + cell * 11}" y="${h / 2 + size * 0.35}" font-size="${size}" font-weight="700" fill="#${ink}" ${FONT}>${escapeXml(title)}</text>`
    );
  },
  /** What stands on the table, at the foot of a transparent picture. */
  table({ width: w, height: h, food }: PictureSpec): string {
    return drawing(food, w * 0.6, h * 0.74, Math.min(w, h) * 0.46);
  },
  /** Points of light that go on wherever the picture is repeated. */
  sparks({ width: w, height: h }: PictureSpec): string {
    return Array.from({ length: 14 }, (_, i) => {
      const [x, y] = [(i * 0.382) % 1, (i * 0.271 + 0.1) % 1];
      return `<circle cx="${w * (0.02 + x * 0.96)}" cy="${h * (0.03 + y * 0.94)}" r="${1 + (i % 3)}" fill="#fff" opacity="${0.25 + (i % 4) * 0.15}"/>`;
    }).join('');
  },
  /** Quiet rows of the brand's sign. */
  pattern(spec: PictureSpec): string {
    const { width: w, height: h, food } = spec;
    const step = Math.min(w / 3, h);
    const marks: string[] = [];
    for (let row = 0; row * step < h; row++)
      for (let column = 0; column * step < w + step; column++)
        marks.push(drawing(food, (column + (row % 2 ? 0 : 0.5)) * step, (row + 0.5) * step, step * 0.6));
    return `${darkUnderWords(spec)}<g opacity=".3">${marks.join('')}</g>`;
  },
};

export type PictureKind = keyof typeof kinds;

const color = (value: string | null, fallback: string) =>
  value && /^([0-9a-f]{3}|[0-9a-f]{6})$/i.test(value) ? value : fallback;

const side = (value: string | null, fallback: number) =>
  Math.min(4000, Math.max(1, Number(value) || fallback));

export interface Picture {
  width: number;
  height: number;
  content: string;
}

/** Draws the picture of an address made by `pictureAddress`; null when there is none. */
export function drawPicture(address: URL): Picture | null {
  const name = address.pathname.slice(paths.pictures.length).replace(/\.svg$/, '');
  const flag = name.startsWith('flag-') ? name.slice(5) : '';
  if (Object.hasOwn(flags, flag))
    return { width: 60, height: 40, content: flags[flag as keyof typeof flags] };
  if (!Object.hasOwn(kinds, name)) return null;
  const { searchParams: given } = address;
  const food = given.get('food') ?? '';
  const spec: PictureSpec = {
    width: side(given.get('width'), 600),
    height: side(given.get('height'), 400),
    from: color(given.get('from'), '8a5a3c'),
    to: color(given.get('to'), '5b3a26'),
    ink: color(given.get('ink'), 'ffffff'),
    title: (given.get('title') ?? '').slice(0, 120),
    text: (given.get('text') ?? '').slice(0, 200),
    covered: Number(given.get('covered')) || 0,
    ...(isFood(food) ? { food } : {}),
    beside: given.get('beside') ?? '',
  };
  const content = kinds[name as PictureKind](spec);
  return { width: spec.width, height: spec.height, content: spec.food ? shades + content : content };
}
