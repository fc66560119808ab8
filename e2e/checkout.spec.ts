import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { expectPlaced, fillCart, goToCheckout, orderButton, payWith } from './steps/checkout.ts';

test.use({ organization: coffee.id });

test('orders for cash, with bonuses and a promo code', async ({ app, demo, page }) => {
  await fillCart(page, app, demo.world, coffee);
  const cart = page.locator('app-shop-cart');
  await cart.getByRole('textbox', { name: 'Промокод' }).fill('ВКУСНО');
  await cart.getByRole('button', { name: 'Применить' }).tap();
  await cart.getByRole('textbox', { name: 'Списать бонусы' }).fill('50');
  await cart.getByRole('button', { name: 'Списать' }).tap();
  await expect(cart).toContainText('Оплата бонусами');
  await goToCheckout(page);
  await payWith(page, 'Наличными');
  await orderButton(page).tap();
  await expectPlaced(page, '462,73 ₽');
  const [buyer] = demo.world.buyersOf(coffee);
  expect(buyer.purchases[0]).toMatchObject({ paid: 462.73, writtenOff: 50, order: { kind: 'takeaway' } });
});
