/*
 * Covers the list of a chain's places, their pages, the map and the choice of a café for a
 * pick-up. What the customer sees is read from the page, and what he has chosen from the state of
 * the backend's session. The helpers at the top serve several tests: they find open sheets and
 * list rows, check a finished choice and record calls to the phone. Position, city and faults have
 * to be set before the step that uses them.
 */
import type { Page } from '@playwright/test';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { foodCourt } from '../demo-backend/organizations/food-court.ts';
import { organizations } from '../demo-backend/organizations/index.ts';
import { placeOf } from '../demo-backend/organizations/venue.ts';
import { MOSCOW } from '../demo-backend/town/cities.ts';
import type { World } from '../demo-backend/world.ts';
import { expect, test } from './fixtures.ts';
import { openPicker, takeAwayOnly } from './steps/sale-points.ts';

const phone = '79001112233';
const sheets = (page: Page) => page.locator('ion-modal');
const rows = (page: Page) => page.locator('app-sale-point-list').getByRole('listitem');

/**
 * Checks a choice from the outside in: the sheets have closed, the catalogue is open and the
 * backend has the café. The state is polled because its request may arrive after the page has
 * changed. The object taken from the session is a live one, so each look sees its present value.
 */
async function expectPickUpAt(page: Page, { sessions }: World, id: string): Promise<void> {
  await expect(sheets(page)).toHaveCount(0);
  await expect(page).toHaveURL(/shop\/category-list/);
  const [{ state }] = sessions.values();
  await expect.poll(() => state.takeaway_physical_sale_point_id).toBe(id);
}

/** What the app hands over to other apps of the phone. */
async function listenToPhone(page: Page): Promise<() => Promise<unknown[]>> {
  await page.evaluate(() => {
    const calls: unknown[] = [];
    Object.assign(window, { calls });
    addEventListener('message', ({ data }: MessageEvent<{ deviceCall?: string; value?: unknown }>) => {
      if (data.deviceCall === 'AppLauncher.openUrl') calls.push(data.value);
    });
  });
  return () => page.evaluate(() => (window as unknown as { calls: unknown[] }).calls);
}

test.describe('the places of a chain', () => {
  test.use({
    organization: bakery.id,
    permissions: ['geolocation'],
    geolocation: { latitude: 55.7512, longitude: 37.5986 },
  });

  test('stand nearest first, are found by their street, and tell all about themselves', async ({
    app,
    page,
  }) => {
    await app.open();
    await page.getByRole('button', { name: 'Пекарни' }).tap();
    await expect(rows(page).first()).toContainText('Кафе на Арбате');
    // Measured from the position given to the browser above.
    await expect(rows(page).first()).toContainText('1.3 км');
    await expect(rows(page).last()).toContainText('Круглосуточно');
    // The street is typed in capitals, so the search must not mind the case.
    await page.getByRole('searchbox').fill('ТВЕРСКАЯ');
    await expect(rows(page)).toHaveCount(1);

    // The second tap of a double one opens no second sheet.
    await rows(page).getByRole('button').dblclick();
    await expect(sheets(page)).toHaveCount(1);
    const calls = await listenToPhone(page);
    await sheets(page).getByRole('button', { name: 'Проложить маршрут' }).tap();
    // The expected point comes from the helper of the demo data, so it need not be copied here.
    const [latitude, longitude] = placeOf({ street: 'Тверская, 25', cityId: '1' })!;
    await expect.poll(calls).toEqual([{ url: `geo:${latitude},${longitude}` }]);
    await sheets(page).getByRole('button', { name: 'Забронировать стол' }).tap();
    // Nobody has logged in, so booking a table leads to the login first.
    await expect(page.locator('app-login-modal')).toBeVisible();
  });

  test('can be loaded anew when the first try has failed', async ({ app, demo, page }) => {
    demo.world.faults = [{ operation: 'sale-point-list', error: 'Список ещё пишется' }];
    await app.open();
    await page.getByRole('button', { name: 'Пекарни' }).tap();
    await expect(page.getByText('Список ещё пишется')).toBeVisible();
    demo.world.faults = [];
    await page.getByRole('button', { name: 'Попробовать снова' }).tap();
    await expect(rows(page)).toHaveCount(bakery.venues.length);
  });

  test('have a page that links lead to, with their phone and their place', async ({ app, page }) => {
    await app.open('/sale_point/show/tverskaya/map');
    await page.locator('yandex-map .marks').getByRole('button').tap();
    await expect(page.locator('yandex-map')).toContainText('Тверская, 25');
    await page.getByRole('button', { name: 'Информация' }).tap();
    await expect(page.getByRole('link', { name: 'Позвонить' })).toHaveAttribute('href', 'tel:+74950000000');
    // The wait begins before the tap, otherwise a window that opens quickly would be missed. The
    // ride starts from the customer's own position, the one given to the browser.
    const taxi = page.waitForEvent('popup');
    await page.getByRole('button', { name: 'Вызвать такси' }).tap();
    await expect((await taxi).getByText('55.7512, 37.5986 →')).toBeVisible();

    // Nobody could see on a map where this one is.
    await app.open('/sale_point/show/airport/map');
    await expect(page.getByRole('heading', { name: 'Кафе в терминале' })).toBeVisible();
  });
});

