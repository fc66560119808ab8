import type { Locator } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';

// It would fetch its own part over the network.
const scanner = fileURLToPath(import.meta.resolve('zxing-wasm/reader/zxing_reader.wasm'));
prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(scanner)).buffer } });

/** Reads the picture as a scanner would: from what is on the screen. */
async function scan(picture: Locator): Promise<string | undefined> {
  const [found] = await readBarcodes(new Blob([new Uint8Array(await picture.screenshot())]), {
    formats: ['QRCode', 'EAN13'],
  });
  return found?.text;
}

test.use({ organization: bakery.id });

test('shows a code that the till can read, as picture and barcode, and brings the bonuses', async ({
  app,
  demo,
  page,
}) => {
  await app.openAs('79001112233');
  await page.getByRole('button', { name: 'Карта' }).filter({ visible: true }).tap();
  const sheet = page.locator('app-order-code-page');
  const picture = sheet.locator('app-order-code-by-button img');
  await expect(picture).toBeVisible();
  const code = await scan(picture);
  expect(code).toBeTruthy();

  await sheet.getByRole('button', { name: 'Штрих-код' }).tap();
  await expect(sheet.getByRole('button', { name: 'Штрих-код', pressed: true })).toBeVisible();
  expect(await scan(picture)).toMatch(/^\d{13}$/);

  const answer = await page.request.post(`${demo.url}/demo/api/till`, { data: { code, sum: 500 } });
  expect(await answer.json()).toMatchObject({ paid: 500 });
});
