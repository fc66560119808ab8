import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { checkout, expectPlaced, fillCart, goToCheckout } from './steps/checkout.ts';
import { orderButton } from './steps/order.ts';
import { bankPage } from './steps/payment.ts';

test.use({ organization: coffee.id });

test('tells marketing of an order, step by step', async ({ app, demo, page }) => {
  const [buyer] = demo.world.buyersOf(coffee);
  buyer.cards = [];
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  await checkout(page).getByRole('button', { name: 'Доставка' }).tap();
  await checkout(page).getByRole('button', { name: 'Выбрать адрес доставки' }).tap();
  await page.getByRole('radio', { name: /Большая Ордынка/ }).tap();
  await orderButton(page).tap();
  await bankPage(page)
    .getByRole('button', { name: /^Оплатить/ })
    .tap();
  await expectPlaced(page, '718,7 ₽');

  const events = () => demo.world.events.map(({ event }) => event);
  const steps = () =>
    events()
      .filter(({ ecom_event_name }) =>
        ['ecom_visit', 'goal', 'order.status'].includes(String(ecom_event_name)),
      )
      .map(
        ({ ecom_visit_url, payload }) =>
          (payload as { code?: string })?.code ?? String(ecom_visit_url).split('#')[1],
      );
  // The last ones leave with the next sign that the app is open.
  await expect.poll(() => steps().at(-1), { timeout: 20_000 }).toBe('main');
  expect(steps().slice(steps().indexOf('add_to_cart'))).toEqual([
    'add_to_cart',
    '/shop/cart',
    'cart',
    '/shop/order',
    'select_payment_method',
    'delivery',
    '/shop/order/delivery-address-list-modal',
    'select_delivery_address',
    'place_order',
    '/shop/order',
    'payment',
    '/shop/order/shop-payment-modal',
    'pay_order',
    '/shop/order/shop-order-result-modal',
    '/main',
    'main',
  ]);
  expect(events().find(({ ecom_event_name }) => ecom_event_name === 'order.status')?.payload).toMatchObject({
    order_id: buyer.purchases[0].order?.id,
    payment: { type: 'CARD_ONLINE', sum: 718.7 },
    delivery: { type: 'DELIVERY' },
  });
  const carts = events().filter(({ ecom_event_name }) => ecom_event_name === 'cart.state');
  expect(carts.at(-1)?.payload).toMatchObject({ sum: 0, items: [] });
});
