/*
 * Checks that the customer's code works at a till, by reading it off the screen and selling with
 * it. `scan` takes a screenshot of the code and decodes it, and the text goes to the demo
 * backend's till endpoint, whose answer shows what was paid and from which card. Around that path
 * the tests slow down, fail or cut off the network, to prove that a code kept from the last start
 * still serves. The last groups run for other organizations, where the code may also charge a bank
 * card or opens from a brand's card.
 */
import type { Locator } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { organizationIds } from '../src/app/core/org/organization-ids.ts';
import { expect, test } from './fixtures.ts';
import { saveCard } from './steps/payment.ts';

// It would fetch its own part over the network.
const scanner = fileURLToPath(import.meta.resolve('zxing-wasm/reader/zxing_reader.wasm'));
// Has to run before the first `readBarcodes`, which loads the module. Copying into a new
// `Uint8Array` gives a buffer that holds exactly the file, whereas a Node `Buffer` may be a view
// into a larger one.
prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(scanner)).buffer } });

/** Reads the code as a scanner would: from what is on the screen, where a new one may just take the place of the old. */
async function scan(picture: Locator): Promise<string | undefined> {
  // Takes the first code found; with none the list is empty and the result is `undefined`, which
  // the callers' checks of the code or of the sale then catch.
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
  await page.getByRole('button', { name: 'Карта' }).tap();
  const sheet = page.locator('app-order-code-page');
  const picture = sheet.locator('app-order-code-by-button .box');
  await expect(picture).toBeVisible();
  // Kept for the sale at the end, so the till gets the code read here, before the switch to the
  // barcode and back.
  const code = await scan(picture);
  expect(code).toBeTruthy();

  await sheet.getByRole('button', { name: 'Штрих-код' }).tap();
  await expect(sheet.getByRole('button', { name: 'Штрих-код', pressed: true })).toBeVisible();
  // The same frame now holds the other picture; thirteen digits and nothing else is what an EAN-13
  // yields.
  expect(await scan(picture)).toMatch(/^\d{13}$/);

  // Held sideways.
  await page.setViewportSize({ width: 740, height: 360 });
  await sheet.getByRole('button', { name: 'QR-код' }).tap();
  // At a height of 360 the picture must fit in whole, and the next check keeps it from getting
  // there by shrinking to 150 pixels or less.
  await expect(picture).toBeInViewport({ ratio: 1 });
  expect((await picture.locator('img').boundingBox())?.height).toBeGreaterThan(150);

  const answer = await page.request.post(`${demo.url}/demo/api/till`, { data: { code, sum: 500 } });
  expect(await answer.json()).toMatchObject({ paid: 500 });
});

test('shows the code of the last start at once, however long a new one takes', async ({
  app,
  demo,
  page,
}) => {
  await app.openAs('79001112233');
  // The start must have stored its code before the reload, since that is what the page can show
  // while the new one is held up.
  await expect.poll(() => app.readStorage('codeTemplateHtml')).toBeTruthy();
  // A minute's delay rules out that the code scanned below is a fresh one.
  demo.world.faults = [{ operation: 'order-code-generate', delay: 60_000 }];
  await page.reload();
  await page.getByRole('button', { name: 'Карта' }).tap();
  const picture = page.locator('app-order-code-page app-order-code-by-button .box');
  await expect(picture).toBeVisible();
  const data = { code: await scan(picture), sum: 500 };
  const answer = await page.request.post(`${demo.url}/demo/api/till`, { data });
  expect(await answer.json()).toMatchObject({ paid: 500 });
});

test('lets the cashier scan before it says that the start has failed', async ({ app, demo, page }) => {
  await app.openAs('79001112233');
  await expect.poll(() => app.readStorage('codeTemplateHtml')).toBeTruthy();
  // The executor of a promise runs at once, so `fail` is set before anyone calls it; the `!` tells
  // TypeScript so, which can't see it.
  let fail!: () => void;
  const isOver = new Promise<void>((resolve) => (fail = resolve));
  // Holds the start request open until the test calls `fail()`, then breaks it off. The order of
  // scan and failure is thus set by the test and not by chance.
  await page.route(/\/app-start$/, async (route) => {
    await isOver;
    await route.abort();
  });
  await page.reload();
  await page.getByRole('button', { name: 'Карта' }).tap();
  const sheet = page.locator('app-order-code-page');
  const picture = sheet.locator('app-order-code-by-button .box');
  await expect(picture).toBeVisible();
  // Listening begins before `fail()`, so the failure can't slip by. The sale comes after it: the
  // code must stay on screen, and the question about trying again appears only when the sheet is
  // closed.
  const failed = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/app-start'));
  fail();
  await failed;
  const data = { code: await scan(picture), sum: 500 };
  const answer = await page.request.post(`${demo.url}/demo/api/till`, { data });
  expect(await answer.json()).toMatchObject({ paid: 500 });
  await sheet.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(page.getByText('Попробовать еще раз?')).toBeVisible();
});

test('shows a code that the till takes when the network is lost', async ({ app, demo, page }) => {
  await app.openAs('79001112233');
  await expect.poll(() => app.readStorage('codeTemplateHtml')).toBeTruthy();
  await app.setNetwork('offline');
  const picture = page.locator('app-offline-page app-order-code-by-button .box');
  await expect(picture).toBeVisible();
  const data = { code: await scan(picture), sum: 500 };
  const answer = await page.request.post(`${demo.url}/demo/api/till`, { data });
  expect(await answer.json()).toMatchObject({ paid: 500 });
});

