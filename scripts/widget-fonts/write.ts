import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildIconSheet } from './icon-sheet.ts';
import { buildTextSheet } from './text-sheet.ts';

const styles = join(import.meta.dirname, '../../src/widget-js/styles');

/** The sheets by the files that the widgets' own sheet takes in. */
export const buildSheets = async () => ({
  [join(styles, 'fonts.css')]: buildTextSheet(),
  [join(styles, 'icons.css')]: await buildIconSheet(),
});

if (import.meta.main) {
  for (const [file, sheet] of Object.entries(await buildSheets())) writeFileSync(file, sheet);
}
