/*
 * Places orders in each way the checkout knows here: takeaway, delivery and preorder, by cash,
 * saved card or new card. The tests share one path: fillCart starts the app with a dish in the
 * cart, goToCheckout moves on, the order button sends, and expectPlaced reads the result. Several
 * then look into the buyer's purchases in the demo world, where the newest comes first. The others
 * disturb that path with hasty taps, a declined card, an unknown promo code, a sold-out dish or a
 * courier who has raised his price.
 */
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { grill } from '../demo-backend/organizations/grill.ts';
import { expect, test } from './fixtures.ts';
import { checkout, expectPlaced, fillCart, goToCheckout, payWith } from './steps/checkout.ts';
import { orderButton } from './steps/order.ts';
import { bankPage } from './steps/payment.ts';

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
  // 569,7 less a tenth, 56,97, and less 50 bonuses is 462,73. The same amount has to appear on the
  // button, in the result and in the purchase.
  await expect(orderButton(page)).toContainText('462,73 ₽');
  await orderButton(page).tap();
  await expectPlaced(page, '462,73 ₽');
  const [{ purchases }] = demo.world.buyersOf(coffee);
  expect(purchases[0]).toMatchObject({ paid: 462.73, writtenOff: 50, order: { kind: 'takeaway' } });
});

test('orders nothing by impatient taps that were meant for the cart', async ({ app, demo, page }) => {
  await fillCart(page, app, demo.world, coffee);
  // Measured while the cart is still open, because the taps are aimed at the place of its button
  // and not at that of the next page.
  const { x, y } = (await orderButton(page).boundingBox())!;
  // Where the finger still is when the next page comes up under it.
  const isButtonHit = page.evaluate(
    ([x, y]) =>
      new Promise((resolve) => {
        // Looked up anew each time, as the element under this point changes with the page.
        const hit = () => document.elementFromPoint(x, y)!;
        const isButton = () => !!hit().closest('button');
        // Asks again with every frame until the checkout lies under the point and its animation
        // has begun. A single look could come too early and find the button of the cart.
        const look = () => {
          const moment = document
            .getAnimations()
            .find((animation) => (animation as CSSAnimation).animationName === 'look');
          if (!moment || !hit().closest('app-shop-order')) return requestAnimationFrame(look);
          if (isButton()) return resolve('the second tap');
          // A third tap, right before the button would hear again.
          moment.currentTime = 790;
          hit().dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
          // The 100 ms carry the animation from 790 past the moment when the button would have
          // listened. If the press has started it again, the point still hits no button and the
          // answer is false; otherwise the text names the tap that got through.
          return setTimeout(() => resolve(isButton() && 'the third tap'), 100);
        };
        look();
      }),
    [x + 50, y + 20],
  );
  // The watcher above has not been awaited, so it is already running in the page when the checkout
  // appears. Awaited earlier, it would wait for a page that nobody opens.
  await goToCheckout(page);
  expect(await isButtonHit).toBe(false);
  await payWith(page, 'Наличными');
  await orderButton(page).tap();
  await expectPlaced(page, '569,7 ₽');
  await page.goBack();
  await expect(page).toHaveURL(/shop\/cart$/);
});

test('leads back from the result to the main page, with the time that the customer has chosen', async ({
  app,
  demo,
  page,
}) => {
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  await payWith(page, 'Наличными');
  // Read before the order is sent. Should the page show no time, the search below would be for the
  // word undefined and fail.
  const [dueTime] = /\d\d:\d\d/.exec(await checkout(page).innerText()) ?? [];
  // The order really reaches the backend, but its answer loses the shipping date. So the time in
  // the result must come from what the app itself remembers of the choice.
  await page.route('**/shop-place-order', async (route) => {
    const response = await route.fetch();
    const { shipping_date: _, ...answer } = (await response.json()) as Record<string, unknown>;
    await route.fulfill({ response, json: answer });
  });
  await orderButton(page).tap();
  await expect(page.locator('app-shop-order-result-modal').getByText(`${dueTime}`)).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/main$/);
  await expect(page.locator('app-active-orders-widget')).toContainText('569,7 ₽');
});

test('orders to the door with the saved card', async ({ app, demo, page }) => {
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  await checkout(page).getByRole('button', { name: 'Доставка' }).tap();
  // A delivery without an address can't be ordered.
  await expect(orderButton(page)).toBeDisabled();
  await checkout(page).getByRole('button', { name: 'Выбрать адрес доставки' }).tap();
  await page.getByRole('radio', { name: /Большая Ордынка/ }).tap();
  await expect(checkout(page)).toContainText('Картой онлайн, **** 1234');
  // 149 ₽ more than the same cart costs to take away: 569,7 + 149 = 718,7.
  await expect(orderButton(page)).toContainText('718,7 ₽');
  await orderButton(page).tap();
  await expectPlaced(page, '718,7 ₽');
  const [{ purchases }] = demo.world.buyersOf(coffee);
  expect(purchases[0]).toMatchObject({
    paid: 718.7,
    order: { kind: 'delivery', address: { id: 'anna-home' } },
  });
});

