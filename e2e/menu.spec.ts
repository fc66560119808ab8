/*
 * Taps through the shop menu as a customer would, once for each layout that an organization can
 * choose: tiles, one long list, a dark theme, the menu as first page. A test.use picks the
 * organization for its group, and the fixtures hand over the app to open and the demo backend's
 * world to alter. State such as the city, the clock or the bottom menu is set before the app
 * opens, so that its first requests already meet it; faults are put in and taken out midway. Steps
 * shared with other specs do the ordering, and the cart's total is the usual proof that an order
 * counted. The last test needs no app: it measures drawn pictures.
 */
import type { Page } from '@playwright/test';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { dishPicture } from '../demo-backend/organizations/brand.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { grill } from '../demo-backend/organizations/grill.ts';
import { pizza } from '../demo-backend/organizations/pizza.ts';
import { warehouse } from '../demo-backend/organizations/warehouse.ts';
import { type Food, foods } from '../demo-backend/pictures/food.ts';
import { drawPicture } from '../demo-backend/pictures/picture.ts';
import { MOSCOW } from '../demo-backend/town/cities.ts';
import { expect, test } from './fixtures.ts';
import { checkout, fillCart, goToCart, goToCheckout } from './steps/checkout.ts';
import { dish, expectCart, openForTakeaway, pickUpAt } from './steps/order.ts';
import { screen } from './steps/screen.ts';

const customer = '79001112233';

const openMenu = (page: Page) =>
  screen(page).locator('app-bottom-menu').getByRole('button', { name: 'Меню' }).tap();
/**
 * The name is matched as a part, so "Раздел 1" finds "Раздел 10" as well. Where names overlap like
 * that, the caller has to take the first.
 */
const category = (page: Page, name: string) =>
  screen(page).locator('app-shop-category').getByRole('button', { name });

/** As quick fingers do. The page itself taps the second time: a busy machine would come too late. */
async function doubleTap(page: Page, x: number, y: number) {
  // Not awaited here: the promise settles only after a click, so waiting before the tap would hang
  // for ever. Started first, it has its listener in place when the tap comes.
  const tappedAgain = page.evaluate(
    ([x, y]) =>
      new Promise<void>((done) => {
        const tapAgain = () => {
          // Looks up what lies at the point now, 300 ms after the first click, and not what was
          // tapped then. If something has moved over the button meanwhile, that gets the second
          // click, as it would under a real finger.
          document.elementFromPoint(x, y)?.dispatchEvent(new MouseEvent('click', { bubbles: true }));
          done();
        };
        // Capture lets the window see the click even if a handler further down stops it. Once
        // keeps the second, made-up click from starting a third.
        addEventListener('click', () => setTimeout(tapAgain, 300), { capture: true, once: true });
      }),
    [x, y],
  );
  await page.touchscreen.tap(x, y);
  await tappedAgain;
}

