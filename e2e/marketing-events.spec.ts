/*
 * Follows one order from the cart to the payment and compares the events that the demo backend has
 * gathered for marketing. The whole purchase is made first, and only then are the events read, as
 * steps in their order and as sums of the cart.
 */
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { checkout, expectPlaced, fillCart, goToCheckout } from './steps/checkout.ts';
import { orderButton } from './steps/order.ts';
import { bankPage } from './steps/payment.ts';

test.use({ organization: coffee.id });

test('tells marketing of an order, step by step', async ({ app, demo, page }) => {
  const [buyer] = demo.world.buyersOf(coffee);
  // Without a saved card the payment leads to the bank's page, where the test pays below.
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
  // Makes one text of each event: the code from its payload if there is one, title and path for a
  // visit, such as "Корзина /shop/cart", and otherwise the event's name.
  const steps = () =>
    events()
      .filter(({ ecom_event_name }) =>
        ['ecom_visit', 'goal', 'order.status'].includes(String(ecom_event_name)),
      )
      .map(
        ({ ecom_event_name, ecom_visit_url, ecom_page_title, payload }) =>
          (payload as { code?: string })?.code ??
          (ecom_event_name === 'ecom_visit'
            ? `${String(ecom_page_title)} ${String(ecom_visit_url).split('#')[1]}`
            : ecom_event_name),
      );
  // The last ones leave with the next sign that the app is open.
  const order = () => steps().slice(steps().findLastIndex((step) => String(step).includes('/product-list/')));
  // Compares from the last visit to a product list on, so earlier steps don't matter. It polls
  // because events may come in late.
  await expect.poll(order).toEqual([
    // Its title comes with the page's data.
    ` /shop/product-list/${demo.world.idForApps('deli')}`,
    'catalog',
    'add_to_cart',
    'Корзина /shop/cart',
    'cart',
    'Оформить заказ /shop/order',
    'select_payment_method',
    'delivery',
    'Оформить заказ /shop/order/delivery-address-list-modal',
    'select_delivery_address',
    'place_order',
    'order.status',
    'payment',
    'Оформить заказ /shop/order/shop-payment-modal',
    'pay_order',
    'Оформить заказ /shop/order/shop-order-result-modal',
    'Тёплая кружка /main',
    'main',
  ]);
  expect(events().find(({ ecom_event_name }) => ecom_event_name === 'order.status')?.payload).toMatchObject({
    order_id: demo.world.idForApps(buyer.purchases[0].order!.id),
    payment: { type: 'CARD_ONLINE', sum: 718.7 },
    delivery: { type: 'DELIVERY' },
  });
  const carts = events().filter(({ ecom_event_name }) => ecom_event_name === 'cart.state');
  // An empty cart gives 0, the goods 569.7, and 149 for the courier makes 718.7. After the order
  // the cart is back at 0.
  const sums = carts.map(({ payload }) => (payload as { sum: number }).sum);
  // From the last start on. The courier comes into the cart with the delivery.
  expect(sums.slice(-4)).toEqual([0, 569.7, 718.7, 0]);
});
