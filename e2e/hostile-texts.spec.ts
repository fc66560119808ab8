/*
 * Plants hostile markup and styles in what the app receives, then checks that they do no harm
 * where they are shown. They come in three ways: through rewritten backend answers, through
 * made-up widget settings and through the error of a fault in the demo world. The word "Слова" is
 * awaited before each check, because a page that has not drawn the planted text yet would pass for
 * nothing.
 */
import type { Page } from '@playwright/test';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { paths } from '../demo-backend/paths.ts';
import type { AppWindow } from '../src/app/core/start/app-window.ts';
import { expect, test } from './fixtures.ts';
import { expectHarmless, expectHarmlessTaps, hostileCss, hostileTexts } from './hostile-texts.ts';
import { openForTakeaway } from './steps/order.ts';

/**
 * The bold word is the visible mark that the tests wait for; the hostile samples follow it in the
 * same string.
 */
const html = `<b>Слова</b>${Object.values(hostileTexts).join('')}`;
const css = Object.values(hostileCss).join('\n');

/** What the backend's answers call the texts that the app shows with their markup, and the styles beside them. */
const texts = [
  'additional_info_text',
  'address_street',
  'content_text',
  'description',
  'errorMessages',
  'invite-friend.amount-referrs.title',
  'invite-friend.code-note-message.text',
  'message',
  'mobile_app_description',
  'order-code.top-message',
  'short_description',
  'text',
  'video_url',
];
/**
 * Names are compared whole with a single key of the answer, so a dot in a name of either list is
 * part of the key and no path.
 */
const styles = ['additional_info_custom_css', 'badge_style', 'content_style', 'custom_css', 'customCss'];

/** A new place is a new line: the page's address, then what a customer taps there, one after the other. */
const places: Record<string, [address: string, ...taps: (string | RegExp)[]]> = {
  'the main page': ['/main'],
  'an article': ['/content/show/arbat'],
  'an article in a sheet': ['/content/list/about', /^Кофейня на Арбате/],
  'a film': ['/content/list/about', 'Как мы жарим зерно'],
  'the messages': ['/main', /^Сообщения/],
  'a dish': ['/shop/product-list/bakery', 'Хлеб на закваске'],
  'a notice in the cart': ['/shop/product-list/bakery', 'В корзину', /^Оформить/],
  'the page of a café': ['/sale_point/list', /точек/, 'Кафе на Арбате', 'Подробнее'],
  'cafés in a list': ['/sale_point/list', 'Списком'],
  'a café': ['/sale_point/show/tverskaya/info'],
  'cafés to choose from': ['/shop/category-list', /^Самовывоз/, /^Выбрать адрес/],
  'the invitation of a friend': ['/invite_friend/code'],
  'the words at the code': ['/main', 'Карта'],
  'the loyalty status': ['/profile/view', /^Статус/],
};

/**
 * Affects only requests made after it is called, so it has to come before the page under test is
 * loaded.
 */
async function plant(page: Page): Promise<void> {
  // The brand's own style comes with the start, and is meant for the whole app.
  await page.route(/proxy/, async (route) => {
    // Fetches the real answer and changes only the named fields; status and headers are passed on
    // from it. The answer must be JSON, or parsing throws.
    const response = await route.fetch();
    const isStart = route.request().url().endsWith('app-start');
    // Called for each key present, from the innermost outwards, whatever its value: null under a
    // listed name is replaced too, while a missing key stays missing. A list such as ["a", "b"]
    // becomes a list with one planted text, so it is still a list for the app.
    const json: unknown = JSON.parse(await response.text(), (name, value: unknown) => {
      if (texts.includes(name)) return Array.isArray(value) ? [html] : html;
      return styles.includes(name) && !isStart ? css : value;
    });
    await route.fulfill({ response, json });
  });
}

test.use({ organization: coffee.id });

test('what the backend and marketing write stays in its place', async ({ app, demo, page }) => {
  // The order is set up with the genuine answers; planting starts afterwards, and the blank page
  // in the loop makes the app load anew with the planted ones.
  await openForTakeaway(app, demo.world, coffee);
  await plant(page);
  for (const [place, [address, ...taps]] of Object.entries(places)) {
    // Sheets stay when an address is entered.
    await page.goto('about:blank');
    await app.open(address);
    for (const name of taps) await page.getByRole('button', { name }).first().tap();
    // A sheet may lie over a page that holds the word as well, so only visible matches count. The
    // place is passed along to name the failing entry.
    await expect(page.getByText('Слова').filter({ visible: true }).first(), place).toBeVisible();
    await expectHarmless(page, place);
    await expectHarmlessTaps(page, place);
  }
});

