/*
 * Checks what the main page shows to guests and to customers, when it loads again, and how an
 * organization that puts its catalogue first passes it by. Some tests take the demo backend's
 * answers, others replace them by a route to choose the blocks themselves. Many go from guest to
 * customer within one test, as the page must then change without leaving anything of the guest's
 * behind.
 */
import { placeOrder } from '../demo-backend/customers/orders.ts';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { pizza } from '../demo-backend/organizations/pizza.ts';
import { expect, test } from './fixtures.ts';
import { askForCode, codeField, readCode } from './steps/login.ts';
import { screen } from './steps/screen.ts';

const customer = '79001112233';

test.describe('blocks', () => {
  test.use({ organization: bakery.id });

  test('shows the page again after a failed load, and the menus all the while', async ({
    app,
    demo,
    page,
  }) => {
    demo.world.faults = [{ operation: 'main-page', error: 'Не собралась' }];
    await app.open();
    const again = page.getByRole('button', { name: 'Попробовать снова' });
    await expect(again).toBeVisible();
    await expect(page.locator('app-bottom-menu')).toContainText('Меню');
    // The fault has no number of times and would meet the second try as well, so it is taken away
    // first.
    demo.world.faults = [];
    await again.click();
    await expect(page.locator('main-page-block-image-slider').first()).toBeVisible();
    await expect(page.locator('app-error-page')).toHaveCount(0);
  });

  test('greets a customer with his messages, and a guest without', async ({ app, page }) => {
    const messages = page.getByRole('button', { name: 'Сообщения' });
    await app.open();
    // A count of zero says something only once the page is there, so the card is waited for before
    // the messages are looked for.
    await expect(page.locator('main-page-block-card')).toBeAttached();
    await expect(messages).toHaveCount(0);
    await app.openAs(customer);
    await expect(messages).toBeVisible();
  });

  test('shows the blocks that are meant for this page and this visitor', async ({ app, page }) => {
    const slider = (show_slider_mode: string) => ({
      type: 'slider',
      slider_options: { show_slider_mode },
      slider_content: [],
    });
    const stamps = { type: 'shtamps', counter: { max_value: 5 }, counter_value: [] };
    // The route reads this at each request, so a change below takes effect with the next load of
    // the page.
    let hide_block_on_main = false;
    await page.route(/main-page$/, (route) =>
      route.fulfill({
        json: {
          success: true,
          profile_filled: false,
          fill_profile_message: 'Расскажите о себе',
          blocks: [
            slider('catalog'),
            slider('all'),
            { type: 'text', text_content: { text: 'Текст' } },
            { ...stamps, hide_block_on_main },
            { type: 'news_of_tomorrow' },
            { type: 'balance' },
            { type: 'balance' },
          ],
        },
      }),
    );
    const shown = () =>
      page.locator('.blocks > *').evaluateAll((blocks) => blocks.map(({ tagName }) => tagName.toLowerCase()));
    // The slider meant for the catalogue and the block of an unknown type are left out, and two
    // balances make one card. Stamps and the call to fill in the profile are for customers only.
    const forAll = ['main-page-block-card', 'main-page-block-image-slider', 'main-page-block-text'];
    await app.open();
    await expect.poll(shown).toEqual(forAll);
    await app.openAs(customer);
    await expect.poll(shown).toEqual(['main-page-block-fill-profile', ...forAll, 'main-page-block-shtamps']);
    hide_block_on_main = true;
    await page.reload();
    await expect.poll(shown).toEqual(['main-page-block-fill-profile', ...forAll]);
  });

  test('shows one answer after a login on another page: texts, actions and orders', async ({
    app,
    demo,
    page,
  }) => {
    const organization = demo.world.organization(bakery.id);
    const buyer = demo.world.buyersOf(organization).find(({ phone }) => phone === customer)!;
    placeOrder(demo.world, organization, buyer, 'delivery');
    const text = (name: string) => ({ type: 'text', text_content: { text: `<p>${name}</p>` } });
    // The real answer is kept, and only its blocks are replaced, depending on whether the session
    // has a buyer by the time it arrives.
    await page.route(/main-page$/, async (route) => {
      const answer = await route.fetch();
      const [session] = demo.world.sessions.values();
      // The guest's text differs from both of the customer's, so a mixture of the old and the new
      // answer would show.
      const blocks = session.buyer ? [text('Гостю'), text('Подарок')] : [text('Всем')];
      await route.fulfill({ response: answer, json: { ...((await answer.json()) as object), blocks } });
    });
    const texts = page.locator('app-main main-page-block-text');
    await app.open();
    await expect(texts).toHaveText(['Всем']);
    await page.locator('app-bottom-menu [data-action=sale_point_list]').tap();
    await expect(page).toHaveURL(/sale_point/);
    await screen(page).locator('app-bottom-menu').getByText('Профиль').tap();
    // The login form takes the number without its leading 7: 79001112233 becomes 9001112233.
    await askForCode(page, customer.slice(1));
    await codeField(page).pressSequentially(await readCode(demo.world));
    await expect(page).toHaveURL(/profile/);
    await screen(page).locator('app-bottom-menu').getByText('Главная').tap();
    // The main page was drawn for a guest and left for another one. On the way back it must show
    // the customer's answer, with none of the guest's text.
    await expect(texts).toHaveText(['Гостю', 'Подарок']);
    await expect(page.locator('app-active-orders-widget').getByRole('button')).toContainText('Создан');
  });

  test('loads anew when it is pulled down', async ({ app, page }) => {
    await app.open();
    const content = page.locator('main-page-block-image-slider').first();
    await expect(content).toBeVisible();
    // Touches are sent through the DevTools protocol, which only Chromium offers.
    const phone = await page.context().newCDPSession(page);
    // Without y the list of points is empty, which is what the protocol asks for at touchEnd.
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
      phone.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 200, y }] : [] });
    const reloaded = page.waitForRequest(/main-page$/);
    await touch('touchStart', 300);
    // Twenty small moves from 310 to 500, with the finger down all the while, make a slow pull and
    // not a jump.
    for (let y = 310; y <= 500; y += 10) await touch('touchMove', y);
    await touch('touchEnd');
    await reloaded;
    await expect(content).toBeVisible();
    await expect(page.locator('[class*="pull-to-refresh--"]')).toHaveCount(0);
  });
});

