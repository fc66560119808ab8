import { icons as library } from '@iconify-json/ph';
import svg2ttf from 'svg2ttf';
import svgpath from 'svgpath';
import { compress } from 'wawoff2';
import { arrows, type Sign, signs } from './signs.ts';

const fontSize = 1024;
// The drawings keep 12 of their 256 units free at each edge. Without these, a sign is as large as its font size says.
const edge = 12;
const scale = fontSize / (256 - 2 * edge);

function toOutline({ drawing, transform = '', addition = '' }: Sign): string {
  const outline = /^<path fill="currentColor" d="([^"]+)"\/>$/.exec(library.icons[drawing]?.body ?? '')?.[1];
  if (!outline) throw new Error(`The drawing library has no "${drawing}" of one filled outline.`);
  const whole = `${svgpath(outline).transform(transform).toString()}${addition}`;
  // Fonts count upwards.
  return svgpath(whole)
    .translate(-edge, edge - 256)
    .scale(scale, -scale)
    .round(0)
    .toString();
}

async function buildFont(name: string, content: Readonly<Record<string, Sign>>): Promise<string> {
  const glyphs = Object.entries(content).map(
    ([glyph, sign]) => `<glyph glyph-name="${glyph}" unicode="&#${sign.code};" d="${toOutline(sign)}"/>`,
  );
  const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="${name}" horiz-adv-x="${fontSize}">
    <font-face font-family="${name}" units-per-em="${fontSize}" ascent="${fontSize}" descent="0"/>
    <missing-glyph/>${glyphs.join('')}</font></defs></svg>`;
  // Without a time of its making, the same signs give the same file.
  const { buffer } = svg2ttf(font, { ts: 0, description: name, url: ' ' });
  return Buffer.from(await compress(buffer)).toString('base64');
}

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

/** The fonts stand in the sheet itself: a cross that arrives later than its widget leaves people without a way out. */
export async function buildIconSheet(): Promise<string> {
  const face = async (name: string, content: Readonly<Record<string, Sign>>) =>
    `@font-face{font-family:${name};src:url(data:font/woff2;base64,${await buildFont(name, content)})}`;
  return `/* Made by "npm run widget-fonts" from scripts/widget-fonts/. */
${await face('tavik-icons', signs)}
${await face('tavik-icons-2', arrows)}
${selectors({ ...signs, ...arrows })}{position:absolute;top:50%;left:50%;display:inline-block;width:1em;height:1em;font:1em/1 tavik-icons;text-align:center;text-transform:none;transform:translate(-50%,-50%)}
${selectors(arrows)}{left:calc(50% - .2em);margin:0 .2em;font-family:tavik-icons-2}
${contents(signs)}
${contents(arrows)}
`;
}
