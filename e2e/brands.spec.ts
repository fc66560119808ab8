/*
 * Follows a cart that belongs to one brand of a food court. It is written into storage as an
 * earlier run would have left it, and the app is started on top of it. Its own brand opens at
 * once, another brand asks first: cancelling keeps the cart, agreeing empties it.
 */
import { foodCourt } from '../demo-backend/organizations/food-court.ts';
import { MOSCOW } from '../demo-backend/town/cities.ts';
import { expect, test } from './fixtures.ts';

test.use({ organization: foodCourt.id });

test('keeps a cart for its brand, also over a restart, and asks before another one gets it', async ({
  app,
  demo,
  page,
}) => {
  const [{ phone }] = demo.world.buyersOf(foodCourt);
  await app.openAs(phone);
  // The session exists once the app has been opened, so this comes after openAs. Its city has to
  // match the cityId of the cart below.
  const [session] = demo.world.sessions.values();
  session.state.city_id = MOSCOW;
  const rolls = demo.world.idForApps('rolls');
  const cart = {
    count: 1,
    sum: 490,
    products: {
      [rolls]: { product: { id: rolls, price: 490 }, features: {}, count: 1, sum: 490 },
    },
    params: { brandId: rolls, cityId: MOSCOW },
  };
  const key = `${foodCourt.id}_cart`;
  // The run that ends here would write its own cart over it.
  await page.goto(`${app.address}environment.js`);
  await app.writeStorage(key, JSON.stringify(cart));
  await app.open('/shop/category-list');

  const brand = (name: string) => page.locator('app-brands-list').getByRole('button', { name });
  const catalogue = /#\/shop\/category-list/;
  await brand('Роллы').tap();
  await expect(page).toHaveURL(catalogue);
  // No question came up for the cart's own brand, and its dishes are still there.
  expect(await app.readStorage(key)).toContain('"sum":490');

  await app.pressBack();
  await brand('Сочно!').tap();
  await page.getByRole('button', { name: 'Отменить' }).tap();
  // The list of brands lies under the alert, so the address alone would not tell that the alert
  // has gone.
  await expect(page.locator('ion-alert')).toBeHidden();
  await expect(page).toHaveURL(/#\/brands\/list/);
  expect(await app.readStorage(key)).toContain('"sum":490');

  await brand('Сочно!').tap();
  await page.getByRole('button', { name: 'Новый заказ' }).tap();
  await expect(page).toHaveURL(catalogue);
  // Polled, because the emptied cart may be written a moment after the page has changed.
  await expect.poll(() => app.readStorage(key)).toContain('"products":{}');
});