test.describe('in tiles', () => {
  test.use({ organization: coffee.id });

  test.beforeEach(async ({ app, page }) => {
    // The session is prepared before the app opens, so the city is already chosen when the start
    // page loads.
    const session = await app.handTo(customer);
    // Not every start names the cities to choose from.
    session.state.city_id = MOSCOW;
    await app.open();
    await openMenu(page);
  });

  test('fills the cart with what the chosen café sells, by the piece and by weight', async ({
    app,
    page,
  }) => {
    await category(page, 'Хлеб и выпечка').tap();
    // Before a café is chosen the whole range is shown. The baguette is checked here so that its
    // absence further down means something: the café on Тверская does not sell it.
    await expect(dish(page, 'Багет')).toBeVisible();
    await dish(page, 'Хлеб на закваске').getByRole('button', { name: 'В корзину' }).tap();
    // The first dish put into the cart brings up the question where to pick it up. The dish must
    // still land in the cart after the answer, which is why one more tap makes two.
    await pickUpAt(page, 'Кафе на Тверской');
    await expect(screen(page).locator('order-params-button')).toContainText('Самовывоз');
    await expect(dish(page, 'Багет')).toHaveCount(0);
    await dish(page, 'Хлеб на закваске').getByRole('button', { name: 'Больше' }).tap();
    await expect(dish(page, 'Хлеб на закваске').getByRole('status')).toHaveText('2');
    // Two loaves at 180 ₽ each.
    await expectCart(page, '360 ₽');

    await page.goBack();
    await category(page, 'С собой домой').tap();
    await category(page, 'Сыр и сладости').tap();
    await dish(page, 'Овсяное печенье').getByRole('button', { name: 'В корзину' }).tap();
    // Goods sold by weight go in by a step, here 0.2 kg, and the counter shows the weight instead
    // of a number of pieces. They add 190 ₽ to the 360 ₽ of the bread, which makes 550 ₽.
    await expect(dish(page, 'Овсяное печенье').getByRole('status')).toHaveText('0.2 кг');
    await expectCart(page, '550 ₽');

    // The main page shows before a slow start has brought the cart back.
    await page.route(/app-start/, async (route) => {
      await new Promise((resolve) => setTimeout(resolve, 1000));
      await route.fallback();
    });
    await app.open();
    // A reload empties the page's memory. The cart and the takeaway choice checked below must
    // therefore have been brought back, and cannot be left over from before.
    await page.reload();
    await openMenu(page);
    await expectCart(page, '550 ₽');
    await expect(screen(page).locator('order-params-button')).toContainText('Самовывоз');
  });

  test('searches the whole menu while the customer types', async ({ page }) => {
    const search = page.getByRole('searchbox', { name: 'Поиск' });
    await screen(page).locator('.app-icon-search').tap();
    // Typed at the keyboard without touching the box, so this works only if the icon's tap has put
    // the focus there. Capitals must find the dish too, and the highlighted part keeps the
    // spelling of the menu.
    await page.keyboard.type('МАТЧА');
    await expect(dish(page, 'Матча').locator('.highlight')).toHaveText('Матча');

    // The first tap only puts the keyboard away.
    const opened = page.locator('app-shop-product-view-modal');
    await dish(page, 'Матча').getByRole('heading').tap();
    await expect(search).not.toBeFocused();
    await expect(opened).toHaveCount(0);

    await search.fill('птичье молоко');
    await expect(page.getByText('По вашему запросу ничего не найдено')).toBeVisible();
    // Clearing the words ends the search, so the categories take the place of the empty result.
    await page.getByRole('button', { name: 'Очистить' }).tap();
    await expect(category(page, 'Хлеб и выпечка')).toBeVisible();
  });

  test('keeps the place in a list, and says so when a category cannot be loaded', async ({ demo, page }) => {
    await category(page, 'Хлеб и выпечка').tap();
    const last = dish(page, 'Крендель');
    await last.scrollIntoViewIfNeeded();
    // Taken after the scroll, as the place to come back to. The comparison below is exact in
    // position and size, so a list that is drawn anew from its top fails it.
    const place = await last.boundingBox();
    await screen(page).locator('app-bottom-menu').getByText('Профиль').tap();
    // Makes sure that the list has really been left; otherwise going back could be checked against
    // a page that never went away.
    await expect(last).toBeHidden();
    await page.goBack();
    await expect(last).toBeVisible();
    expect(await last.boundingBox()).toEqual(place);

    await page.goBack();
    // This fault has no limit of times, so it would fail the retry as well. It has to be emptied
    // before the second tap.
    demo.world.faults = [{ operation: 'shop-product-list-page', error: 'Меню обновляется' }];
    await category(page, 'Супы').tap();
    const again = page.getByRole('button', { name: 'Попробовать снова' });
    await expect(again).toBeVisible();
    demo.world.faults = [];
    await again.tap();
    await expect(dish(page, 'Рамен')).toBeVisible();
  });

  test('leads from a category that is gone to those that are there', async ({ app, page }) => {
    await app.open('/shop/product-list/summer-menu');
    await expect(page.getByText('Такого раздела в меню больше нет')).toBeVisible();
    await page.getByRole('button', { name: 'Открыть меню' }).tap();
    await expect(category(page, 'Супы')).toBeVisible();
  });
});

test('counts both of two quick taps, though the first one brings the cart button over the plus', async ({
  app,
  demo,
  page,
}) => {
  // Takeaway is settled before the menu opens, so no question about the café comes between the two
  // taps.
  await openForTakeaway(app, demo.world, coffee);
  await openMenu(page);
  await category(page, 'Супы').tap();
  const plus = dish(page, 'Рамен').getByRole('button', { name: 'В корзину' });
  await plus.evaluate((button) => {
    const list = button.closest('.page-blocks') as HTMLElement;
    const cartButton = list.closest('ion-content')!.getBoundingClientRect().bottom - 20;
    // Pushes the list down until the plus ends on that line. With the content ending at 700 and
    // the plus at 400, the line is at 680 and the margin becomes 280px.
    list.style.marginTop = `${cartButton - button.getBoundingClientRect().bottom}px`;
  });
  // Measured only after the shift, as the tap goes to bare coordinates and does not follow the
  // button.
  const { x, y, width, height } = (await plus.boundingBox())!;
  await doubleTap(page, x + width / 2, y + height / 2);
  // Two bowls at 490 ₽. The address is checked as well, since a second tap that hit the cart
  // button would have left the list.
  await expectCart(page, '980 ₽');
  await expect(page).toHaveURL(/product-list/);
});