test('orders ahead with a new card that the bank declines at first', async ({ app, demo, page }) => {
  const [buyer] = demo.world.buyersOf(coffee);
  // Taken away before the app starts, so that there is no saved card to pay with and the order
  // leads to the page of the bank.
  buyer.cards = [];
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  await checkout(page).getByRole('button', { name: 'Предзаказ' }).tap();
  await checkout(page).getByRole('button', { name: 'Выбрать адрес предзаказа' }).tap();
  await page.getByRole('radio', { name: 'Кафе на Арбате' }).tap();
  await orderButton(page).tap();
  await bankPage(page).getByRole('button', { name: 'Отклонить' }).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  await orderButton(page).tap();
  await bankPage(page).getByRole('button', { name: 'Оплатить 569,7 ₽' }).tap();
  await expectPlaced(page, '569,7 ₽');
  expect(buyer.purchases[0]).toMatchObject({ paid: 569.7, order: { kind: 'preorder' } });
  // What was declined is no order, or a cancelled one.
  const [, { order }] = buyer.purchases;
  // The second purchase is either the declined try or something older. Anything but a preorder
  // gives false at once, and so does a cancelled one.
  expect(order?.kind === 'preorder' && order.status !== 'cancelled').toBe(false);
});

test('lets the customer remove a promo code that nobody knows', async ({ app, demo, page }) => {
  await fillCart(page, app, demo.world, coffee);
  const cart = page.locator('app-shop-cart');
  await cart.getByRole('textbox', { name: 'Промокод' }).fill('ЛЕТО-1990');
  await cart.getByRole('button', { name: 'Применить' }).tap();
  await goToCheckout(page);
  const order = checkout(page).getByRole('button', { name: 'Оформить заказ' });
  // The unknown code did not keep him from the checkout, but it blocks the order until it is
  // removed.
  await expect(order).toBeDisabled();
  await checkout(page).getByRole('button', { name: 'Убрать промокод «ЛЕТО-1990»' }).tap();
  await expect(order).toBeEnabled();
});

test('keeps the cart when its last dish has run out meanwhile', async ({ app, demo, page }) => {
  await fillCart(page, app, demo.world, coffee);
  await goToCheckout(page);
  await payWith(page, 'Наличными');
  const [{ purchases }] = demo.world.buyersOf(coffee);
  const orderedBefore = purchases.length;
  // Changed with the checkout already open, so the page learns of it when the order is refused.
  demo.world.stockOf(coffee).set('cheese', 0);
  await orderButton(page).tap();
  await expect(checkout(page)).toContainText('Сыр с козьей фермы: Закончилось');
  await expect(orderButton(page)).toBeDisabled();
  expect(purchases).toHaveLength(orderedBefore);
  await page.goBack();
  // The dish stays in the cart, marked as sold out, instead of vanishing from it.
  await expect(page.locator('app-shop-cart .sold-out')).toContainText('Сыр с козьей фермы');
});

test.describe('with an outside courier', () => {
  test.use({ organization: grill.id });

  test('orders only once the customer has seen what the courier asks by now', async ({ app, demo, page }) => {
    await fillCart(page, app, demo.world, grill, ['desserts', 'Чизкейк с ягодами']);
    await goToCheckout(page);
    await checkout(page).getByRole('button', { name: 'Доставка' }).tap();
    await checkout(page).getByRole('button', { name: 'Выбрать адрес доставки' }).tap();
    await page.getByRole('radio', { name: /Большая Ордынка/ }).tap();
    await expect(orderButton(page)).toContainText('620 ₽');
    // This tap orders nothing: it brings the news that the delivery costs 40 ₽ more. Only after
    // the customer has closed the notice and seen 660 ₽ on the button does the next tap count.
    await orderButton(page).tap();
    const notice = page.locator('app-delivery-information-modal');
    await expect(notice).toContainText('Стоимость доставки изменилась');
    await notice.getByRole('button', { name: 'Закрыть' }).tap();
    await expect(orderButton(page)).toContainText('660 ₽');

    // The next run of the app still knows where the courier has to go.
    await app.open('/shop/cart');
    // The routes stand behind a #, where a new address alone need not load the page again. The
    // reload makes sure of a new run.
    await page.reload();
    await expect(page.locator('app-shop-cart order-params-button')).toContainText('Доставка');
    await goToCheckout(page);
    await expect(orderButton(page)).toContainText('660 ₽');
    await orderButton(page).tap();
    await expectPlaced(page, '660 ₽');
  });
});
