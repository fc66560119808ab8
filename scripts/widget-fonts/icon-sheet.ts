import { icons as library } from '@iconify-json/ph';
import svgpath from 'svgpath';
import { buildFontFace } from '../icon-font.ts';
import { arrows, type Sign, signs } from './signs.ts';

// The drawings keep 12 of their 256 units free at each edge. Without these, a sign is as large as its font size says.
const edge = 12;

function toOutline({ drawing, transform = '', addition = '' }: Sign): string {
  const outline = /^<path fill="currentColor" d="([^"]+)"\/>$/.exec(library.icons[drawing]?.body ?? '')?.[1];
  if (!outline) throw new Error(`The drawing library has no "${drawing}" of one filled outline.`);
  return svgpath(`${svgpath(outline).transform(transform).toString()}${addition}`)
    .translate(-edge, -edge)
    .scale(1 / (256 - 2 * edge))
    .toString();
}

const buildFont = (name: string, content: Readonly<Record<string, Sign>>) =>
  buildFontFace({
    name,
    outlines: new Map(Object.values(content).map((sign) => [sign.code, toOutline(sign)])),
    steps: 1024,
  });

const selectors = (content: object) =>
  Object.keys(content)
    .map((name) => `.d2lkz2v0-icon-${name}::before`)
    .join();

/** The empty text behind the slash keeps screen readers from reading "heart" or "beer" before a button's words. */
const contents = (content: Readonly<Record<string, Sign>>) =>
  Object.entries(content)
    .map(([name, { code }]) => {
      const text = `'\\${code.toString(16)}'`;
      return `.d2lkz2v0-icon-${name}::before{content:${text};content:${text}/''}`;
    })
    .join('\n');

export async function buildIconSheet(): Promise<string> {
  return `/* Made by "npm run widget-fonts" from scripts/widget-fonts/. */
${await buildFont('tavik-icons', signs)}
${await buildFont('tavik-icons-2', arrows)}
${selectors({ ...signs, ...arrows })}{position:absolute;top:50%;left:50%;display:inline-block;width:1em;height:1em;font:1em/1 tavik-icons;text-align:center;text-transform:none;transform:translate(-50%,-50%)}
${selectors(arrows)}{left:calc(50% - .2em);margin:0 .2em;font-family:tavik-icons-2}
${contents(signs)}
${contents(arrows)}
`;
}
