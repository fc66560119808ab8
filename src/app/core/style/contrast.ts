/** The few colours of a brand that decide how all the others look. */
export interface BrandColors {
  readonly pageBackgroundColor?: string | null;
  readonly mainPageBackgroundColor?: string | null;
  readonly navBackgroundColor?: string | null;
  readonly navTextColor?: string | null;
  readonly elementBackgroundColor?: string | null;
  readonly elementTextColor?: string | null;
  /** What a few brands colour on its own: the buttons that lead on through the login, and things of the menu. */
  readonly nextButtonColor?: string | null;
  readonly catalogSliderTextColor?: string | null;
  readonly catalogButtonPriceBackgroundColor?: string | null;
}

type Rgb = readonly [number, number, number];

const WHITE: Rgb = [255, 255, 255];
const BLACK: Rgb = [0, 0, 0];
/** Colour of text on light pages: softer than black, and still more than enough. */
const INK: Rgb = [24, 26, 32];
const DEFAULT_PAGE: Rgb = [244, 244, 247];
const DEFAULT_ACCENT: Rgb = [34, 34, 34];
const STATUS_COLORS = {
  '--color-danger': [214, 40, 57],
  '--color-success': [22, 135, 77],
  '--color-warning': [176, 98, 0],
} as const satisfies Record<string, Rgb>;

const FILL = 0.06;

/** The least contrast at which people with weak eyes, or in bright sun, still read small text. */
const READABLE = 4.5;

export function contrastRatio(first: string, second: string): number {
  return ratio(parseColor(first) ?? BLACK, parseColor(second) ?? BLACK);
}

/** The wished text colour when it can be read on the background, else white, dark or black: the first that can. */
export function readableColorOn(background: string, wished?: string | null): string {
  return toText(readableOn(parseColor(background) ?? WHITE, parseColor(wished)));
}

/**
 * Works out every colour of the app from a brand's own. Brands choose any page and any accent, dark ones
 * too; whatever they choose, texts stay readable and buttons stand out from what is behind them.
 */
export function brandColorVariables(brand: BrandColors): Record<string, string> {
  const page = parseColor(brand.pageBackgroundColor) ?? DEFAULT_PAGE;
  const mainPage = parseColor(brand.mainPageBackgroundColor) ?? page;
  const header = parseColor(brand.navBackgroundColor) ?? page;
  const text = readableOn(page);
  const surface = surfaceOn(page, text);
  // Fields, chips and quiet buttons are filled with a touch of the text colour, on whatever they stand.
  const behindText = [page, surface].flatMap((color) => [color, mix(color, text, FILL)]);

  const brandAccent = parseColor(brand.elementBackgroundColor) ?? DEFAULT_ACCENT;
  const standsOut = (color: Rgb) => !looksLike(color, surface) && !looksLike(color, page);
  const accent = standsOut(brandAccent) ? brandAccent : text;
  const sliderText = parseColor(brand.catalogSliderTextColor);
  /** A button in a colour of its own. Without one, or with one that doesn't stand out, it looks as all others do. */
  const button = (name: string, wished?: string | null) => {
    const color = parseColor(wished);
    const isOwn = color && standsOut(color);
    return {
      [`--color-${name}`]: isOwn ? toText(color) : 'initial',
      [`--color-on-${name}`]: isOwn
        ? toText(readableOn(color, parseColor(brand.elementTextColor)))
        : 'initial',
    };
  };

  const statusColors = Object.entries(STATUS_COLORS).map(
    ([name, color]) => [name, toText(readableShade(color, text, behindText))] as const,
  );
  return {
    'color-scheme': text === WHITE ? 'dark' : 'light',
    '--color-page': toText(page),
    '--color-main-page': toText(mainPage),
    '--color-on-main-page': toText(readableOn(mainPage)),
    '--color-header': toText(header),
    '--color-on-header': toText(readableOn(header, parseColor(brand.navTextColor))),
    '--color-surface': toText(surface),
    '--color-fill': `rgb(${text.join(' ')} / ${FILL * 100}%)`,
    '--color-line': `rgb(${text.join(' ')} / 13%)`,
    '--color-text': toText(text),
    '--color-text-muted': toText(readableShade(mix(text, surface, 0.4), text, behindText)),
    '--color-accent': toText(accent),
    '--color-on-accent': toText(readableOn(accent, parseColor(brand.elementTextColor))),
    '--color-accent-text': toText(readableShade(accent, text, behindText)),
    ...Object.fromEntries(statusColors),
    ...button('next-button', brand.nextButtonColor || brand.navBackgroundColor),
    ...button('price-button', brand.catalogButtonPriceBackgroundColor),
    '--color-menu-sections': toText(sliderText ? readableShade(sliderText, text, behindText) : text),
    // The toolkit mixes its own transparent shades and can only do so from bare numbers.
    '--color-page-rgb': page.join(', '),
    '--color-surface-rgb': surface.join(', '),
    '--color-text-rgb': text.join(', '),
    '--color-accent-rgb': accent.join(', '),
  };
}

