import { expect, test } from './fixtures.ts';

test('starts in the folder it was deployed to', async ({ demo, page }) => {
  const [, second] = demo.world.organizations.keys();
  const missing: string[] = [];
  page.on('response', (response) => response.status() < 400 || missing.push(response.url()));
  await page.goto(`${demo.url}/app/${second}/`);
  await expect(page.locator('ion-router-outlet')).toBeAttached();
  expect(missing).toEqual([]);
});
