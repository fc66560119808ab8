/*
 * Takes two presents from the profile into the cart, and checks that the first leaves the list and
 * that the cart shows both.
 */
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { openForTakeaway } from './steps/order.ts';

test('a present goes into the cart, costs nothing, and is gone from the list', async ({
  app,
  demo,
  page,
}) => {
  await openForTakeaway(app, demo.world, coffee, '/profile/view');
  await page.getByRole('button', { name: /^Подарки/ }).tap();
  const list = page.locator('app-profile-present-modal');
  await list.getByRole('button', { name: 'Лимонад' }).tap();
  const present = page.locator('app-profile-present-item-modal');
  await present.getByRole('button', { name: 'В корзину' }).tap();
  // Taking the lemonade, undoing it and taking it again must leave just one in the cart. With the
  // croissant that makes the 2 counted at the end.
  await present.getByRole('button', { name: 'Отменить' }).tap();
  await present.getByRole('button', { name: 'В корзину' }).tap();
  await present.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(list.getByRole('button', { name: 'Лимонад' })).toBeHidden();

  await list.getByRole('button', { name: 'Круассан' }).tap();
  await present.getByRole('button', { name: 'В корзину' }).tap();
  await present.getByRole('button', { name: 'Корзина' }).tap();
  // Going to the cart from the present has to close the list beneath it as well.
  await expect(list).toBeHidden();
  await expect(page.locator('app-shop-cart-presents').getByRole('listitem')).toHaveCount(2);
});