test.describe('catalogue first', () => {
  test.use({ organization: pizza.id });

  test('leads to the catalogue, and leaves a guest who will not log in a way back to it', async ({
    app,
    page,
  }) => {
    // With its animations the page comes in after its data, on the very first start.
    await page.goto(app.address);
    // The login sheet came up by itself on the first start. Closing it must leave the guest the
    // menu and a button that brings the login back.
    await page.locator('ion-modal').getByRole('button', { name: 'Закрыть' }).click();
    await expect(page.locator('app-bottom-menu')).toBeVisible();
    await page.locator('app-main').getByRole('button', { name: 'Войти' }).click();
    await expect(page.locator('ion-modal')).toBeVisible();

    // Set only after the guest's part, so it concerns the customer alone. The expectation can't
    // hold, as null is never truthy, so a single request for the main page fails the test.
    await page.route(/main-page$/, () => expect.soft(null, 'nobody sees the main page').toBeTruthy());
    await app.openAs(customer);
    await expect(page).toHaveURL(/shop\/category-list/);
    // Out of the app, and not to the page that led here.
    await page.goBack();
    await expect(page).toHaveURL(/environment/);
  });

  test('leads there, too, a guest who has followed a link to the menu', async ({ app, demo, page }) => {
    demo.world.changeLogin(pizza, { smart_captcha_enabled: false });
    await app.open('/shop/category-list');
    await page.getByRole('button', { name: 'Войти по номеру телефона' }).tap();
    await askForCode(page, '9001112233');
    await codeField(page).fill(await readCode(demo.world));
    await expect(page.locator('app-shop-category-list')).toBeVisible();
  });
});
