/*
 * Builds the icon sheet anew in memory and fails if the stored file differs by a single character.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { buildIconSheet, iconSheetFile } from './icon-sheet.ts';

test('the icon sheet has every word of the menus and is the newest', async () => {
  assert.ok(readFileSync(iconSheetFile, 'utf8') === (await buildIconSheet()), 'Run "npm run icons".');
});
