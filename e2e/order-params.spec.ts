/*
 * A new guest of the bakery signs in with a phone code, puts bread into the cart and chooses
 * delivery, then changes to takeaway. After each choice the test compares two sides: the line on
 * the screen and the order state in the demo backend's session. The order is then paid in cash and
 * placed.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';
import { addAddress } from './steps/addresses.ts';
import { expectPlaced, goToCart, goToCheckout, payWith } from './steps/checkout.ts';
import { askForCode, codeField, readCode } from './steps/login.ts';
import { dish, expectCart, orderButton, pickUpAt } from './steps/order.ts';
import { screen } from './steps/screen.ts';

test.use({ organization: bakery.id });

test('lets a new guest order to his door, and then rather fetch it himself', async ({ app, demo, page }) => {
  const tap = (name: string) => page.getByRole('button', { name }).tap();
  const orderLine = screen(page).locator('order-params-button');
  // Read anew on each call, so that `expect.poll` can wait until the choice has reached the
  // backend. Taking the first session presumes that this test has opened just one.
  const order = () => [...demo.world.sessions.values()][0].state;

  await app.open();
  await page.locator('app-bottom-menu').getByText('Меню').tap();
  await askForCode(page, '9051234567');
  await codeField(page).pressSequentially(await readCode(demo.world));
  await tap('Пропустить');
  await tap('OK');
  await dish(page, 'Хлеб на закваске').getByRole('button', { name: 'В корзину' }).tap();
  // Nothing says yet how the bread gets to him, so the way on stays shut until the address below
  // is picked.
  await expect(page.getByRole('button', { name: 'Продолжить' })).toBeDisabled();
  await tap('Выбрать адрес доставки');
  await tap('Добавить адрес');
  await addAddress(page, { Город: 'Москва', Улица: 'Тверская', Дом: '5' });
  await page.getByRole('radio', { name: 'Москва, Тверская 5' }).tap();
  await tap('Продолжить');
  await expectCart(page, '180 ₽');
  await expect(orderLine).toHaveText(/Доставка.*Москва, Тверская 5/);
  const [address] = [...demo.world.sessions.values()][0].buyer!.addresses;
  await expect.poll(order).toMatchObject({ type: 'delivery', address_id: address.id });

  await orderLine.getByRole('button').tap();
  await pickUpAt(page, 'Кафе на Тверской');
  await expect(orderLine).toHaveText(/Самовывоз.*Кафе на Тверской/);
  await expect
    .poll(order)
    .toMatchObject({ type: 'takeaway', takeaway_physical_sale_point_id: bakery.venues[0].id });
  await goToCart(page);
  await goToCheckout(page);
  await payWith(page, 'Наличными');
  // This first tap only leads to the question for a name; the tap after it is filled in places the
  // order.
  await orderButton(page).tap();
  // The café has to know whom to call.
  await page.getByRole('textbox', { name: 'Имя' }).fill('Ира');
  await tap('Применить');
  await orderButton(page).tap();
  await expectPlaced(page, '180 ₽');
});
