/*
 * Checks how the app copes with what a browser does to it: a restart, a store that refuses, hangs
 * or is cut off, and the back button. The broken stores are put in place by init scripts, which
 * run before the app's own code, so they have to be added before it is opened. Success is read
 * from the backend's answers and sessions, from the history and from storage.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { askForCode, codeField, openLogin, readCode } from './steps/login.ts';
import { openForTakeaway } from './steps/order.ts';

test('stays the same device for the backend through a restart', async ({ app, demo, page }) => {
  await app.open();
  await expect.poll(() => [...demo.world.sessions.keys()]).toHaveLength(1);
  const [{ organizationId }] = demo.world.sessions.values();
  // Reloaded before the token is stored, the app would have nothing to show for itself and could
  // begin a second session.
  await expect.poll(() => app.readStorage(`${organizationId}_token${organizationId}`)).toBeTruthy();
  // The waiting starts before the reload, or a quick answer could be missed.
  const started = page.waitForResponse(/app-start$/);
  await page.reload();
  await started;
  expect([...demo.world.sessions.keys()]).toHaveLength(1);
});

test('starts where the browser lets the page store nothing', async ({ app, page }) => {
  await page.addInitScript(() => {
    // The getter throws as soon as the property is read, before anything could be opened.
    Object.defineProperty(window, 'indexedDB', {
      get: () => {
        throw new DOMException('The request was denied.', 'SecurityError');
      },
    });
  });
  const started = page.waitForResponse(/main-page$/);
  await app.open();
  expect((await started).ok()).toBe(true);
});

test('starts where the browser never opens its store', async ({ app, page }) => {
  // With the page's timers in hand, the five seconds below pass at once. They must be replaced
  // before the app sets its own.
  await page.clock.install();
  await page.addInitScript(() => {
    // It gives back a request on which neither success nor error ever happens, so only a time
    // limit of the app's own can end the waiting.
    IDBFactory.prototype.open = () => new EventTarget() as IDBOpenDBRequest;
  });
  const started = page.waitForResponse(/main-page$/);
  await app.open();
  await page.clock.runFor(5000);
  expect((await started).ok()).toBe(true);
});

test("closes what is open with the browser's back button before it leaves the page", async ({
  app,
  demo,
  page,
}) => {
  await openForTakeaway(app, demo.world, coffee);
  const card = page.locator('app-shop-product-view-modal');
  const openLatte = () => page.getByRole('button', { name: 'Латте 290 ₽' }).tap();
  await openLatte();
  await expect(card).toBeVisible();
  // The sheet is in sight a moment before it takes its place in the history.
  await page.waitForFunction(() => (history.state as { overlayPlaces?: number }).overlayPlaces);
  // The toolkit fetches what listens for the button in its first idle moment.
  await page.evaluate(() => new Promise((idle) => requestIdleCallback(idle)));
  // Whatever was begun in that idle moment has to arrive before the press, or nothing would be
  // listening for it.
  await page.waitForLoadState('networkidle');
  await page.goBack();
  await expect(card).toBeHidden();
  await expect(page).toHaveURL(/main/);

  // What was closed in another way costs no press of its own.
  await openLatte();
  await card.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(card).toBeHidden();
  await page.locator('app-bottom-menu').getByText('Меню').tap();
  await expect(page).toHaveURL(/category-list/);
  await page.goBack();
  await expect(page).toHaveURL(/main/);
  // The second press leaves the app. A place left in the history by the card that was closed with
  // its own button would have used it up.
  await page.goBack();
  await expect(page).not.toHaveURL(/main/);
});

test.describe('a phone that has cut off the store of an open page', () => {
  test.use({ organization: bakery.id });

  test('still lets a customer log in, for the next start too', async ({ app, demo, page }) => {
    await page.addInitScript(() => {
      const { open } = IDBFactory.prototype;
      // The store opens as usual, but each connection can be closed later by one event.
      IDBFactory.prototype.open = function (...names) {
        const request = open.apply(this, names);
        addEventListener('cutoff', () => request.result.close());
        return request;
      };
    });
    await app.open();
    await openLogin(page);
    // Sent after the start, when the store is already in use, and before the login has anything to
    // keep.
    await page.evaluate(() => dispatchEvent(new Event('cutoff')));
    await askForCode(page, '9001112233');
    await codeField(page).pressSequentially(await readCode(demo.world));
    await expect(page).toHaveURL(/profile/);
    // A closed connection takes no new transactions, so this value shows that the app found a way
    // to write all the same.
    await expect.poll(() => app.readStorage(`${bakery.id}_isClientBuyerLogin`)).toBe('true');
  });
});

test('builds the styles of widgets for iPhones, too, where a long press would else select the words of buttons', async ({
  app,
  request,
}) => {
  // The built stylesheet is read, not its source. The text is matched without a space after the
  // colon, as the build writes it.
  const styles = await request.get(`${app.address}widget-js/assets/styles/widgetBundle.css`);
  expect(await styles.text()).toContain('-webkit-user-select:none');
});
