/*
 * Opens the app's screens one after another and fails where a customer with a screen reader or a
 * keyboard would be stuck. The journeys table is plain data: a loop makes tests of it in the looks
 * of three brands, opening each address, tapping in order and handing the screen to
 * expectNoFindings. That waits until loading is over and then polls findFaults, which joins the
 * reports of axe, the browser and findGroupsWithoutArrows. Screens that need more than an address
 * and some taps have tests of their own further down, which use the same check.
 */
import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { clientOrganizations } from '../demo-backend/organizations/clients.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { grill } from '../demo-backend/organizations/grill.ts';
import { pizza } from '../demo-backend/organizations/pizza.ts';
import { expect, test } from './fixtures.ts';
import { openAddressList } from './steps/addresses.ts';
import { askForCode, codeField, readCode } from './steps/login.ts';
import { openForTakeaway } from './steps/order.ts';
import { bankPage, openPaymentLine } from './steps/payment.ts';
import { openPicker, takeAwayOnly } from './steps/sale-points.ts';

type Screen = [address: string, ...taps: (string | RegExp)[]];

/** A new screen is a new line: the page's address, then what a customer taps there, one after the other. */
const journeys: Record<string, Screen[]> = {
  'the main page and the menu': [
    ['/main'],
    ['/main', 'Меню'],
    ['/main', 'Показать код'],
    ['/main', 'Шестой кофе в подарок'],
    ['/main', 'Латте 290 ₽'],
    ['/main', 'Латте 290 ₽', /^Обед из трёх блюд$/],
    ['/main', 'Латте 290 ₽', /^Обед из трёх блюд$/, /^Суп/],
    ['/main', 'Обед из трёх блюд', 'Изменить: Тыквенный суп'],
    ['/shop/product-list/bakery'],
    ['/shop/product-list/take-home'],
  ],
  'an order': [
    ['/shop/cart'],
    ['/shop/product-list/bakery', 'В корзину'],
    ['/shop/category-list', /^Самовывоз/],
    ['/shop/category-list', /^Самовывоз/, /^Ваши данные/],
    ['/shop/cart'],
    ['/shop/cart', 'Выбрать'],
    ['/shop/order'],
    ['/purchase/list'],
    ['/purchase/list', /^Заказ \d/],
    // From here on the order lacks its address.
    ['/shop/category-list', /^Самовывоз/, 'Доставка'],
  ],
  'messages and cafés': [
    ['/main', /^Сообщения/],
    ['/main', /^Сообщения/, 'Написать нам'],
    ['/main', /^Сообщения/, 'Написать нам', 'Самовывоз', /^Кафе.*Заказ от/],
    ['/feedback/list'],
    ['/sale_point/list', /точек/, 'Кафе на Арбате'],
    ['/sale_point/list', 'Списком'],
    ['/sale_point/list', 'Списком', 'Кафе на Тверской'],
    ['/sale_point/list', 'Списком', 'Кафе в терминале'],
    ['/sale_point/show/tverskaya/info'],
    ['/sale_point/show/tverskaya/map'],
  ],
  'articles and friends': [
    ['/content/list/news'],
    ['/content/list/news', /^Дарим 150 бонусов/],
    ['/content/show/arbat'],
    ['/content/show/arbat', 'Меню кафе'],
    ['/main', 'Меню', 'Партнёры'],
    ['/recipes/list'],
    ['/invite_friend/code'],
    ['/promocode'],
    ['/social/list'],
    ['/social/earn_bonus_list'],
    ['/social/earn_bonus_list', 'odnoklassniki'],
    ['/present_bonus'],
    ['/present_bonus', /^Константин/],
  ],
  'the profile': [
    ['/profile/view'],
    ['/profile/view', /^Статус/],
    ['/profile/view', /^Бонусы/],
    ['/profile/view', /^Подарки/],
    ['/profile/view', /^Подарки/, /^Круассан/],
    ['/profile/view#info'],
    ['/profile/view#info', 'Мои адреса'],
    ['/profile/view#info', 'Мои карты'],
    ['/profile/view#info', 'История заказов'],
    ['/main', 'Меню', 'Забронировать стол'],
    ['/main', 'Меню', 'Забронировать стол', /^Услуга/],
  ],
  'a table': [
    ['/main', 'Меню', 'Я за столиком'],
    ['/main', 'Меню', 'Я за столиком', 'Сканировать QR-код'],
    ['/shop/product-list/bakery', 'Выйти из стола'],
    ['/shop/product-list/bakery', 'В корзину'],
    ['/shop/order', 'Оформить заказ', 'Подтверждаю', 'ОК'],
    ['/shop/category-list', 'Предварительный счет'],
    ['/shop/category-list', 'Официант'],
  ],
};

