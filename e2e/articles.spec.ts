/*
 * Opens articles from banners, lists, the menu and by address, and checks what their buttons do,
 * above all that a gift is given once and that no sheet stays over the page it leads to. An
 * article is shown either on a page of its own or in a sheet, app-content-show-modal, and several
 * tests go through both. Answers are changed in two ways: demo.world.faults makes the backend
 * fail, while page.route rewrites or replaces a reply on its way to the page. Results are read
 * from the page and, for some gifts, from the buyer's balance in the world.
 */
import type { Page } from '@playwright/test';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { paths } from '../demo-backend/paths.ts';
import { organizationIds } from '../src/app/core/org/organization-ids.ts';
import { vaskelineBonusContent } from '../src/app/content/client-content.ts';
import type { ContentItem } from '../src/app/content/content-show/content-item.ts';
import { expect, test } from './fixtures.ts';
import { openForTakeaway } from './steps/order.ts';
import { screen } from './steps/screen.ts';

test.use({ organization: coffee.id });

test.beforeEach(({ app, demo, organization }) =>
  openForTakeaway(app, demo.world, demo.world.organization(organization!)),
);

test('leads from a banner and from the menu to articles, and gives one gift for two quick taps', async ({
  demo,
  page,
}) => {
  const article = page.locator('app-content-show-modal');
  await page.getByRole('button', { name: 'Завтрак с капучино' }).first().tap();
  await expect(article.getByText('Яичница с беконом')).toBeVisible();
  await article.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(article).toHaveCount(0);

  // Returns the button without pressing it, so that the caller can click it twice at once or tap
  // it a single time.
  const openGift = async () => {
    await screen(page).locator('[data-qa-side-menu=button]').tap();
    await page.getByRole('button', { name: 'Акции и новости' }).tap();
    await page.getByRole('button', { name: 'Дарим 150 бонусов' }).tap();
    return article.getByRole('button', { name: 'Забрать подарок' });
  };
  const [buyer] = demo.world.buyersOf(coffee);
  // Kept as a number, since the buyer is a record of the world that changes when the gift is
  // given.
  const before = buyer.balance.present;
  // Both clicks run in one script inside the page, so nothing can be redrawn between them. Two
  // taps by Playwright would each wait for the button to be ready and might miss the case. The
  // balance must then have grown by 150 and not by 300.
  await (await openGift()).evaluate((button) => [1, 2].forEach(() => (button as HTMLElement).click()));
  await expect(page).toHaveURL(/#\/main/);
  await expect(article).toHaveCount(0);
  await expect(page.locator('ion-alert')).toHaveCount(0);
  expect(buyer.balance.present).toBe(before + 150);

  // The gift is taken already: this tap ends in an alert, the balance stays as it was, and the
  // button can be pressed again.
  await (await openGift()).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(article.getByRole('button', { name: 'Забрать подарок' })).toBeEnabled();
  expect(buyer.balance.present).toBe(before + 150);
});

test('gives the gift of an article that stands on a page, also when only its answer is lost', async ({
  app,
  demo,
  page,
}) => {
  // With isDone the gift is booked although the answer is a 502, and this happens once. The buyer
  // must end up with exactly 150 more and see no alert, so a lost answer may lead neither to an
  // error nor to a second gift.
  demo.world.faults = [{ operation: 'mobile-trigger', status: 502, times: 1, isDone: true }];
  const [buyer] = demo.world.buyersOf(coffee);
  const before = buyer.balance.present;
  await app.open('/content/show/welcome');
  await page.getByRole('button', { name: 'Забрать подарок' }).tap();
  await expect(page).toHaveURL(/#\/main/);
  await expect(page.locator('ion-alert')).toHaveCount(0);
  expect(buyer.balance.present).toBe(before + 150);
});

test('opens one window for the site behind a gift, and takes it back when there is none', async ({
  page,
}) => {
  // Fetches the real answer and changes only where the button leads, so the rest of the article is
  // still the demo's own.
  await page.route(/content-item$/, async (route) => {
    const { item } = (await (await route.fetch()).json()) as { item: ContentItem };
    const site = { button_action: 'url_external', button_action_param: paths.partner };
    await route.fulfill({ json: { success: true, item: { ...item, ...site } } });
  });
  const windows: Page[] = [];
  page.on('popup', (opened) => windows.push(opened));
  const takeGift = async () => {
    await screen(page).locator('[data-qa-side-menu=button]').tap();
    await page.getByRole('button', { name: 'Акции и новости' }).tap();
    await page.getByRole('button', { name: 'Дарим 150 бонусов' }).tap();
    await page.getByRole('button', { name: 'Забрать подарок' }).tap();
  };
  await takeGift();
  await expect
    .poll(() => windows.map((opened) => opened.url()))
    .toEqual([expect.stringContaining(paths.partner)]);
  // The opened site must get no reference back to the app's window.
  expect(await windows[0].evaluate(() => window.opener as unknown)).toBeNull();
  await expect(page.locator('app-content-show-modal')).toHaveCount(0);

  await page.getByRole('button', { name: 'Назад' }).tap();
  await takeGift();
  await expect(page.getByText('Подарок уже у вас')).toBeVisible();
  // A second window opens too, but is closed again once the gift proves to be taken; the first
  // one, with the site, stays.
  await expect.poll(() => windows.map((opened) => opened.isClosed())).toEqual([false, true]);
});

test('does what the words of an article offer, on a page and in a sheet', async ({ app, page }) => {
  await app.open('/content/show/arbat');
  const article = page.locator('app-article');
  await article.getByRole('button', { name: 'Меню кафе' }).tap();
  const menu = page.locator('url-internal');
  // What is drawn on a canvas cannot be read as text, so this looks at the text held inside the
  // element.
  await expect(menu.locator('canvas').first()).toContainText('Капучино');
  await menu.getByRole('button', { name: 'Закрыть' }).tap();
  // Not awaited yet: the wait has to be running before the tap, or the popup could open unnoticed.
  const site = page.waitForEvent('popup');
  await article.getByRole('link', { name: 'на сайте' }).tap();
  expect((await site).url()).toContain(paths.partner);
  await article.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(page).toHaveURL(/#\/main/);

  await app.open('/content/list/about');
  await page.getByRole('button', { name: 'Кофейня на Арбате' }).tap();
  const sheet = page.locator('app-content-show-modal');
  await sheet.getByRole('button', { name: 'Заказать доставку отсюда' }).tap();
  await expect(page).toHaveURL(/#\/shop\/category-list/);
  await expect(sheet).toHaveCount(0);
});

test('says what cannot be shown, and offers a way on', async ({ app, demo, page }) => {
  const failure = 'Статья ещё пишется';
  // This fault has no count and so meets both the sheet and the page, until the list is emptied
  // before the second try.
  demo.world.faults = [{ operation: 'content-item', error: failure }];
  await app.open('/content/list/about');
  await page.getByRole('button', { name: 'Кофейня на Арбате' }).tap();
  const sheet = page.locator('app-content-show-modal');
  await expect(sheet).toContainText(failure);
  await sheet.getByRole('button', { name: 'Закрыть' }).tap();

  await app.open('/content/show/arbat');
  await expect(page.locator('app-content-show')).toContainText(failure);
  demo.world.faults = [];
  await page.getByRole('button', { name: 'Попробовать снова' }).tap();
  await expect(page.getByText('Полгода ремонта позади')).toBeVisible();

  // As on a server that lets no other page read its documents.
  await page.route(/menu\.pdf/, (route) => route.abort());
  await page.locator('app-article').getByRole('button', { name: 'Меню кафе' }).tap();
  await expect(page.getByRole('button', { name: 'Открыть в браузере' })).toBeVisible();
});

test('lets nothing that was planted in a text run, load or open', async ({ app, page }) => {
  // Leaves a mark on the root element, so that one check at the end tells whether any planted
  // piece ran, whichever field it came from.
  const run = "document.documentElement.dataset.planted='yes'";
  const html = `<img src="none" onerror="${run}"><script>${run}</script><iframe src="javascript:${run}"></iframe>`;
  // The fields fit the places where they may end up: images closes an attribute, custom_css closes
  // a style element, and the link, the button classes and button_action_param hold addresses that
  // are code.
  const item = {
    id: 'planted',
    title: `Новость ${html}`,
    text: `${html}<a href="javascript:${run}">Ссылка</a> <button class="b menu javascript:${run}">Адрес</button>
      <button class="b menu data:text/html,.pdf">Файл</button><button onclick="${run}">Кнопка</button>`,
    images: [`"><img src="none" onerror="${run}">`],
    show_title: true,
    video_url: html,
    custom_css: `</style>${html}<style>`,
    button_text: `Дальше ${html}`,
    button_action: 'url_internal',
    button_action_param: `javascript:${run}`,
  };
  const opened: string[] = [];
  page.on('popup', (popup) => opened.push(popup.url()));
  await page.route(/content-item$/, (route) => route.fulfill({ json: { success: true, item } }));
  await page.route(/content-category$/, (route) =>
    route.fulfill({ json: { success: true, category: { title: item.title }, list: [item] } }),
  );
  await page.route(/cross-url$/, (route) =>
    route.fulfill({ json: { success: true, url: `javascript:${run}` } }),
  );

  // The labels have to survive even though what was planted beside them must not work: a label
  // that is gone makes its tap time out and fails the test.
  const tapAllIn = async (place: string) => {
    for (const name of ['Ссылка', 'Адрес', 'Файл', 'Кнопка', 'Дальше']) {
      await page.locator(place).getByText(name).last().tap();
    }
  };
  await app.open('/content/show/planted');
  await tapAllIn('app-content-show');
  await app.open('/content/list/planted');
  await page.getByRole('button', { name: /^Новость/ }).tap();
  await tapAllIn('app-content-show-modal');
  await expect(page.locator('app-content-show-modal')).toHaveCount(0);
  await app.open('/main');
  await screen(page).locator('[data-qa-side-menu=button]').tap();
  await page.getByRole('button', { name: 'Партнёры' }).tap();
  // The address in the reply is a script and not a site, so an error page has to appear in its
  // place.
  await expect(page.locator('cross-modal app-error-page')).toBeVisible();

  await expect(page.locator('html')).not.toHaveAttribute('data-planted');
  expect(opened).toEqual([]);
});

test.describe('a menu of picture tiles', () => {
  test.use({ organization: organizationIds.vaskeline[0] });

  test('leads through its sections to the dishes, and a gift leaves no sheet behind', async ({
    app,
    page,
  }) => {
    const article = page.locator('app-content-show-modal');
    await app.open(`/content/list/${vaskelineBonusContent.idMenu}`);
    await page.getByRole('button', { name: 'Вино' }).tap();
    await page.getByRole('button', { name: 'Рислинг' }).tap();
    await expect(article.getByRole('heading', { name: 'Рислинг' })).toBeVisible();
    await expect(article.locator('app-picture-viewer')).toHaveCount(0);

    await app.open('/content/list/news');
    // Starts the app anew, so that no sheet from the wine above can be mistaken for those opened
    // next.
    await page.reload();
    await page.getByRole('button', { name: 'Вечер с сомелье' }).tap();
    await article.getByRole('button', { name: 'Подарок гостям вечера' }).tap();
    await article.getByRole('button', { name: 'Показать код' }).tap();
    await expect(page.locator('app-order-code-page')).toBeVisible();
    await expect(article).toHaveCount(0);
  });
});

test.describe('articles about bonuses', () => {
  test.use({ organization: organizationIds.quennivar[0] });

  test('make way for the page that they lead to', async ({ app, page }) => {
    await app.open('/content/list/news');
    await page.getByRole('button', { name: 'Три способа получить бонусы' }).tap();
    await page.locator('app-article').getByRole('button', { name: 'Пригласить друга' }).tap();
    await expect(page).toHaveURL(/#\/invite_friend/);
    // Counts sheets whether they are visible or not, so it is not enough for the article to be
    // hidden behind the new page.
    await expect(page.locator('app-content-show-modal')).toHaveCount(0);
  });
});
