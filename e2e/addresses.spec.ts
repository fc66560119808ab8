/*
 * Checks three ways to enter an address: a pin on a map, a typed form and the lists of the till.
 * Each group names an organization that works its way, and the shared beforeEach opens a new
 * address there. Apart from the test of the second tap, the tests save the address, choose it for
 * an order and compare its separate fields, not just the line that the customer reads.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { grill } from '../demo-backend/organizations/grill.ts';
import { pizza } from '../demo-backend/organizations/pizza.ts';
import { expect, test } from './fixtures.ts';
import { addAddress, chooseAddress, openAddressList } from './steps/addresses.ts';

test.beforeEach(async ({ app, demo, organization, page }) => {
  await openAddressList(page, app, demo.world, organization!);
  await page.getByRole('button', { name: 'Добавить адрес' }).tap();
});

const door = { Квартира: '12', Подъезд: '3', Этаж: '4', 'Код домофона': '12К' };
const savedDoor = { apartment: '12', porch: '3', level: '4', door_phone: '12К' };

test.describe('on a map', () => {
  test.use({
    organization: pizza.id,
    permissions: ['geolocation'],
    geolocation: { latitude: 55.7512, longitude: 37.5986 },
  });

  test('sends an order to the house under the pin', async ({ demo, page }) => {
    const found = page.getByRole('textbox', { name: 'Город, улица, дом' });
    await expect(found).toHaveValue('Россия, Москва, Театральная, 216к2с1');
    await addAddress(page, door);
    const address = await chooseAddress(page, demo.world, 'Москва, Театральная 216к2с1, кв. 12');
    // The single text '216к2с1' has to come apart into house '216', bld '2' and str '1'.
    const house = { city: 'Москва', street: 'Театральная', house: '216', bld: '2', str: '1' };
    expect(address).toMatchObject({ ...house, ...savedDoor });
  });

  test('saves no other house than the typed one by a second tap', async ({ demo, page }) => {
    const found = page.getByRole('textbox', { name: 'Город, улица, дом' });
    await found.fill('Покровка 7');
    const save = page.getByRole('button', { name: 'Сохранить' });
    // Measured before the first tap, because the second goes to bare coordinates, 40 by 20 pixels
    // into the button, and does not wait for the button to be ready.
    const { x, y } = (await save.boundingBox())!;
    await save.tap();
    // However slow this machine is, the moment to look lasts until the second tap.
    await page.waitForFunction(() => {
      // As long as no such animation runs, the result is undefined and waitForFunction asks again.
      // Once found, it is paused and stays so until play is called below.
      const look = document.getAnimations().find((entry) => (entry as CSSAnimation).animationName === 'look');
      look?.pause();
      return look;
    });
    await page.touchscreen.tap(x + 40, y + 20);
    await expect(found).toHaveValue('Россия, Москва, Покровка, 65');
    const [{ buyer }] = demo.world.sessions.values();
    // Still only the address from before: the house that was found, 65, is not the typed 7, so the
    // second tap must not save it.
    expect(buyer!.addresses).toHaveLength(1);
    await page.evaluate(() => document.getAnimations().forEach((entry) => entry.play()));
    await save.tap();
    await expect.poll(() => buyer!.addresses.length).toBe(2);
  });
});

test.describe('in a form', () => {
  test.use({ organization: bakery.id });

  test('sends an order to the typed house', async ({ demo, page }) => {
    await addAddress(page, { Город: 'москва', Улица: 'проспект Мира', Дом: '5', Корпус: '2', ...door });
    const address = await chooseAddress(page, demo.world, 'Москва, Проспект Мира 5к2, кв. 12');
    // City and street were typed with a small first letter and are saved with a capital one; the
    // part that was not filled in is an empty string.
    const house = { city: 'Москва', street: 'Проспект Мира', house: '5', bld: '2', str: '' };
    expect(address).toMatchObject({ ...house, ...savedDoor });
  });
});

test.describe('from the lists of the till', () => {
  test.use({ organization: grill.id });

  test('sends an order to the chosen street', async ({ app, demo, page }) => {
    const moscow = page.getByRole('button', { name: 'Москва' });
    await page.getByRole('textbox', { name: 'Выберите город' }).tap();
    await expect(moscow).toBeVisible();
    // Closes the list, but not the form.
    await app.pressBack();
    await expect(moscow).toHaveCount(0);
    await page.getByRole('textbox', { name: 'Выберите город' }).tap();
    await moscow.tap();
    const street = page.getByRole('textbox', { name: 'Выберите улицу' });
    await expect(street).toBeFocused();
    // The typed letters stand inside the name and not at its start, and in another case: 'серп'
    // has to find 'Большая Серпуховская'.
    await street.fill('серп');
    await page.getByRole('button', { name: 'Большая Серпуховская' }).tap();
    await addAddress(page, { Дом: '14', ...door });
    const address = await chooseAddress(page, demo.world, 'Москва, Большая Серпуховская 14, кв. 12');
    expect(address).toMatchObject({ street: 'Большая Серпуховская', house: '14', ...savedDoor });
  });
});
