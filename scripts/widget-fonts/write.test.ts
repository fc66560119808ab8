/*
 * Builds the sheets again in memory and compares them with the stored files; importing write.ts
 * writes nothing, since import.meta.main is false there.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { buildSheets } from './write.ts';

test('the fonts of the widgets are the newest', async () => {
  for (const [file, sheet] of Object.entries(await buildSheets())) {
    assert.ok(readFileSync(file, 'utf8') === sheet, 'Run "npm run widget-fonts".');
  }
});
