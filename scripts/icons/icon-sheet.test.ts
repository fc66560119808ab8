import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { buildIconSheet, iconSheetFile } from './icon-sheet.ts';

test('the icon sheet has every word of the menus and is the newest', () => {
  assert.ok(readFileSync(iconSheetFile, 'utf8') === buildIconSheet(), 'Run "npm run icons".');
});
