/*
 * Checks the colour arithmetic on its own first, then runs whole brands through it. Each brand in
 * the table goes through brandColorVariables once, and the resulting variables are measured pair
 * by pair with contrastRatio, so the tests ask for readable results and not for exact shades. The
 * last test pins exact values where a button keeps, borrows or gives up its colour.
 */
import {
  BrandColors,
  brandColorVariables,
  brandColorVariablesOn,
  contrastRatio,
  readableColorOn,
} from './contrast';

it('measures contrast as accessibility rules do', () => {
  expect(contrastRatio('#000', 'rgb(255, 255, 255)')).toBeCloseTo(21);
  expect(contrastRatio('#767676', '#ffffff')).toBeCloseTo(4.54, 2);
});

// On #ffd400 neither the wished white nor the built-in white reaches 4.5, so the dark ink colour
// is returned.
it('keeps a readable wish and replaces an unreadable one', () => {
  expect(readableColorOn('#6b1f2a', '#ffe9c7')).toBe('#ffe9c7');
  expect(readableColorOn('#ffd400', '#fff')).not.toBe('#ffffff');
  expect(contrastRatio('#ffd400', readableColorOn('#ffd400', '#fff'))).toBeGreaterThan(4.5);
});

// The greys matter most: on #777 white reaches only about 4.48 and the ink colour less, so pure
// black has to step in as text.
describe.each<[string, BrandColors]>([
  ['nothing set', {}],
  ['light page, strong accent', { pageBackgroundColor: '#fff', elementBackgroundColor: '#e4002b' }],
  ['light page, pale accent', { pageBackgroundColor: '#fbf6ee', elementBackgroundColor: '#ffd54a' }],
  ['dark page', { pageBackgroundColor: 'rgb(18,18,20)', elementBackgroundColor: '#c8f04a' }],
  ['black accent on a black page', { pageBackgroundColor: '#000', elementBackgroundColor: '#000' }],
  ['strongly coloured page', { pageBackgroundColor: '#2e7d32', elementBackgroundColor: '#ffffff' }],
  ['grey page between light and dark', { pageBackgroundColor: '#777', elementBackgroundColor: '#777' }],
  [
    'colours for single things',
    {
      nextButtonColor: '#ffd54a',
      catalogSliderTextColor: '#eee',
      catalogButtonPriceBackgroundColor: '#c8f04a',
    },
  ],
])('a brand with %s', (_name, brand) => {
  // White is wished for on every brand, so pale accents and headers have to override it.
  const colors = brandColorVariables({ ...brand, elementTextColor: '#fff', navTextColor: '#fff' });

  it('has readable texts everywhere', () => {
    const texts = ['text', 'text-muted', 'menu-sections', 'accent-text', 'danger', 'success', 'warning'];
    // A button without a colour of its own is "initial", which contrastRatio would count as black
    // on both sides: ratio 1, a false alarm.
    const pairs = [
      ...texts.flatMap((text) => ['page', 'surface'].map((behind) => [text, behind])),
      ['on-accent', 'accent'],
      ['on-header', 'header'],
      ['on-main-page', 'main-page'],
      ...['next-button', 'price-button']
        .filter((button) => colors[`--color-${button}`] !== 'initial')
        .map((button) => [`on-${button}`, button]),
    ];
    const tooWeak = pairs.filter(
      ([text, behind]) => contrastRatio(colors[`--color-${text}`], colors[`--color-${behind}`]) < 4.5,
    );
    expect(tooWeak).toEqual([]);
  });

  // A black accent on a black page gives way to the text colour, here white.
  it('has buttons that stand out from cards and page', () => {
    expect(colors['--color-accent']).not.toBe(colors['--color-surface']);
    expect(colors['--color-accent']).not.toBe(colors['--color-page']);
  });
});

it('gives buttons a colour of their own where the brand has one that can be seen', () => {
  const brand = { pageBackgroundColor: '#fff', navBackgroundColor: '#2f6f4f' };
  const next = (colors: BrandColors) => brandColorVariables({ ...brand, ...colors })['--color-next-button'];
  expect(next({ nextButtonColor: '#b4531f' })).toBe('#b4531f');
  expect(next({})).toBe('#2f6f4f');
  // A difference of 5 in each channel from the white page is below the 32 that looksLike asks for.
  // The unusable wish doesn't fall back to the header's colour either.
  expect(next({ nextButtonColor: '#fafafa' })).toBe('initial');
  const onBlock = brandColorVariablesOn('#222', { ...brand, catalogButtonPriceBackgroundColor: '#202020' });
  expect(onBlock).toMatchObject({
    '--color-surface': '#222222',
    '--color-text': '#ffffff',
    '--color-price-button': 'initial',
  });
});
