/*
 * Drives the app mostly by keyboard and checks after a key where the focus has landed. The shared
 * hook opens the hot drinks list for takeaway before each test, so the tests start from the same
 * page but share no state. A press through a locator focuses that element first, while
 * `page.keyboard` sends the key to whatever has the focus at that moment; the checks of Tab,
 * Escape and Enter after a move rest on this difference.
 */
import type { Page } from '@playwright/test';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { openForTakeaway, orderButton } from './steps/order.ts';

/**
 * A string name matches by part and regardless of case, so several buttons may fit. `first()`
 * takes the earliest in the document, where a press would otherwise fail on more than one.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first();
const heading = (page: Page, name: string) => page.getByRole('heading', { name });

test.beforeEach(({ app, demo }) => openForTakeaway(app, demo.world, coffee, '/shop/product-list/hot-drinks'));

test('a keyboard keeps its place when what it has pressed goes away', async ({ page }) => {
  await page.getByRole('searchbox').fill('лат');
  await button(page, 'Очистить').press('Enter');
  await expect(page.getByRole('searchbox')).toBeFocused();

  // The pressed button gives way to the one that adds more, which has to take over the focus.
  // Waiting for the sum makes sure that the first dish is counted before the second is added.
  await button(page, 'В корзину: Фильтр дня').press('Enter');
  await expect(button(page, 'Больше: Фильтр дня')).toBeFocused();
  await expect(page.getByText('В корзине: 220 ₽')).toBeAttached();
  await button(page, 'В корзину: Матча-латте').press('Enter');

  await orderButton(page).press('Enter');
  await expect(heading(page, 'Корзина')).toBeFocused();
  // With two dishes in the cart, removing one leads to the heading of the other; removing the last
  // leads to the heading of the empty cart.
  await button(page, 'Убрать из корзины: Фильтр дня').press('Enter');
  await expect(heading(page, 'Матча-латте')).toBeFocused();
  await button(page, 'Убрать из корзины: Матча-латте').press('Enter');
  await expect(heading(page, 'Корзина пуста')).toBeFocused();
});

test('a locked button passes the focus on, unless it is free again soon', async ({ page }) => {
  await button(page, 'В корзину: Фильтр дня').press('Enter');
  await orderButton(page).press('Enter');
  await expect(heading(page, 'Корзина')).toBeFocused();
  const remove = button(page, 'Убрать из корзины: Фильтр дня');
  await remove.focus();
  // Sets the attribute straight on the element, so nothing else in the app changes. The flag is
  // handed over as an argument because the inner function runs in the browser and cannot see
  // variables of the test.
  const lock = (isLocked: boolean) =>
    remove.evaluate((element, isLocked) => element.toggleAttribute('disabled', isLocked), isLocked);
  await lock(true);
  await expect(remove).not.toBeFocused();
  await lock(false);
  await expect(remove).toBeFocused();

  await button(page, 'Очистить корзину').press('Enter');
  const question = page.getByRole('alertdialog');
  // Until then a key goes astray.
  await expect(question).toBeFocused();
  // Looked for inside the question only, since "Очистить" is also a part of "Очистить корзину" on
  // the page.
  await question.getByRole('button', { name: 'Очистить' }).press('Enter');
  await expect(heading(page, 'Корзина').first()).toBeFocused();
});

test('arrows choose among several, and only lead through a list that a choice closes', async ({ page }) => {
  const milk = (name: string) => page.getByRole('radio', { name });
  await button(page, 'Латте').press('Enter');
  await milk('Обычное').press('ArrowDown');
  await expect(milk('Овсяное')).toBeFocused();
  await expect(milk('Овсяное')).toBeChecked();
  // Faster than the page is drawn.
  await page.evaluate(() => {
    // Both keys go out in one turn of the browser, and the active element is read anew for each.
    // Down and then up must end where it began, on "Овсяное"; a second key that counted from an
    // outdated place would end elsewhere.
    for (const key of ['ArrowDown', 'ArrowUp'])
      document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  });
  await expect(milk('Овсяное')).toBeFocused();
  await expect(milk('Овсяное')).toBeChecked();
  await page.keyboard.press('Tab');
  await expect(button(page, 'Добавить: Сироп «Солёная карамель»')).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await expect(milk('Овсяное')).toBeFocused();
  await page.keyboard.press('Escape');

  await button(page, /^Самовывоз, /).press('Enter');
  await button(page, 'Выбрать адрес самовывоза').press('Enter');
  const places = page.getByRole('radiogroup', { name: 'Самовывоз' }).getByRole('radio');
  // Here an arrow moves the focus alone: the second place is focused while the first stays
  // checked. Only Enter chooses, which closes the list and leaves no radio.
  await places.first().press('ArrowDown');
  await expect(places.nth(1)).toBeFocused();
  await expect(places.first()).toBeChecked();
  await page.keyboard.press('Enter');
  await expect(places).toHaveCount(0);
});

test('a key leads to what can be seen', async ({ app, page }) => {
  await button(page, 'В корзину: Фильтр дня').press('Enter');
  const bar = orderButton(page);
  await expect(bar).toBeVisible();
  await button(page, 'Больше: Фильтр дня').press('Tab');
  const next = button(page, 'Матча-латте');
  await expect(next).toBeFocused();
  // The top of the bar is read once, that of the dish again and again until scrolling has settled.
  // With the bar at 600 the dish must start above 556, so that at least 44 pixels of it show.
  await expect
    .poll(async () => (await next.boundingBox())!.y)
    .toBeLessThan((await bar.boundingBox())!.y - 44);

  await app.open('/main');
  await button(page, 'Хлеб на закваске 180 ₽').press('Tab');
  await expect(page.locator(':focus')).toBeInViewport({ ratio: 1 });
});

test('only the top sheet is read and reached', async ({ page }) => {
  await button(page, /^Самовывоз, /).press('Enter');
  const place = button(page, 'Выбрать адрес самовывоза');
  await place.press('Enter');
  await expect(page.getByRole('dialog', { name: 'Адрес самовывоза' })).toBeVisible();
  // Tries to focus a button under the top sheet from script, which must have no effect. Once
  // Escape has closed that sheet, the same button gets the focus back.
  await place.focus();
  await expect(place).not.toBeFocused();
  await page.keyboard.press('Escape');
  await expect(place).toBeFocused();
});

test('a page whose name comes with its data is told by name all the same', async ({ app, demo, page }) => {
  await expect(page).toHaveTitle('Кофе и чай');
  // Holds the article back for a second, long enough for the loading heading to be seen with the
  // focus before the real name replaces it.
  demo.world.faults.push({ operation: 'content-item', delay: 1000 });
  await app.open('/content/show/arbat');
  await expect(heading(page, 'Загрузка')).toBeFocused();
  await expect(heading(page, 'Кофейня на Арбате снова открыта').first()).toBeFocused();
  await expect(page).toHaveTitle('Кофейня на Арбате снова открыта');
});
