/*
 * Tries the blocks of the main page as a customer's hand and eye meet them: banners under a finger
 * and a mouse, pictures that load late, and text at twice its size. Positions and widths are
 * measured in the browser.
 */
import { grill } from '../demo-backend/organizations/grill.ts';
import { paths } from '../demo-backend/paths.ts';
import { expect, test } from './fixtures.ts';
import { swipe } from './steps/swipe.ts';

test.use({ organization: grill.id });

test('banners go on by themselves until the customer swipes, and have no end', async ({ app, page }) => {
  await app.open();
  const banners = page.locator('main-page-block-image-slider').first();
  const bullet = (name: string) => banners.getByRole('button', { name });
  // Nobody has swiped yet, so this waits for the banners to move on by themselves.
  await expect(bullet('Слайд 2')).toHaveAttribute('aria-current', 'true');

  // The row stands on 2, and each swipe to the left goes one further: 1, 2, 1. So it passes its
  // end twice without stopping.
  for (const name of ['Слайд 1', 'Слайд 2', 'Слайд 1']) {
    await page.waitForTimeout(700); // A moving row would only be stopped by the finger.
    await swipe(banners, { x: -200 });
    await expect(bullet(name)).toHaveAttribute('aria-current', 'true');
  }
  // Time enough to see that the row no longer moves without the customer.
  await page.waitForTimeout(4500);
  await expect(bullet('Слайд 1')).toHaveAttribute('aria-current', 'true');
});

test('a mouse pulls banners without opening them', async ({ app, page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await app.open();
  const banners = page.locator('main-page-block-image-slider').first();
  await banners.hover({ position: { x: 250, y: 50 } });
  await page.mouse.down();
  // Several steps make this a pull and not a click, so the next banner comes and no sheet opens.
  await page.mouse.move(60, 100, { steps: 5 });
  await page.mouse.up();
  await expect(banners.getByRole('button', { name: 'Слайд 2' })).toHaveAttribute('aria-current', 'true');
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await banners.getByRole('button', { name: 'Бургер «Два дыма»' }).last().click();
  await expect(page.locator('ion-modal')).toBeVisible();
});

test('pictures come into places that wait for them', async ({ app, page }) => {
  let load = () => {};
  const loading = new Promise<void>((resolve) => (load = resolve));
  // Pictures wait here until load() is called, so the text below can be measured before any of
  // them has arrived.
  await page.route(`**${paths.images}/**`, async (route) => {
    await loading;
    await route.continue();
  });
  await app.open();
  const text = page.locator('main-page-block-text');
  await expect(text).toContainText('Огонь не гаснет');
  const place = await text.boundingBox();
  load();
  await expect
    .poll(() =>
      page
        .locator('main-page-block-image-with-buttons img')
        .evaluate((img: HTMLImageElement) => img.complete),
    )
    .toBe(true);
  // Had a picture not been given its room beforehand, it would have pushed the text away from the
  // place measured above.
  expect(await text.boundingBox()).toEqual(place);
});

test('nothing is cut off for who needs text twice as large, on a small phone', async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await app.open();
  await page.addStyleTag({ content: 'html { font-size: 200% !important }' });
  for (const words of [
    page.getByRole('button', { name: 'Заказать доставку' }),
    page.getByText('Тыквенный суп'),
  ]) {
    await expect(words).toBeVisible();
    // Words wider than their box make scrollWidth larger than clientWidth, even where the overflow
    // is hidden.
    expect(await words.evaluate((element) => element.scrollWidth - element.clientWidth)).toBe(0);
  }
});