test('sells what the café makes that has just been chosen, though the sheet was only closed', async ({
  app,
  demo,
  page,
}) => {
  await openForTakeaway(app, demo.world, coffee, '/shop/product-list/bakery');
  const search = page.getByRole('searchbox', { name: 'Поиск' });
  await search.fill('багет');
  await search.press('Enter');
  // The café set at the start does not make baguettes, so the search has to come up empty first.
  // The words stay in the box while the café is changed.
  await expect(page.getByText('По вашему запросу ничего не найдено')).toBeVisible();

  const orderLine = screen(page).locator('order-params-button');
  await orderLine.getByRole('button').tap();
  const sheet = page.locator('order-params-modal');
  await sheet.getByRole('button', { name: 'Выбрать адрес самовывоза' }).tap();
  await page.getByRole('radio', { name: 'Кафе на Покровке' }).tap();
  await expect(sheet).toContainText('Кафе на Покровке');
  // The sheet is closed without any confirmation, and the choice must hold all the same: the order
  // line and the standing search both have to follow it.
  await sheet.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(orderLine).toContainText('Кафе на Покровке');
  await expect(dish(page, 'Багет')).toBeVisible();
  // Without the search words the category's own list shows, and it too must belong to the new café
  // and not to the one it was first loaded for.
  await search.fill('');
  await expect(dish(page, 'Багет')).toBeVisible();
});

test.describe('with 3,000 dishes', () => {
  test.use({ organization: warehouse[0].id });

  test('draws the tiles on the screen without those below it, which come later', async ({ app, page }) => {
    await app.openAs(customer, '/shop/category-list');
    const tiles = page.locator('app-product-grid app-shop-product');
    // Starts watching before the tap, and is awaited after it. Counting from outside would come
    // too late and might already see the tiles that were added later.
    const firstCount = page.evaluate(
      () =>
        new Promise<number>((done) => {
          const look = () => {
            const { length } = document.querySelectorAll('app-product-grid app-shop-product');
            // The first change that leaves a tile on the page settles the promise with the size of
            // the first batch. Later calls do nothing, as a promise settles once.
            if (length) done(length);
          };
          new MutationObserver(look).observe(document.body, { childList: true, subtree: true });
        }),
    );
    await category(page, 'Раздел 1').first().tap();
    const count = await firstCount;
    // Shows that the first batch was only a part. Without more tiles following, a list cut short
    // would pass too.
    await expect.poll(() => tiles.count()).toBeGreaterThan(count);
  });

  test('draws the tiles that are in view, each as high as its words need', async ({ app, page }) => {
    await app.openAs(customer, '/shop/category-list');
    await category(page, 'Раздел 1').first().tap();
    await expect(dish(page, 'Латте № 1').first()).toBeVisible();
    await page.locator('app-shop-product-list ion-content').evaluate((content) =>
      // The toolkit's own way to its end.
      (content as HTMLElement & { scrollToBottom(): Promise<void> }).scrollToBottom(),
    );
    const last = dish(page, '№ 300');
    // Nine tenths of the tile must be in view, so the scroll has to reach the real end even though
    // the heights of tiles not yet drawn could only be estimated.
    await expect(last).toBeInViewport({ ratio: 0.9 });
    const tiles = page.locator('app-shop-product');
    // With some 300 dishes in the list, fewer than 30 tiles may exist at a time, so those out of
    // view are taken off the page.
    expect(await tiles.count()).toBeLessThan(30);
    const blanks = await tiles.evaluateAll((all) =>
      all.map((tile) => {
        const top = (part: string) => tile.querySelector(part)!.getBoundingClientRect();
        // The gap between the end of the name and the top of the price row. A name that ends at
        // 210 above a row that starts at 226 gives 16; a name that runs into the row gives less
        // than zero.
        return Math.round(top('.product-buy').top - top('.product-name').bottom);
      }),
    );
    // The smallest gap counts, so this holds for each tile that is drawn: no name touches its
    // price.
    expect(Math.min(...blanks)).toBeGreaterThanOrEqual(8);
    // The price moves up when the counter comes, and a name beside may be longer.
    expect(Math.min(...blanks)).toBeLessThan(50);
  });
});