/**
 * A string matches any part of a button's name, whatever its case, so 'Меню' would also fit 'Меню
 * кафе'; the journeys use ^ and $ where that is too loose. Taking the first match keeps Playwright
 * from failing when several buttons fit, but makes their order on the page matter.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first();

/**
 * Returns one line for each fault and an empty list when there is none, which is what
 * expectNoFindings waits for. The markup is part of the line, so the element can be found from the
 * test's output alone.
 */
async function findFaults(page: Page): Promise<string[]> {
  // An outside service draws its own button.
  const { violations } = await new AxeBuilder({ page })
    .setLegacyMode()
    .options({ resultTypes: ['violations'] })
    .exclude('#VkIdSdkOneTap')
    .analyze();
  // Screen readers call them wrong, whatever the app thinks of them.
  const refused = await page
    .locator('input:invalid')
    .evaluateAll((fields) => fields.map(({ outerHTML }) => `The browser refuses it: ${outerHTML}`));
  // One rule of axe may be broken by several elements: a violation with three nodes becomes three
  // lines, with the same help text and each with its own markup.
  return [
    ...violations.flatMap(({ help, nodes }) => nodes.map(({ html }) => `${help}: ${html}`)),
    ...refused,
    ...(await findGroupsWithoutArrows(page)),
  ];
}

const findGroupsWithoutArrows = (page: Page) =>
  page.getByRole('radiogroup').evaluateAll((groups) => {
    // Counts the radio buttons at which the Tab key would stop. In a group of three with one at
    // tabindex 0 and two at -1 it finds one, and the group passes, since arrows are then the way
    // to the others. Three without a tabindex count as three, and the group is reported.
    const stops = 'button[role=radio]:enabled:not([tabindex="-1"])';
    return groups
      .filter((group) => group.querySelectorAll(stops).length > 1)
      .map((group) => `Needs the RadioGroupDirective: ${group.ariaLabel}`);
  });

/**
 * The search for faults is soft: they are noted under the name of their screen and the test goes
 * on, so one run lists the faults of a whole journey. The wait for loading is not soft, and a
 * screen that never finishes ends the test.
 */
async function expectNoFindings(page: Page, screen: string): Promise<void> {
  await expect(page.locator('#splash, .skeleton, ion-spinner').filter({ visible: true })).toHaveCount(0);
  // A page that is still coming in may have nothing yet to put the focus on.
  await expect
    .configure({ soft: true })
    .poll(() => findFaults(page), { message: screen })
    .toEqual([]);
}

// Three brands by six journeys make eighteen tests. All of them run as the coffee organization, so
// that the names tapped in the journeys stay the same; only the style and the kind of menu come
// from the brand.
for (const { brand, appSettings, style } of [bakery, grill, pizza]) {
  test.describe(`in the colours of ${brand.name}`, () => {
    test.use({ organization: coffee.id });

    for (const [name, screens] of Object.entries(journeys)) {
      test(`${name} can be read, heard and operated`, async ({ app, demo, page }) => {
        const { menu_type, menu_view } = appSettings;
        // The spreads make new objects, so the imported coffee, which other tests use too, keeps
        // its own style. This comes before the app is opened, for the first screen to have the
        // brand's look already.
        demo.world.organizations.set(coffee.id, {
          ...coffee,
          style,
          // Each draws the menu in another way.
          appSettings: { ...coffee.appSettings, menu_type, menu_view },
        });
        await openForTakeaway(app, demo.world, coffee);
        let isCovered = true;
        for (const [address, ...taps] of screens) {
          // What was tapped open would still lie over the next page.
          if (isCovered) await page.goto('about:blank');
          // Set only after the check above, which needs to know about the screen before this one.
          // ['/shop/cart'] has no taps, so its successor opens without the detour; after
          // ['/shop/product-list/bakery', 'В корзину'] the blank page comes first.
          isCovered = taps.length > 0;
          await app.open(address);
          // Each tap builds on the one before, and what it changes can last for later screens: in
          // 'an order' the dish goes into the cart before the cart is opened again. Moving a line
          // may thus change what the lines below it show.
          for (const name of taps) {
            await button(page, name).tap();
          }
          await expectNoFindings(page, [address, ...taps].join(' > '));
        }
        // Comes last, as further addresses could not be loaded without a connection.
        await app.setNetwork('offline');
        await expect(page.locator('app-offline-page')).toBeVisible();
        await expectNoFindings(page, 'without a connection');
      });
    }
  });
}

