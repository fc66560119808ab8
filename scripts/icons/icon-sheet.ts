import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { iconClasses } from '../../src/app/state/menus/icon-classes.ts';
import { buildFontFace } from '../icon-font.ts';
import { ownDrawings, wordsByDrawing } from './drawings.ts';
import { toOutline } from './outline.ts';

const root = join(import.meta.dirname, '..', '..');
const library = join(root, 'node_modules', 'lucide-static', 'icons');
export const iconSheetFile = join(root, 'src', 'theme', 'icons.css');

/** Icons that no menu word gives. */
const classesOfScreens = `
  app-icon-addresses app-icon-balance app-icon-car app-icon-chevron-back app-icon-chevron-down
  app-icon-chevron-forward app-icon-clear app-icon-complite app-icon-copy app-icon-edit app-icon-enter
  app-icon-full-star app-icon-list app-icon-logout app-icon-map app-icon-navigate app-icon-offline
  app-icon-open-outside app-icon-paw app-icon-phone app-icon-precheck app-icon-raiting app-icon-remove
  app-icon-target app-icon-vaskeline-status app-icon-zoom-in app-icon-zoom-out

  order-icon-attention order-icon-complite order-icon-cook1 order-icon-delivery2 order-icon-ok
  order-icon-order order-icon-time

  shtamps-icon-beer-1 shtamps-icon-beer-2 shtamps-icon-bread shtamps-icon-burger shtamps-icon-burger-2
  shtamps-icon-cake shtamps-icon-cake-2 shtamps-icon-cake-3 shtamps-icon-cocktail shtamps-icon-cocktail-2
  shtamps-icon-coffee shtamps-icon-coffee-2 shtamps-icon-coffee-3 shtamps-icon-coffee-cup
  shtamps-icon-coffee-cup-2 shtamps-icon-cola shtamps-icon-combo shtamps-icon-dinner
  shtamps-icon-gantermolo shtamps-icon-heart shtamps-icon-kruasan shtamps-icon-limonade shtamps-icon-lunch
  shtamps-icon-meal shtamps-icon-percent shtamps-icon-pizza shtamps-icon-pizza-2 shtamps-icon-rolles
  shtamps-icon-soup shtamps-icon-soup-2 shtamps-icon-star shtamps-icon-surprise1 shtamps-icon-sushi
  shtamps-icon-tea shtamps-icon-tea-2
`
  .trim()
  .split(/\s+/);

const drawingByWord = new Map(
  Object.entries(wordsByDrawing).flatMap(([drawing, words]) =>
    words.split(' ').map((word) => [word, drawing] as const),
  ),
);

/** The name of the drawing for an icon class: its own one, or else that of its family. */
export function findDrawing(iconClass: string): string | undefined {
  const word = iconClass.replace(/^((app|order|shtamps)-)?icon-/, '');
  const family = word.replace(/[-_]?\d+$/, '');
  return [iconClass, word, family].map((name) => drawingByWord.get(name)).find(Boolean);
}

const readDrawing = (name: string): string =>
  ownDrawings[name] ?? readFileSync(join(library, `${name}.svg`), 'utf8').replace(/^[^]*?<svg[^>]*>/, '');

/**
 * One rule for each drawing, so that all words of a family cost only their names. Its classes stand side by side
 * instead of inside `:is()`, which browsers would test on every element of the page.
 */
export async function buildIconSheet(): Promise<string> {
  const classesByDrawing = new Map<string, Set<string>>();
  for (const iconClass of [...iconClasses.values(), ...classesOfScreens]) {
    const drawing = findDrawing(iconClass);
    if (!drawing) throw new Error(`No drawing for "${iconClass}": add its word to drawings.ts.`);
    classesByDrawing.set(drawing, (classesByDrawing.get(drawing) ?? new Set()).add(`.${iconClass}`));
  }
  // Too short a beginning to take every class that has it: the toolkit has such classes of its own.
  const shortClasses = [...iconClasses.values()].filter((name) => name.startsWith('icon-'));
  const icons = [
    ...['app', 'order', 'shtamps'].map((set) => `[class*='${set}-icon-']`),
    ...shortClasses.map((name) => `.${name}`),
  ];
  const before = (selectors: Iterable<string>) => [...selectors].map((name) => `${name}::before`).join();
  const drawings = ['dot', ...classesByDrawing.keys()];
  const toCode = (drawing: string) => 0xe000 + drawings.indexOf(drawing);
  const toText = (drawing: string) => `'\\${toCode(drawing).toString(16)}'`;
  const rules = [...classesByDrawing].map(
    ([drawing, classes]) => `${before(classes)}{--icon:${toText(drawing)}}`,
  );
  const font = await buildFontFace({
    name: 'icons',
    outlines: new Map(drawings.map((name) => [toCode(name), toOutline(readDrawing(name))])),
    // Lets the edges of upright and level lines fall on whole steps.
    steps: 8 * 22,
  });
  // The empty text behind the slash keeps screen readers from reading a character; iPhones know it since iOS 17.4.
  return `/* Made by "npm run icons" from scripts/icons/. */
${font}
${icons.join()}{display:inline-flex;flex:none;align-items:center;justify-content:center;line-height:1}
${before(icons)}{--icon:${toText('dot')};content:var(--icon);flex:none;width:1em;height:1em;font:1em/1 icons;letter-spacing:0;text-indent:0}
@supports (content:''/''){${before(icons)}{content:var(--icon)/''}}
${rules.join('\n')}
`;
}

if (import.meta.main) writeFileSync(iconSheetFile, await buildIconSheet());
