/*
 * Brings links to the app in two ways, as an event of the device and as the address the browser
 * opens, and checks on which page or sheet the visitor ends up. Each group picks the organization
 * whose start puts something in the way of the link: a city, a region or a login. A link with the
 * code of a table has to bring a guest to the login sheet.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { organizations } from '../demo-backend/organizations/index.ts';
import { expect, test } from './fixtures.ts';
import { holdBack } from './steps/hold-back.ts';
import { askForCode, codeField, openLogin, readCode } from './steps/login.ts';

const table = 'https://brand.example/?qr-url-desk=7';

test.describe('a link that opens the app', () => {
  test.use({ organization: coffee.id });

  test('waits until the app has started and the customer has chosen his city', async ({ app, page }) => {
    // Holds the app's start until start() is called, so that the link arrives while the app isn't
    // ready. The address may change only after the city has been chosen.
    const start = await holdBack(page, /app-start$/);
    await app.open();
    await expect(page.locator('ion-app')).toBeAttached();
    await app.tellDevice('App.appUrlOpen', { url: 'https://brand.example/social/list?from=mail' });
    await start();
    await page.getByRole('radio', { name: 'Казань' }).tap();
    await page.getByRole('button', { name: 'Выбрать' }).tap();
    await expect(page).toHaveURL(/#\/social\/list$/);
  });
});

test.describe('a link into the running app', () => {
  test.use({ organization: bakery.id });

  test('takes the place of open sheets, asks a guest at a table to log in, and may lead nowhere', async ({
    app,
    demo,
    page,
  }) => {
    // Who sits at a table doesn't need the main page.
    demo.world.faults = [{ operation: 'main-page', status: 500 }];
    await app.open();
    await expect(page.locator('ion-app')).toBeAttached();
    const login = page.locator('app-login-modal');
    // The same link twice must leave one login sheet, not two on top of each other.
    for (const url of [table, table]) await app.tellDevice('App.appUrlOpen', { url });
    await expect(login).toHaveCount(1);
    await app.tellDevice('App.appUrlOpen', { url: 'https://brand.example/social/list?utm_source=vk.com' });
    await expect(page).toHaveURL(/#\/social\/list$/);
    await expect(login).toHaveCount(0);
    // An unknown path and a string that is no URL come first. The table's link after them proves
    // that the app still listens, and the address stays, as the login only lies over the page.
    for (const url of ['https://brand.example/nowhere', 'no address', table]) {
      await app.tellDevice('App.appUrlOpen', { url });
    }
    await expect(login).toBeVisible();
    await expect(page).toHaveURL(/#\/social\/list$/);
  });
});

test.describe('a link to the web address', () => {
  test.use({ organization: bakery.id });

  test("cannot let a script in among the server's texts", async ({ app, demo, page }) => {
    const error = 'Попробуйте позже <img src="none" onerror="document.title = `taken over`">';
    demo.world.faults = [{ operation: 'send-login-confirmation-code', error }];
    // Ionic takes settings from query parameters that begin with ionic:, so this address tries to
    // change how it cleans markup. The words of the error must still arrive, and the element with
    // onerror must not.
    await page.goto(`${app.address}?ionic:sanitizerEnabled=&ionic:animated=false#/main`);
    await openLogin(page);
    await askForCode(page, '9001112233');
    const notice = page.locator('ion-alert');
    await expect(notice).toContainText('Попробуйте позже');
    await expect(notice.locator('[onerror]')).toHaveCount(0);
  });

  test('leads a guest to the menu by way of a login that knows how phone numbers look here', async ({
    app,
    demo,
    page,
  }) => {
    await app.open('/shop/category-list');
    await expect(page.getByRole('button', { name: 'Россия' })).toBeVisible();
    await askForCode(page, '9001112233');
    await codeField(page).fill(await readCode(demo.world));
    await expect(page).toHaveURL(/#\/shop\/category-list$/);
    await expect(page.locator('app-shop-product').first()).toBeVisible();
  });
});

test.describe('the code of a table', () => {
  // The id is read while the tests are being collected, so without an organization of this brand
  // the whole file fails to load.
  test.use({ organization: organizations.find(({ brand }) => brand.name === 'Ribellon')!.id });

  test('outlives the choice of the region', async ({ app, page }) => {
    await page.goto(`${app.address}?qr-url-desk=7`);
    await page.getByRole('radio', { name: 'Казахстан' }).tap();
    await page.getByRole('button', { name: 'Подтвердить' }).tap();
    await expect(page.locator('app-login-modal')).toBeVisible();
  });
});
