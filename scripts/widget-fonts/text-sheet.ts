import { readFileSync } from 'node:fs';
import { join } from 'node:path';

interface Face {
  family: string;
  weight: number;
  isItalic: boolean;
  /** Beginning and end of the file names: between them stands the script. */
  files: [start: string, end: string];
  /** In percent of the normal width. */
  width?: number;
}

const roboto = { Black: 900, Bold: 700, Medium: 500, '': 400, Light: 300, Thin: 100 };
const lightAndRegular = { Light: 300, '': 400 };
const mediumAndHeavier = { Medium: 500, 'Semi-bold': 600, Bold: 700, 'Extra-bold': 800 };
const openSans = { ...lightAndRegular, ...mediumAndHeavier };

function listFaces(name: string, font: string, weights: Record<string, number>, width?: number): Face[] {
  const axis = width ? 'wdth' : 'wght';
  return Object.entries(weights).flatMap(([face, weight]) =>
    [false, true].map((isItalic) => {
      // Widgets were drawn with an upright light face under these two names, and their texts fit that.
      const isUpright = !isItalic || (width && !face);
      return {
        family: [name, face, isItalic && 'italic'].filter(Boolean).join(' '),
        weight: isItalic && isUpright ? 300 : weight,
        isItalic: !isUpright,
        files: [`@fontsource-variable/${font}/files/${font}`, `${axis}-${isUpright ? 'normal' : 'italic'}`],
        width,
      };
    }),
  );
}

const faces: Face[] = [
  ...listFaces('Roboto', 'roboto', roboto),
  ...listFaces('Open Sans', 'open-sans', openSans),
  ...listFaces('Open Sans Condensed', 'open-sans', openSans, 75),
  ...listFaces('Open Sans Semi-condensed', 'open-sans', lightAndRegular, 87.5),
  // Stored widgets spell these so.
  ...listFaces('Open Sans Semi-cndensed', 'open-sans', mediumAndHeavier, 87.5),
  {
    family: 'Lobster',
    weight: 400,
    isItalic: false,
    files: ['@fontsource/lobster/files/lobster', '400-normal'],
  },
];

const ranges = JSON.parse(
  readFileSync(
    join(import.meta.dirname, '../../node_modules/@fontsource-variable/open-sans/unicode.json'),
    'utf8',
  ),
) as Record<string, string>;

const scripts = ['cyrillic-ext', 'cyrillic', 'latin'];

/** Browsers load only the scripts that a text has, and of a variable font one file for all its weights. */
export function buildTextSheet(): string {
  // WebKit takes no italic face for an upright text, which is what a family of one italic face gets asked for. With
  // upright in the range it does, and a text that is italic as well isn't slanted twice.
  const slant = 'font-style:oblique 0deg 20deg';
  const rules = faces.flatMap(({ family, weight, isItalic, files: [start, end], width }) =>
    scripts.map((script) =>
      [
        `@font-face{font-family:'${family}'`,
        `font-weight:${weight}`,
        ...(isItalic ? [slant] : []),
        ...(width ? [`font-stretch:${width}%`] : []),
        'font-display:swap',
        `src:url(${start}-${script}-${end}.woff2)`,
        `unicode-range:${ranges[script]}}`,
      ].join(';'),
    ),
  );
  return `/* Made by "npm run widget-fonts" from scripts/widget-fonts/. */\n${rules.join('\n')}\n`;
}