test.describe('as one list', () => {
  test.use({ organization: bakery.id });

  test('leads to a section and back to where the customer is, and fills the cart', async ({
    app,
    demo,
    page,
  }) => {
    // Until noon there is a section more between the two.
    demo.world.clockShift = new Date().setUTCHours(12, 0) - Date.now();
    await app.openAs(customer);
    await openMenu(page);
    // Matched exactly, so that a button whose name merely contains a section's name is not taken
    // for its chip.
    const chip = (name: string) => page.getByRole('button', { name, exact: true });
    const chips = page.getByRole('navigation', { name: 'Разделы меню' });
    const distance = async (heading: string) => {
      const bar = (await chips.boundingBox())!;
      // From the lower edge of the bar of chips to the top of the heading. A bar at 100 that is 48
      // high and a heading at 164 give 16.
      return (await page.getByRole('heading', { name: heading }).boundingBox())!.y - bar.y - bar.height;
    };
    await expect(chip('Хлеб и выпечка')).toHaveAttribute('aria-current', 'true');
    const first = await distance('Хлеб и выпечка');
    await chip('Десерты').tap();
    // A tapped section must stop where the first one stood at the start, less than half a pixel
    // off. It is polled because the scroll takes time.
    await expect.poll(() => distance('Десерты')).toBeCloseTo(first, 0);
    await expect(chip('Десерты')).toHaveAttribute('aria-current', 'true');
    await page.getByRole('heading', { name: 'Хлеб и выпечка' }).scrollIntoViewIfNeeded();
    // The other direction: here the customer scrolls, and the marked chip has to follow what is in
    // view.
    await dish(page, 'Крендель').scrollIntoViewIfNeeded();
    await expect(chip('Хлеб и выпечка')).toHaveAttribute('aria-current', 'true');

    await dish(page, 'Крендель').getByRole('button', { name: 'В корзину' }).tap();
    await pickUpAt(page, 'Кафе на Тверской');
    await dish(page, 'Крендель').getByRole('button', { name: 'Больше' }).tap();
    await expectCart(page, '280 ₽');

    await chip('С собой домой').tap();
    // This section holds categories instead of dishes, so the cookies are one page further. They
    // add 190 ₽ to the 280 ₽ of two pretzels.
    await category(page, 'Сыр и сладости').tap();
    await dish(page, 'Овсяное печенье').getByRole('button', { name: 'В корзину' }).tap();
    await expectCart(page, '470 ₽');
  });

  test('shows what another café makes to who has chosen it at the checkout, where he has left the menu', async ({
    app,
    demo,
    page,
  }) => {
    await fillCart(page, app, demo.world, bakery, ['bakery', 'Хлеб на закваске']);
    await app.open('/shop/category-list');
    const menu = page.locator('app-category-slider');
    const cake = menu.locator('app-shop-product', { hasText: 'Торт' });
    await menu.getByRole('button', { name: 'Десерты' }).tap();
    await expect(cake).toBeInViewport();
    const loads: string[] = [];
    // Listens only once the menu has loaded, so what is collected belongs to the visits below.
    page.on('request', (request) => loads.push(request.url()));

    const visitCheckout = async (change?: () => Promise<void>) => {
      await goToCart(page);
      await goToCheckout(page);
      // Runs while the checkout is open, so a change is made there and the menu beneath learns of
      // it only on the way back.
      await change?.();
      await page.goBack();
      // Waits for the cart before going back once more; two steps in a row could overtake the
      // first page change.
      await expect(page).toHaveURL(/shop\/cart$/);
      await page.goBack();
      await expect(cake).toBeInViewport();
    };
    await visitCheckout();
    // Nothing was changed on the first visit, so the menu must come back as it was without asking
    // for its dishes again.
    expect(loads.filter((url) => url.includes('product-list-page'))).toEqual([]);
    await visitCheckout(async () => {
      await checkout(page).getByRole('button', { name: 'Выбрать адрес самовывоза' }).tap();
      await page.getByRole('radio', { name: 'Кафе на Покровке' }).tap();
      await expect(checkout(page)).toContainText('Кафе на Покровке');
    });
    await menu.getByRole('button', { name: 'Хлеб и выпечка' }).tap();
    // The new café makes baguettes. They can show only if the menu has dropped the dishes of the
    // former one.
    await expect(menu).toContainText('Багет');
  });

  test('opens at the section that a menu entry or a banner leads to', async ({ app, demo, page }) => {
    const sweets = { title: 'Сладкое', action: 'shop_group', action_param: 'desserts', icon: 'cake' };
    // Puts an altered copy into this world. The imported organization itself is shared and stays
    // as it is.
    demo.world.organizations.set(bakery.id, { ...bakery, bottomMenu: [sweets] });
    await app.openAs(customer);
    await page.getByRole('button', { name: 'Сладкое' }).tap();
    await expect(page.getByRole('button', { name: 'Десерты' })).toHaveAttribute('aria-current', 'true');
    await expect(dish(page, 'Торт')).toBeInViewport();
  });

  test('shows the sections that have come, and loads a failed one again', async ({ app, demo, page }) => {
    const soups = demo.world.idForApps('soups');
    let isFailing = true;
    await page.route(/shop-product-list-page/, (route) =>
      isFailing && route.request().postData()?.includes(soups)
        ? route.fulfill({ json: { success: false, error_description: 'Меню обновляется' } })
        : route.fallback(),
    );
    await app.openAs(customer, '/shop/category-list');
    await expect(dish(page, 'Хлеб на закваске')).toBeVisible();
    await expect(page.getByRole('heading', { name: 'Десерты' })).toHaveCount(1);
    await expect(page.getByText('Этот раздел не загрузился')).toHaveCount(1);
    isFailing = false;
    await page.getByRole('button', { name: 'Попробовать снова' }).tap();
    // Only attached, not visible: the soups may lie below the part of the list that is on the
    // screen.
    await expect(dish(page, 'Тыквенный суп')).toBeAttached();
  });
});