test('a widget keeps to its box, in a page and over it', async ({ app, demo, page }) => {
  // Left, top, width and height in pixels, in the shape that the settings of an element have.
  const at = (left: number, top: number, width: number, height: number) => ({
    position: { left, top },
    size: { width, height },
  });
  // Without offset or blur, a spread of 2000 around the box of 200 by 200 would paint an area of
  // 4200 by 4200 if nothing clipped it.
  const far = { offsetX: 0, offsetY: 0, blurRadius: 0, spreadRadius: 2000, color: 'red' };
  const settings = {
    elementsProps: [
      { id: '1', elementType: 'rectangle', boxShadow: far, ...at(0, 0, 200, 200) },
      { id: '2', elementType: 'html-input', defaultHtml: html, ...at(0, 40, 200, 160) },
      { id: '3', elementType: 'close', iconSize: 2000, ...at(160, 0, 40, 40) },
    ],
  };
  // Both widgets get the same settings, and the route must be in place before the app asks for
  // them. The close icon of 2000 is far larger than its box of 40.
  await page.route(/widgets\/demo-(feedback|sale)$/, (route) => route.fulfill({ json: { settings } }));
  await openForTakeaway(app, demo.world, coffee);
  const places = { 'in a page': 'demo-feedback', 'over a page': 'demo-sale' };
  for (const [place, hash] of Object.entries(places)) {
    // The first widget is part of the opened page, whereas this one has to be called up through
    // the app's own window object. It comes second, so that it does not lie over the first while
    // that is checked.
    if (hash === 'demo-sale')
      await page.evaluate((hash) => (window as unknown as AppWindow).ecom!.widget!.show(hash, null), hash);
    // Searched inside the widget's own element, so the same word elsewhere cannot satisfy the
    // check.
    await expect(page.locator(`#d2lkz2v0-widget-${hash}`).getByText('Слова')).toBeVisible();
    await expectHarmless(page, place);
    await expectHarmlessTaps(page, place);
  }
});

test('the reason of a refusal is words, with links that open where they should', async ({
  app,
  demo,
  page,
}) => {
  await openForTakeaway(app, demo.world, coffee);
  // One link leads out of the app and the other to a page within it, which the end of the test
  // tells apart.
  const links = `<a href="${paths.partner}">Подробнее</a><a href="#/promocode">Ввести код</a>`;
  const error = html + links;
  // Fails a single request, so that "Попробовать снова" below gets the real list and the test can
  // go on from there.
  demo.world.faults = [{ operation: 'content-category', error, times: 1 }];
  await app.open('/content/list/news');
  await expect(page.getByText('Слова')).toBeVisible();
  await expectHarmless(page, 'a page that cannot be loaded');
  await expectHarmlessTaps(page, 'a page that cannot be loaded');

  await page.getByRole('button', { name: 'Попробовать снова' }).tap();
  await page.getByRole('button', { name: 'Дарим 150 бонусов' }).tap();
  demo.world.faults = [{ operation: 'mobile-trigger', error }];
  await page.getByRole('button', { name: 'Забрать подарок' }).tap();
  const alert = page.locator('ion-alert');
  await expect(alert.getByText('Слова')).toBeVisible();
  await expectHarmless(page, 'an alert');
  await expectHarmlessTaps(page, 'an alert');
  await alert.getByRole('link', { name: 'Подробнее' }).tap();
  const beside = () => page.context().pages();
  // Polled with a fresh list of pages, since the new one may appear late and get its address later
  // still.
  await expect.poll(() => beside().some((opened) => opened.url().includes(paths.partner))).toBe(true);
  // The alert must have outlasted the outer link, as this one is tapped inside it. The inner link
  // changes the page and has to take the alert and any sheet away with it.
  await alert.getByRole('link', { name: 'Ввести код' }).tap();
  await expect(page).toHaveURL(/#\/promocode/);
  await expect(page.locator('ion-alert, ion-modal')).toHaveCount(0);
});
