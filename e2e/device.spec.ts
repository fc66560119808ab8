import { expect, test } from './fixtures.ts';

test('stays the same device for the backend through a restart', async ({ app, demo, page }) => {
  await app.open();
  await expect.poll(() => [...demo.world.sessions.keys()]).toHaveLength(1);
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
