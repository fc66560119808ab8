/*
 * Looks for cafés in the list and on the map of the main page, as a customer whose city is Moscow.
 * The list is narrowed by a search or ordered by distance, and the map is moved and tapped.
 */
import { foodCourt } from '../demo-backend/organizations/food-court.ts';
import { MOSCOW } from '../demo-backend/town/cities.ts';
import { expect, test } from './fixtures.ts';
import { swipe } from './steps/swipe.ts';

test.use({ organization: foodCourt.id });

test.beforeEach(async ({ app }) => {
  // The city has to be set before the app opens, so that it starts with the cafés of Moscow.
  (await app.handTo('79001112233')).state.city_id = MOSCOW;
  await app.open();
});

test('finds a café by a part of its street and opens it', async ({ page }) => {
  const places = page.locator('main-page-map').getByRole('listitem');
  await expect(places).toHaveCount(5);
  await page.getByRole('searchbox').fill('бронная');
  await expect(places).toHaveCount(1);
  await places.getByRole('button', { name: 'Кафе на Патриарших' }).tap();
  await expect(page.locator('ion-modal')).toBeVisible();
});

test('comes closer to a group of cafés and opens one on the map', async ({ page }) => {
  const map = page.locator('yandex-map');
  const cafe = map.getByRole('button', { name: 'Кафе на Покровке' });
  // Four of the cafés share one mark at first. The tap brings the map closer, until the single
  // café has a mark of its own.
  await map.getByRole('button', { name: /точек: 4/ }).tap();
  await expect(cafe).toBeInViewport();
  // The finger comes down on the mark itself, and yet it only moves the map.
  const before = (await cafe.boundingBox())!;
  await swipe(cafe, { x: -60, y: 40 });
  // The finger goes 60 pixels to the left, and the mark must follow by more than 40. A swipe that
  // counted as a tap would have opened a sheet.
  await expect.poll(async () => (await cafe.boundingBox())!.x).toBeLessThan(before.x - 40);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await cafe.tap();
  await expect(page.locator('ion-modal')).toBeVisible();
});

test.describe('with the position allowed', () => {
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.7512, longitude: 37.5986 } });

  test('lists the nearest café first', async ({ page }) => {
    const places = page.locator('main-page-map').getByRole('listitem');
    await expect(places.first()).toContainText('Кафе на Арбате');
    await expect(places.last()).toContainText('Кафе в терминале');
  });
});
