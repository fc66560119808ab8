/*
 * Keeps the app usable when the maps script does not load: places are still listed with their
 * addresses, and a delivery address can still be entered. The script is cut off before each test,
 * and the two groups differ in their organization, which is set for a group as a whole.
 */
import { foodCourt } from '../demo-backend/organizations/food-court.ts';
import { pizza } from '../demo-backend/organizations/pizza.ts';
import { MOSCOW } from '../demo-backend/town/cities.ts';
import { expect, test } from './fixtures.ts';
import { addAddress, chooseAddress, openAddressList } from './steps/addresses.ts';
import { screen } from './steps/screen.ts';

// A deployment may do without the outside maps script, and a bad connection can take it.
test.beforeEach(({ page }) => page.route('**/maps/script.js', (route) => route.abort()));

test.describe('without maps', () => {
  test.use({ organization: foodCourt.id });

  test('places are listed, and their page tells the address', async ({ app, page }) => {
    // Looked up anew at each check, so it can be named before the app is open.
    const places = screen(page).getByRole('listitem');
    (await app.handTo('79001112233')).state.city_id = MOSCOW;
    await app.open();
    await expect(places).toHaveCount(5);

    await app.open('/sale_point/list');
    const list = page.locator('app-sale-point-list');
    await expect(list.getByRole('listitem')).toHaveCount(5);
    await expect(list.getByText('Карта сейчас недоступна')).toBeVisible();
    // A switch to the map would lead nowhere, so it must be gone and not just fail when tapped.
    await expect(list.getByRole('button', { name: 'На карте' })).toHaveCount(0);

    // A link straight to the map still has to end at something useful, here the written address.
    await app.open('/sale_point/show/tverskaya/map');
    await expect(page.locator('app-sale-point-show').getByText('Тверская, 25')).toBeVisible();
  });
});

test.describe('without maps', () => {
  test.use({ organization: pizza.id });

  test('an address is typed where it would be found on one', async ({ app, demo, page }) => {
    await openAddressList(page, app, demo.world, pizza.id);
    await page.getByRole('button', { name: 'Добавить адрес' }).tap();
    // Without a map to point at, city, street and house are typed into fields of their own.
    await addAddress(page, { Город: 'Москва', Улица: 'Арбат', Дом: '12' });
    const address = await chooseAddress(page, demo.world, 'Москва, Арбат 12');
    // Compares the parts one by one, so an address kept as a single line would not do. Further
    // fields are allowed.
    expect(address).toMatchObject({ city: 'Москва', street: 'Арбат', house: '12' });
  });
});