test.describe('the map', () => {
  test.use({ organization: coffee.id });

  test('shows what is searched for, and lists the cafés of one house', async ({ app, page }) => {
    // The session is handed over with its city already set, so no question about the city gets in
    // the way.
    (await app.handTo(phone)).state.city_id = MOSCOW;
    await app.open('/sale_point/list');
    const map = page.locator('yandex-map');
    const search = page.getByRole('searchbox');

    await search.fill('тверск');
    await map.getByRole('button', { name: 'Кафе на Тверской' }).tap();
    await sheets(page).getByRole('button', { name: 'Подробнее' }).tap();
    // The details open above the card of the place. Closing the upper sheet must take the lower
    // one along.
    await expect(sheets(page)).toHaveCount(2);
    await sheets(page).last().getByRole('button', { name: 'Закрыть' }).tap();
    await expect(sheets(page)).toHaveCount(0);

    await search.fill('нигде');
    // A search without a result does not leave the map empty: it says so and shows all places.
    await expect(page.getByText('показаны все места')).toBeVisible();
    await search.fill('покровка');
    // Two cafés at one spot share a mark that tells their number, and a tap on it lists them.
    await map.getByRole('button', { name: /точек: 2/ }).tap();
    await expect(map.getByText('Кофе с собой')).toBeVisible();
    // A tap beside the list closes it, and the next one opens it again.
    await map.tap({ position: { x: 20, y: 20 } });
    await expect(map.getByText('Кофе с собой')).toBeHidden();
    await map.getByRole('button', { name: /точек: 2/ }).tap();
    await map.getByRole('button', { name: 'Подробнее' }).last().tap();
    await expect(sheets(page).getByRole('heading', { name: 'Кофе с собой' })).toBeVisible();
  });
});

test.describe('a chain of 300 shops', () => {
  test.use({ organization: organizations.find(({ client }) => client === 'tobrek')!.id });

  test('is drawn as far as somebody scrolls', async ({ app, page }) => {
    await app.open('/sale_point/list');
    await page.getByRole('button', { name: 'Списком' }).tap();
    await expect(rows(page).first()).toBeVisible();
    // Counted once and without waiting, right after the first row is there, to show that the long
    // list is not drawn whole.
    expect(await rows(page).count()).toBeLessThan(100);
    // Each round scrolls to the last row drawn so far, which makes the app add more. The short
    // timeout ends a round quickly; with the usual one each step would wait for 300 rows in vain.
    await expect(async () => {
      await rows(page).last().scrollIntoViewIfNeeded();
      await expect(rows(page)).toHaveCount(300, { timeout: 100 });
    }).toPass();
  });
});

