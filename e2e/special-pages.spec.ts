/*
 * Covers what can stand between a customer and the main page: a choice of region or city, a lost
 * connection, an outdated version and an age limit. Each group picks its organisation by brand
 * name and brings about its obstacle through the world, the session or the network. The tests then
 * try the ways around it and check that the app goes on by itself once the obstacle is gone, or
 * stays closed where it must.
 */
import type { Page } from '@playwright/test';
import { organizations } from '../demo-backend/organizations/index.ts';
import { expect, test } from './fixtures.ts';

/**
 * The brand name has to match exactly. A name that is not found throws while the file loads,
 * before any test runs.
 */
const idOf = (name: string) => organizations.find(({ brand }) => brand.name === name)!.id;

/** Not every start names the cities. */
async function startAgain(page: Page): Promise<void> {
  // The reload waits for the main page, so that the first start is not cut short.
  await expect(page.locator('main-page-block-image-slider').first()).toBeVisible();
  await page.reload();
}

test.describe('an app for several regions', () => {
  test.use({ organization: idOf('Ribellon') });

  test('asks for the region once and then serves it', async ({ app, page }) => {
    await app.open();
    const confirm = page.getByRole('button', { name: 'Подтвердить' });
    await expect(confirm).toBeDisabled();
    const region = page.getByRole('radio', { name: 'Казахстан' });
    await region.tap();
    // A second tap takes the choice back, so the button is disabled again until the third one.
    await region.tap();
    await expect(confirm).toBeDisabled();
    await region.tap();
    await confirm.tap();
    // Two starts in a row have to show the region without asking; the name of the visit tells
    // which one failed.
    for (const visit of ['the start after the choice', 'a later one']) {
      await expect(page.locator('app-main'), visit).toContainText('Казахстан');
      await page.reload();
    }
  });
});

test('asks for the city until one is chosen, also when the backend cannot tell the last one', async ({
  app,
  demo,
  page,
}) => {
  demo.world.faults = [{ operation: 'get-state', error: 'Обслуживание' }];
  await app.open();
  await startAgain(page);
  const list = page.getByRole('radiogroup', { name: 'Выберите ваш город' });
  await expect(list).toBeVisible();
  // A tap beside the sheet must not close it without a choice.
  await page.touchscreen.tap(200, 20);
  await page.getByRole('radio', { name: 'Казань' }).tap();
  await page.getByRole('button', { name: 'Выбрать' }).tap();
  await expect(list).toHaveCount(0);
  await page.reload();
  await startAgain(page);
  // The fault is still in force, so the city cannot come from the backend's state and must have
  // been kept elsewhere.
  await expect(page.locator('[data-qa-main-page="city"]')).toHaveText('Казань');
  await expect(list).toHaveCount(0);
});

test('asks for the city again when the shop has left it', async ({ app, page }) => {
  const session = await app.handTo('79001112233');
  // A city that the shop does not serve: the stored value must not pass for an answer, and the new
  // choice has to replace it.
  session.state.city_id = '77';
  await app.open();
  await startAgain(page);
  await page.getByRole('radio', { name: 'Казань' }).tap();
  await page.getByRole('button', { name: 'Выбрать' }).tap();
  await expect(page.locator('[data-qa-main-page="city"]')).toHaveText('Казань');
  expect(session.state.city_id).toBe('2');
});

test.describe('an app that cannot go on', () => {
  test.use({ organization: idOf('Корка') });

  test('waits for the connection with all that the customer had open', async ({ app, page }) => {
    await app.open();
    await page.getByRole('button', { name: 'Войти' }).first().tap();
    const phone = page.getByRole('textbox');
    await phone.pressSequentially('9001');
    // Read back instead of assumed, as the field may lay the number out in its own way.
    const typed = await phone.inputValue();
    await app.setNetwork('offline');
    const refresh = page.getByRole('button', { name: 'Обновить' });
    await refresh.tap();
    // The attempt is over and has failed, so the button is ready for another one.
    await expect(refresh).toHaveAttribute('aria-busy', 'false');
    // Neither Escape nor any way back may close this screen or the login beneath it. Were the
    // login closed, the number typed there would be missing at the end.
    await page.keyboard.press('Escape');
    await page.keyboard.press('Escape');
    await app.pressBack();
    await page.goBack();
    await page.goBack();
    await expect(refresh).toBeVisible();
    // Nothing is tapped from here on: the app has to notice the connection and return the focus to
    // the field.
    await app.setNetwork('ok');
    await expect(refresh).toBeHidden();
    await expect(phone).toBeFocused();
    await expect(phone).toHaveValue(typed);
  });

  test('loads a page by itself once the connection is back', async ({ app, page }) => {
    await app.open();
    const places = page.getByRole('button', { name: 'Пекарни' });
    await expect(places).toBeVisible();
    await app.setNetwork('offline');
    await places.tap();
    await expect(page.locator('app-error-page')).toBeVisible();
    await app.setNetwork('ok');
    await expect(page.getByText('Кафе на Арбате').first()).toBeVisible();
  });

  test('lets an old version go no further than the store', async ({ app, demo, page, context }) => {
    demo.world.majorAppVersion = 78;
    await app.open();
    // Answers for the store, so the test needs no real one. The route belongs to the context
    // because the store opens in a page of its own, which a route of this page would not cover.
    await context.route('https://play.google.com/**', (route) => route.fulfill({ body: 'Store' }));
    const store = context.waitForEvent('page');
    await page.getByRole('button', { name: 'Установить' }).tap();
    await expect(await store).toHaveURL(/store\/apps\/details\?id=/);
    demo.world.majorAppVersion = null;
    // With no version demanded any more, the update page has to let the customer through to the
    // main page.
    await app.open('/redirect_update_page');
    await page.reload();
    await expect(page.locator('app-main ion-content')).toContainText('Мука');
  });
});

test.describe('an organisation for adults', () => {
  test.use({ organization: idOf('Vaskeline') });

  test('stays closed for whoever is too young', async ({ app, page }) => {
    await app.open();
    await page.getByRole('button', { name: 'Нет' }).tap();
    const block = page.locator('.ao-overlay');
    await expect(block).toContainText('вам недоступно');
    // A table's code opens the login, which would let him in.
    await page.goto(`${app.address}?qr-url-desk=7`);
    // The login does open, but beneath the block, so being in the document is all that is asked of
    // it.
    await expect(page.locator('app-login-modal')).toBeAttached();
    await expect(block).toContainText('вам недоступно');
    // Sheets that open later lie beneath it, too.
    const phone = page.locator('app-login-modal input').first();
    await phone.focus();
    // Even a focus set by script must not stay there, or the keyboard could work the covered form.
    await expect(phone).not.toBeFocused();
    await page.keyboard.press('Escape');
    await page.keyboard.press('Tab');
    await page.keyboard.press('Enter');
    await page.touchscreen.tap(360, 820);
    // The tap itself proves something: Playwright waits until the element would receive it, so
    // nothing may lie above the block.
    await block.tap();
    expect(page.url()).toContain('#/main');
  });
});
