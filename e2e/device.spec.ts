import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';
import { askForCode, codeField, openLogin, readCode } from './steps/login.ts';

test('stays the same device for the backend through a restart', async ({ app, demo, page }) => {
  await app.open();
  await expect.poll(() => [...demo.world.sessions.keys()]).toHaveLength(1);
  const [{ organizationId }] = demo.world.sessions.values();
  await expect.poll(() => app.readStorage(`${organizationId}_token${organizationId}`)).toBeTruthy();
  const started = page.waitForResponse(/app-start$/);
  await page.reload();
  await started;
  expect([...demo.world.sessions.keys()]).toHaveLength(1);
});

test('starts where the browser lets the page store nothing', async ({ app, page }) => {
  await page.addInitScript(() => {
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
  await page.clock.install();
  await page.addInitScript(() => {
    IDBFactory.prototype.open = () => new EventTarget() as IDBOpenDBRequest;
  });
  const started = page.waitForResponse(/main-page$/);
  await app.open();
  await page.clock.runFor(5000);
  expect((await started).ok()).toBe(true);
});

test.describe('a phone that has cut off the store of an open page', () => {
  test.use({ organization: bakery.id });

  test('still lets a customer log in, for the next start too', async ({ app, demo, page }) => {
    await page.addInitScript(() => {
      const { open } = IDBFactory.prototype;
      IDBFactory.prototype.open = function (...names) {
        const request = open.apply(this, names);
        addEventListener('cutoff', () => request.result.close());
        return request;
      };
    });
    await app.open();
    await openLogin(page);
    await page.evaluate(() => dispatchEvent(new Event('cutoff')));
    await askForCode(page, '9001112233');
    await codeField(page).pressSequentially(await readCode(demo.world));
    await expect(page).toHaveURL(/profile/);
    await expect.poll(() => app.readStorage(`${bakery.id}_isClientBuyerLogin`)).toBe('true');
  });
});