/** The same for things that lie on a ground of their own. */
export function brandColorVariablesOn(ground: string, brand: BrandColors): Record<string, string> {
  const colors = brandColorVariables({ ...brand, pageBackgroundColor: ground });
  return {
    ...colors,
    '--color-surface': colors['--color-page'],
    '--color-surface-rgb': colors['--color-page-rgb'],
  };
}

function readableOn(background: Rgb, wished?: Rgb): Rgb {
  const candidates = wished ? [wished, WHITE, INK] : [WHITE, INK];
  return candidates.find((color) => ratio(color, background) >= READABLE) ?? BLACK;
}

/** What cards and sheets are made of: white on light pages, a step lighter than a dark page. */
function surfaceOn(page: Rgb, text: Rgb): Rgb {
  if (text !== WHITE) return WHITE;
  const lighter = mix(page, WHITE, 0.08);
  // A strongly coloured page is too light already for yet lighter cards with white text.
  return ratio(text, lighter) >= 2 * READABLE ? lighter : mix(page, BLACK, 0.4);
}

/** Keeps the hue and moves it towards the text colour until it can be read on all the backgrounds. */
function readableShade(color: Rgb, text: Rgb, backgrounds: readonly Rgb[]): Rgb {
  for (let share = 0; share < 1; share += 0.05) {
    const shade = mix(color, text, share);
    if (backgrounds.every((background) => ratio(shade, background) >= READABLE)) return shade;
  }
  return text;
}

function looksLike(first: Rgb, second: Rgb): boolean {
  return first.every((channel, index) => Math.abs(channel - second[index]) < 32);
}

function mix(first: Rgb, second: Rgb, share: number): Rgb {
  const [red, green, blue] = first.map((channel, index) =>
    Math.round(channel + (second[index] - channel) * share),
  );
  return [red, green, blue];
}

function ratio(first: Rgb, second: Rgb): number {
  const [darker, lighter] = [luminance(first), luminance(second)].sort((a, b) => a - b);
  return (lighter + 0.05) / (darker + 0.05);
}

function luminance(color: Rgb): number {
  const [red, green, blue] = color
    .map((channel) => channel / 255)
    .map((share) => (share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4));
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** Reads the forms in which brands come: "#" with hexadecimal digits, or rgb with three numbers. */
function parseColor(text?: string | null): Rgb | undefined {
  const digits = /^#([0-9a-f]{3,4}|[0-9a-f]{6}|[0-9a-f]{8})$/i.exec(text?.trim() ?? '')?.[1];
  const channels = digits
    ? digits.length < 6
      ? [...digits.slice(0, 3)].map((digit) => parseInt(digit + digit, 16))
      : [0, 2, 4].map((start) => parseInt(digits.slice(start, start + 2), 16))
    : /^rgba?\(\s*(\d+)[\s,]+(\d+)[\s,]+(\d+)/i
        .exec(text?.trim() ?? '')
        ?.slice(1)
        .map(Number);
  return channels && [channels[0], channels[1], channels[2]];
}

function toText(color: Rgb): string {
  return `#${color.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}