test('the result of an order can be read, heard and operated', async ({ app, demo, page }) => {
  await openForTakeaway(app, demo.world, coffee, '/shop/product-list/bakery');
  await button(page, 'В корзину').tap();
  await app.open('/shop/order');
  await button(page, 'Оформить заказ').tap();
  // Until the modal is there, the check could be content with the order page beneath it and never
  // look at the result.
  await expect(page.locator('app-shop-order-result-modal')).toBeVisible();
  await expectNoFindings(page, 'the result of an order');
});

test.describe('the way to become a customer', () => {
  test.use({ organization: pizza.id });

  test('can be read, heard and operated, also after a mistake', async ({ app, demo, page }) => {
    demo.world.changeLogin(pizza, { smart_captcha_enabled: false });
    await app.open();
    // This brand greets its guests with the login.
    await expect(button(page, 'Войти по номеру телефона')).toBeVisible();
    await expectNoFindings(page, 'a guest');
    await button(page, 'Войти по номеру телефона').tap();
    await expectNoFindings(page, 'the login');
    await page.getByRole('link').first().tap();
    await expectNoFindings(page, 'a consent');
    await page.keyboard.press('Escape');
    await askForCode(page, '9051234567');
    await expect(codeField(page)).toBeVisible();
    await expectNoFindings(page, 'the code');
    await codeField(page).pressSequentially(await readCode(demo.world));
    const form = page.locator('app-registration-page');
    await form.getByRole('button', { name: 'Пропустить' }).tap();
    await expectNoFindings(page, 'an alert');
    await button(page, 'OK').tap();
    await expectNoFindings(page, 'the registration');
    await form.getByRole('button', { name: 'Добавить' }).tap();
    await expectNoFindings(page, 'a child');
    await button(page, 'День рождения').tap();
    await expectNoFindings(page, 'a date');
  });
});

// On a map, in lists and in a form.
for (const { id, brand } of [pizza, grill, bakery]) {
  test.describe(`a new address at ${brand.name}`, () => {
    test.use({ organization: id });

    test('can be read, heard and operated', async ({ app, demo, page }) => {
      await openAddressList(page, app, demo.world, id);
      await expectNoFindings(page, 'the addresses');
      await button(page, 'Добавить адрес').tap();
      await expectNoFindings(page, 'the form');
      // Saving without having typed anything is the mistake, and OK answers the alert about it.
      // The last modal is then the form, even if the list of addresses beneath is a modal too.
      await button(page, 'Сохранить').tap();
      await button(page, 'OK').tap();
      await page.locator('ion-modal').last().getByRole('textbox').first().tap();
      await expectNoFindings(page, 'a mistake');
    });
  });
}

for (const { id, brand } of [grill, bakery]) {
  test.describe(`a new bank card at ${brand.name}`, () => {
    test.use({ organization: id });

    test('can be read, heard and operated', async ({ app, demo, page }) => {
      await openForTakeaway(app, demo.world, demo.world.organization(id));
      await (await openPaymentLine(page, app)).tap();
      const sheet = page.locator('app-shop-payment-type-modal');
      await sheet.getByRole('radio', { name: 'Новая карта' }).tap();
      await expectNoFindings(page, 'the ways to pay');
      await sheet.getByRole('button', { name: 'Продолжить' }).tap();
      // The check knows only the app's own signs of loading, so a page of the bank that is still
      // blank could pass. A visible button shows that it has arrived.
      await expect(bankPage(page).getByRole('button').first()).toBeVisible();
      await expectNoFindings(page, 'the page of the bank');
    });
  });
}

test.describe('the choice of a café', () => {
  test.use({ organization: takeAwayOnly.id });

  test('can be read, heard and operated, in a list and on the map', async ({ app, demo, page }) => {
    await openPicker(app, demo.world, page);
    await expectNoFindings(page, 'the list');
    await button(page, 'На карте').tap();
    await page.getByRole('searchbox').fill('Арбат');
    await expectNoFindings(page, 'the map');
    await button(page, 'Кафе на Арбате').tap();
    await expectNoFindings(page, 'a café');
  });
});

for (const name of ['gantermolo', 'vaskeline']) {
  // A name that no client has would give undefined here, and reading its id would fail while the
  // tests are still being collected, before one of them has run.
  const organization = clientOrganizations.find(({ client }) => client === name)!;
  test.describe(`the profile at ${name}`, () => {
    test.use({ organization: organization.id });

    test('can be read, heard and operated', async ({ app, demo, page }) => {
      await app.openAs(demo.world.buyersOf(organization)[0].phone);
      await button(page, 'Профиль').tap();
      await expect(page.getByRole('heading', { name: 'Анна' })).toBeVisible();
      await expectNoFindings(page, 'the overview');
      for (const tab of ['Мои данные', 'История заказов']) {
        await button(page, tab).tap();
        await expectNoFindings(page, tab);
      }
    });
  });
}