test.describe('in the dark', () => {
  test.use({ organization: grill.id });

  test('puts a burger with its sauces into the cart at the price that its button says', async ({
    app,
    page,
  }) => {
    await app.openAs(customer);
    await openMenu(page);
    await category(page, 'С огня').tap();
    await dish(page, 'Бургер').getByRole('button', { name: 'В корзину' }).tap();
    await pickUpAt(page, 'Уголь на Цветном');
    const card = page.locator('app-shop-product-view-modal');
    await card.getByRole('button', { name: 'Добавить' }).first().tap();
    const total = card.locator('[data-action=place-product-to-cart]');
    // The sum on the button already includes the added sauce. The cart must show the same 580 ₽
    // afterwards.
    await expect(total).toHaveText('В корзину за 580 ₽');
    await total.tap();
    await expect(dish(page, 'Бургер').getByRole('status')).toHaveText('1');
    await expectCart(page, '580 ₽');
  });
});

test.describe('as the first page', () => {
  test.use({ organization: pizza.id });

  test('greets with the balance, and sells a pizza in its size', async ({ app, page }) => {
    await app.openAs(customer);
    await expect(page.getByText('Баланс: 790')).toBeVisible();
    // No step to open the menu: with this organization the categories are on the start page.
    await category(page, 'Пицца').tap();
    await dish(page, 'Пепперони').getByRole('button', { name: 'В корзину' }).tap();
    await pickUpAt(page, 'Кафе на Тверской');
    const card = page.locator('app-shop-product-view-modal');
    await card.getByRole('button', { name: '35 см' }).tap();
    // The size is chosen before the pizza goes in, and the total of 880 ₽ is the price for 35 cm.
    await card.locator('[data-action=place-product-to-cart]').tap();
    await expectCart(page, '880 ₽');
  });
});

test('shows the food on its pictures whole, in a box half as high as wide', async ({ page }) => {
  const pictures = Object.keys(foods).map((food) => {
    // The base only lets a bare path be read as an address; the picture is drawn right here and
    // nothing is fetched.
    const { content } = drawPicture(new URL(dishPicture(coffee.brand, [food as Food]), 'http://demo'))!;
    // The drawing is shown at 800 px for its 800 units, so the pixels measured below are units of
    // the picture.
    return `<svg id="${food}" viewBox="0 0 800 800" width="800" height="800">${content}</svg>`;
  });
  await page.setContent(pictures.join(''));
  const cut = await page.locator('svg').evaluateAll((all) =>
    all.flatMap((picture) => {
      const { top } = picture.getBoundingClientRect();
      const food = picture.lastElementChild!.getBoundingClientRect();
      // A box half as high as wide shows the middle 400 of the 800, from 200 to 600. Food from 180
      // to 590 would lose its top, so its name is kept; a picture that fits adds nothing, and a
      // failure lists the names.
      return food.top - top < 200 || food.bottom - top > 600 ? [picture.id] : [];
    }),
  );
  expect(cut).toEqual([]);
});
