/*
 * Fills a cart, lets the stock shrink behind the customer's back, and compares each sum on the
 * page with a known amount. He first puts right what can't be had, then adds a promo code and
 * bonuses, changes a quantity on the way to the checkout, and finally empties the cart. The steps
 * build on each other: every amount depends on the dishes and discounts left by the lines before
 * it.
 */
import type { Page } from '@playwright/test';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { dish, openForTakeaway, orderButton } from './steps/order.ts';
import { screen } from './steps/screen.ts';

test.use({ organization: coffee.id });

/**
 * The categories are tapped in the order given, each on the screen that the last one opened, so a
 * path leads from the outer category to the inner one. Without categories it stops at the menu
 * itself.
 */
const menuPage = async (page: Page, ...categories: string[]) => {
  const menu = screen(page).locator('app-bottom-menu');
  await menu.getByRole('button', { name: 'Меню' }).tap();
  for (const name of categories) {
    await screen(page).locator('app-shop-category').getByRole('button', { name }).tap();
  }
};
const add = (page: Page, name: string) => dish(page, name).getByRole('button', { name: 'В корзину' }).tap();

/** What stands beside this word among the sums. */
const total = (page: Page, name: string) =>
  page.locator('app-shop-cart-totals div', { hasText: name }).locator('dd');

test('asks for exactly what the backend does, whatever the customer changes', async ({ app, demo, page }) => {
  await openForTakeaway(app, demo.world, coffee);
  await menuPage(page, 'С собой домой', 'Сыр и сладости');
  await add(page, 'Сыр с козьей фермы');
  await menuPage(page, 'Десерты');
  await add(page, 'Два эклера');
  await add(page, 'Чизкейк с ягодами');
  // That makes two cheesecakes. With one left in stock the cart has to refuse the second, while
  // the eclair is gone altogether.
  await dish(page, 'Чизкейк').getByRole('button', { name: 'Больше' }).tap();
  // Somebody else was faster.
  demo.world.stockOf(coffee).set('cheesecake', 1).set('eclair', 0);
  const order = orderButton(page);
  await order.tap();

  const cart = page.locator('app-shop-cart');
  const refused = cart.locator('app-shop-cart-inactive-products');
  await expect(refused).toContainText('Осталось: 1 шт');
  await expect(order).toBeDisabled();
  // From two to one: what remains can be had, so the cheesecake moves back among the ordinary
  // products. The eclair can't be reduced to anything and is removed next.
  await refused.getByRole('button', { name: 'Меньше' }).tap();
  await expect(cart.locator('app-shop-cart-products')).toContainText('Чизкейк');
  await refused.getByRole('button', { name: 'Убрать недоступное' }).tap();
  await expect(refused).toHaveCount(0);
  await expect(order).toContainText('929,7 ₽');

  const promocode = cart.getByRole('textbox', { name: 'Промокод' });
  await promocode.fill('ПИР');
  await promocode.press('Enter');
  await expect(cart.getByText('Не выполнены условия акции')).toBeVisible();
  await promocode.fill('ВКУСНО');
  await cart.getByRole('button', { name: 'Применить' }).tap();
  await expect(cart.getByText('Применен', { exact: true })).toBeVisible();
  await cart.getByRole('textbox', { name: 'Списать бонусы' }).fill('100');
  await cart.getByRole('button', { name: 'Списать' }).tap();
  await expect(total(page, 'Оплата бонусами')).toHaveText('−100 ₽');
  await expect(total(page, 'Сумма заказа')).toHaveText('929,7 ₽');
  await expect(total(page, 'Скидка')).toHaveText('−92,97 ₽');
  // A tenth of 929,7 is 92,97, and 929,7 − 92,97 − 100 = 736,73. The bonuses do not make the
  // discount smaller.
  await expect(total(page, 'Итого')).toHaveText('736,73 ₽');

  // The order is made at the price of the last tap, and the customer finds the cart as he has left it.
  await cart.getByRole('button', { name: 'Больше' }).first().tap();
  await order.tap();
  await expect(page).toHaveURL(/shop\/order$/);
  await page.goBack();
  // The last tap counts with its discount: 1119,6 − 111,96 − 100 = 907,64.
  await expect(order).toContainText('907,64 ₽');
  await expect(promocode).toHaveValue('ВКУСНО');

  await cart.getByRole('button', { name: 'Очистить корзину' }).tap();
  await page.getByRole('button', { name: 'Очистить', exact: true }).tap();
  await expect(cart.getByText('Корзина пуста')).toBeVisible();
  // The page of the empty cart offers dishes, too, so there is no need to go back to the menu.
  await add(page, 'Тыквенный суп');
  await expect(order).toContainText('330 ₽');
});