test.describe('from a bank card', () => {
  test.use({ organization: organizationIds.ketto[0] });

  test('pays with the one that the customer picks', async ({ app, demo, page }) => {
    await app.openAs('79001112233');
    await page.getByRole('button', { name: 'Показать код' }).tap();
    await page.getByRole('button', { name: 'Оплатить привязанной картой' }).tap();
    // The label and the till's answer mask the same card differently: `2200 11** **** 1234` here
    // is `220011******1234` there, with the first six and last four digits shown.
    await page.getByRole('radio', { name: '2200 11** **** 1234' }).tap();
    await page.getByRole('button', { name: 'Применить' }).tap();
    const sheet = page.locator('app-order-code-page');
    await expect(sheet.getByRole('button', { name: '**** 1234' })).toBeVisible();
    const data = { code: await scan(sheet.locator('app-order-code-by-button .box')), sum: 500 };
    const answer = await page.request.post(`${demo.url}/demo/api/till`, { data });
    expect(await answer.json()).toMatchObject({ paid: 500, card: '220011******1234' });

    await sheet.getByRole('button', { name: 'Закрыть' }).tap();
    // Closing the code leads back to the choice of payment, not out of it.
    await expect(page.getByText('Как вы хотите оплатить?')).toBeVisible();
  });

  test('brings at least the bonuses while the code for the card takes long, which counts when it comes', async ({
    app,
    demo,
    page,
  }) => {
    await app.openAs('79001112233');
    await expect.poll(() => app.readStorage('codeTemplateHtml')).toBeTruthy();
    // The fault starts only after a first code is stored. For ten seconds the sheet has just that
    // one to show, which knows nothing of the chosen card.
    demo.world.faults = [{ operation: 'order-code-generate', delay: 10_000 }];
    await page.getByRole('button', { name: 'Показать код' }).tap();
    await page.getByRole('button', { name: 'Оплатить привязанной картой' }).tap();
    await page.getByRole('radio', { name: '2200 11** **** 1234' }).tap();
    await page.getByRole('button', { name: 'Применить' }).tap();

    const sheet = page.locator('app-order-code-page');
    // Scans anew at each call, so the two sales below use whichever code is on the screen at that
    // moment.
    const sell = async () => {
      const data = { code: await scan(sheet.locator('app-order-code-by-button .box')), sum: 500 };
      const answer = await page.request.post(`${demo.url}/demo/api/till`, { data });
      return (await answer.json()) as object;
    };
    // Each sale waits for the sheet's own words about the card. They say which code is shown:
    // first one that brings bonuses with `card: null`, then one that charges the card.
    await expect(sheet.getByText('Карту по нему не спишут')).toBeVisible();
    expect(await sell()).toMatchObject({ paid: 500, card: null });
    await expect(sheet.getByText('Касса спишет сумму с выбранной карты')).toBeVisible();
    expect(await sell()).toMatchObject({ paid: 500, card: '220011******1234' });
  });

  test('pays with the first one, which the customer saves on the way', async ({ app, demo, page }) => {
    await app.openAs('79003334455');
    await page.getByRole('button', { name: 'Показать код' }).tap();
    await page.getByRole('button', { name: 'Оплатить привязанной картой' }).tap();
    await page.getByRole('button', { name: 'Применить' }).tap();
    await saveCard(page);
    // Read only after `saveCard`, because this customer comes without a card and the backend holds
    // one only from then on. Its number serves both checks: the last four digits on the button,
    // the whole masked number at the till.
    const [card] = [...demo.world.sessions.values()][0].buyer!.cards;
    const sheet = page.locator('app-order-code-page');
    await expect(sheet.getByRole('button', { name: `**** ${card.card_number.slice(-4)}` })).toBeVisible();
    const data = { code: await scan(sheet.locator('app-order-code-by-button .box')), sum: 500 };
    const answer = await page.request.post(`${demo.url}/demo/api/till`, { data });
    expect(await answer.json()).toMatchObject({ paid: 500, card: card.card_number });
  });
});

test.describe('from the card of a brand', () => {
  test.use({ organization: organizationIds.brisvelta[0] });

  test('opens the code, and shows the bonuses of a purchase as soon as it is closed', async ({
    app,
    demo,
    page,
  }) => {
    await app.openAs('79001112233');
    const card = page.locator('main-page-block-card').getByRole('button');
    // The 790 bonuses are the starting point: the sale of 1000 must raise the balance above them.
    await expect(card).toHaveText(/Бонусы\s*790/);
    await card.tap();
    const sheet = page.locator('app-order-code-page');
    const picture = sheet.locator('app-order-code-by-button .box');
    await expect(picture).toBeVisible();
    const data = { code: await scan(picture), sum: 1000 };
    const answer = await page.request.post(`${demo.url}/demo/api/till`, { data });
    const { balance } = (await answer.json()) as { balance: number };
    expect(balance).toBeGreaterThan(790);

    await sheet.getByRole('button', { name: 'Закрыть' }).tap();
    // The expected number comes from the till's answer, so the test doesn't repeat how bonuses are
    // reckoned. The card must show it after the sheet is closed, without a reload.
    await expect(card).toHaveText(new RegExp(`Бонусы\\s*${balance}`));
  });
});