test.describe('who orders from the page of a café', () => {
  test.use({ organization: foodCourt.id });

  test('orders what is cooked there', async ({ app, demo, page }) => {
    (await app.handTo(phone)).state.city_id = MOSCOW;
    await app.open();
    await page.locator('main-page-map').getByRole('button', { name: 'Кафе на Тверской' }).tap();
    await sheets(page).getByRole('button', { name: 'Заказать доставку отсюда' }).tap();
    await expect(page).toHaveURL(/shop\/category-list/);
    await expect(sheets(page)).toHaveCount(0);
    const [{ state }] = demo.world.sessions.values();
    // The place belongs to one of several brands, and ordering from it has to choose that brand
    // too.
    await expect.poll(() => state.brand_id).toBe(foodCourt.venues[0].brandId);
  });
});

test.describe('a take-away order', () => {
  test.use({ organization: takeAwayOnly.id });

  test('waits at the café that was tapped last', async ({ app, demo, page }) => {
    const picker = await openPicker(app, demo.world, page);
    // The answer about the first one comes last.
    demo.world.faults = [{ operation: 'sale-point-order-time', delay: 5000, times: 1 }];
    // The delay is used up by this first request, so the answer about the second café arrives some
    // five seconds earlier. The late one must not win.
    await picker.getByRole('radio', { name: 'Кафе на Тверской' }).tap();
    await picker.getByRole('radio', { name: 'Кафе на Арбате' }).dblclick();
    await expectPickUpAt(page, demo.world, 'arbat');
  });

  test('takes no tap for another café in the moment in which the list changes its order', async ({
    app,
    demo,
    page,
  }) => {
    // Replaces the browser's geolocation before the app starts. The position is found at the
    // moment the test sends its event, so the list first stands in its order without one.
    await page.addInitScript(() => {
      const getCurrentPosition = (found: (position: object) => void) => {
        const coords = { latitude: 55.7, longitude: 37.7, accuracy: 20 };
        addEventListener('positionFound', () => found({ coords }));
      };
      // The property of the navigator cannot simply be assigned, so it is defined anew.
      Object.defineProperty(navigator, 'geolocation', { value: { getCurrentPosition } });
    });
    const picker = await openPicker(app, demo.world, page);
    const first = picker.getByRole('radio').first();
    await expect(first).toContainText('Кафе на Тверской');
    // All of this happens inside the page, as a trip between test and browser would take longer
    // than the moment in question. It notes where the row is, releases the position and looks
    // frame by frame until the old row has left the page. Then it asks what lies 20 pixels inside
    // the old corner. Null means that a finger coming down there hits no button.
    const hit = await first.evaluate(async (row) => {
      const { x, y } = row.getBoundingClientRect();
      dispatchEvent(new Event('positionFound'));
      while (row.isConnected) await new Promise(requestAnimationFrame);
      return document.elementFromPoint(x + 20, y + 20)!.closest('button');
    });
    expect(hit).toBeNull();
    // Shows that the order has really changed; without that the check above would prove little.
    await expect(first).not.toContainText('Кафе на Тверской');
    await picker.getByRole('radio', { name: 'Кафе на Тверской' }).tap();
    await expectPickUpAt(page, demo.world, 'tverskaya');
  });

  test('waits at the café that was chosen on the map', async ({ app, demo, page }) => {
    const picker = await openPicker(app, demo.world, page);
    await picker.getByRole('button', { name: 'На карте' }).tap();
    await picker.getByRole('searchbox').fill('покровка');
    await picker.locator('yandex-map').getByRole('button', { name: 'Кафе на Покровке' }).tap();
    // The card of the café lies above the picker, itself a sheet, so the last one is meant.
    await sheets(page).last().getByRole('button', { name: 'Выбрать' }).tap();
    await expectPickUpAt(page, demo.world, 'pokrovka');
  });
});
