import type { Locator, Page } from '@playwright/test';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import type { DemoOrganization } from '../demo-backend/organizations/organization.ts';
import type { World } from '../demo-backend/world.ts';
import type { Operation } from '../src/app/core/api/operations.ts';
import { expect, test } from './fixtures.ts';
import { goToCart, goToCheckout, payWith } from './steps/checkout.ts';
import { codeField, readCode } from './steps/login.ts';
import { openForTakeaway, orderButton } from './steps/order.ts';
import { screen } from './steps/screen.ts';

/** A tap on the button of this name, or whatever else a customer does. */
type Step = string | RegExp | ((page: Page, world: World) => Promise<unknown>);

interface Form {
  organization?: DemoOrganization;
  isGuest?: true;
  /** Whose it is, if not the first customer's. */
  phone?: string;
  address?: string;
  /** From there to the filled form. */
  steps: Step[];
  send: Step;
  /** The next try, where the first one begins by itself with the last letter. */
  again?: Step;
  /** The app asks the backend something else first: without a network nothing is sent that could be in doubt. */
  isHeldOffline?: true;
  operation: Operation;
  /** What he sees once it has worked. */
  done: string | RegExp;
}

const write = (field: string, text: string) => (page: Page) =>
  page.getByRole('textbox', { name: field, exact: !!field }).fill(text);

const fromMenu = (name: string): Step[] => [
  (page) => screen(page).locator('[data-qa-side-menu=button]').tap(),
  (page) => page.locator('app-left-menu').getByRole('button', { name }).tap(),
];

const forms: Record<string, Form> = {
  'a feedback': {
    steps: [
      /^Сообщения/,
      'Написать нам',
      'Самовывоз',
      // Until then the form is about a café.
      (page) => expect(page.getByRole('button', { name: 'Самовывоз', pressed: true })).toBeVisible(),
      write('', 'Суп остыл'),
    ],
    send: 'Отправить',
    operation: 'send-brand-rating-with-image',
    done: 'Ваш отзыв принят',
  },
  'a booking': {
    steps: [
      ...fromMenu('Забронировать стол'),
      /^Адрес/,
      (page) => page.getByRole('radio', { name: 'Кафе на Арбате' }).tap(),
      (page) => expect(page.getByRole('radio')).toHaveCount(0),
      write('Сообщение / пожелание', 'С собакой'),
    ],
    send: async (page) => {
      await page.locator('app-signup-modal').getByRole('button', { name: 'Забронировать' }).tap();
      await page.getByRole('alertdialog').getByRole('button', { name: 'Да' }).tap();
    },
    operation: 'sign-up',
    done: 'Заявка успешно принята',
  },
  'a promo code': {
    address: '/promocode',
    steps: [write('', '123456789')],
    send: 'Применить',
    operation: 'activate-promocode',
    done: 'Промокод успешно применен',
  },
  'a friend to give bonuses to': {
    address: '/present_bonus',
    steps: [(page) => expect(page.getByText('Поделитесь бонусами')).toBeVisible()],
    send: write('Введите имя или номер телефона', '9002223344'),
    again: 'Попробовать снова',
    operation: 'max-bonus-for-present',
    done: 'Можно подарить 790 бонусов',
  },
  'a gift of bonuses': {
    address: '/present_bonus',
    steps: [
      write('Введите имя или номер телефона', '9002223344'),
      write('Введите количество бонусов', '100'),
    ],
    send: 'Подарить бонусы',
    again: async (page) => {
      await button(page, 'Подарить бонусы').tap();
      // The last gift may have arrived, which he learns as soon as nothing can change that any more.
      await waitFor(page, button(page, 'Подарить ещё'));
      await button(page, 'Подарить ещё').tap();
    },
    isHeldOffline: true,
    operation: 'present-bonus',
    done: 'Подарено 100 бонусов',
  },
  'a name in the profile': {
    address: '/profile/view#info',
    steps: [write('Фамилия', 'Новая')],
    send: 'Сохранить',
    operation: 'buyer-update',
    done: 'Профиль обновлен',
  },
  'an address': {
    organization: bakery,
    address: '/profile/view#addresses',
    steps: ['Добавить адрес', write('Город', 'Москва'), write('Улица', 'Тверская'), write('Дом', '5')],
    send: 'Сохранить',
    operation: 'shop-shipping-address-add',
    done: 'Москва, Тверская 5',
  },
  'a phone for the profile': {
    organization: bakery,
    phone: '',
    address: '/profile/view#info',
    steps: [
      (page) => page.locator('zk-profile-view').getByRole('button', { name: 'Добавить' }).first().tap(),
      (page) => page.getByRole('textbox', { name: 'Номер телефона' }).pressSequentially('9057654321'),
    ],
    send: 'Далее',
    operation: 'send-phone-confirmation-code',
    done: 'Введите код',
  },
  'an order': {
    address: '/shop/product-list/bakery',
    steps: [
      'В корзину',
      goToCart,
      goToCheckout,
      (page) => payWith(page, 'Наличными'),
      write('Комментарий к заказу', 'Без лука'),
    ],
    send: (page) => orderButton(page).tap(),
    again: async (page) => {
      const repeat = button(page, 'Попробовать снова');
      // Without a connection nobody knows what it costs by now, which the page may find out only while he looks.
      await expect(async () => {
        if (await repeat.isVisible()) await repeat.tap({ timeout: 1000 });
        await orderButton(page).tap({ timeout: 1000 });
      }).toPass();
    },
    operation: 'shop-place-order',
    done: 'Заказ принят',
  },
  'a phone to log in with': {
    organization: bakery,
    isGuest: true,
    steps: [
      'Профиль',
      (page) => page.getByRole('textbox', { name: 'Номер телефона' }).pressSequentially('9001112233'),
    ],
    send: 'Далее',
    operation: 'send-login-confirmation-code',
    done: 'Введите код',
  },
  'a registration': {
    organization: { ...bakery, appSettings: { ...bakery.appSettings, form_name_enabled: true } },
    isGuest: true,
    steps: [
      'Профиль',
      (page) => page.getByRole('textbox', { name: 'Номер телефона' }).pressSequentially('9051234567'),
      'Далее',
      async (page, world) => codeField(page).pressSequentially(await readCode(world)),
      write('Имя', 'Пётр'),
    ],
    send: 'Далее',
    operation: 'registration',
    done: /начислено|Спасибо|Добро пожаловать/,
  },
  'a code to log in with': {
    organization: bakery,
    isGuest: true,
    steps: [
      'Профиль',
      (page) => page.getByRole('textbox', { name: 'Номер телефона' }).pressSequentially('9001112233'),
      'Далее',
      (page) => expect(codeField(page)).toBeVisible(),
    ],
    send: async (page, world) => codeField(page).pressSequentially(await readCode(world)),
    again: /^Войти$/,
    operation: 'login',
    done: 'Анна Соколова',
  },
};

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last();

/** Right after a quarter of an hour: with the next one the soonest time changes, and an order asks about that first. */
const noon = new Date('2027-03-05T12:01:00+03:00');

/** However long a customer would have to wait. */
const waitFor = (page: Page, sign: Locator) =>
  expect(async () => {
    if (!(await sign.isVisible())) await page.clock.fastForward(31_000);
    await expect(sign).toBeVisible({ timeout: 1000 });
  }).toPass();

async function take(page: Page, world: World, step: Step): Promise<void> {
  if (typeof step === 'function') await step(page, world);
  else await button(page, step).tap();
}

/** Where the customer is, and all that he has typed and chosen there. */
const readScreen = (page: Page) =>
  page.evaluate(() => {
    const sheets = [...document.querySelectorAll('ion-modal')];
    const screen = sheets.at(-1) ?? document.querySelector('ion-router-outlet')!;
    const marks = '[aria-checked=true], [aria-pressed=true], .pick, .row.value, img[alt^="Фото"]';
    const typed = [...screen.querySelectorAll<HTMLInputElement>('input, textarea')].map(({ value }) => value);
    const chosen = [...screen.querySelectorAll(marks)].map(
      (mark) => mark.ariaLabel ?? mark.textContent.trim(),
    );
    return { place: `${location.hash} ${sheets.length}`, words: [...typed, ...chosen].filter(Boolean) };
  });

for (const [name, form] of Object.entries(forms)) {
  const {
    organization = coffee,
    isGuest,
    phone,
    address,
    steps,
    send,
    again = send,
    isHeldOffline,
    operation,
    done,
  } = form;

  test.describe(name, () => {
    test.use({ organization: organization.id });

    test('is still there when it could not be sent, and can be sent again', async ({
      app,
      context,
      demo: { world },
      page,
    }) => {
      world.clockShift = noon.getTime() - Date.now();
      await page.clock.install({ time: noon });
      world.organizations.set(organization.id, organization);
      if (isGuest) await app.open(address);
      else if (phone !== undefined) await app.openAs(phone, address);
      else await openForTakeaway(app, world, organization, address);
      for (const step of steps) await take(page, world, step);
      // Else the network would also be gone for the screens that the app fetches ahead.
      await page.waitForLoadState('networkidle');

      const alert = page.getByRole('alertdialog');
      const failures = {
        'a second without a network': () => context.setOffline(true),
        'a failing server': () => (world.faults = [{ operation, status: 502, delay: 500 }]),
        'no answer': () => (world.faults = [{ operation, status: 502, delay: 10_000 }]),
      };
      let next = send;
      for (const [failure, begin] of Object.entries(failures)) {
        const before = await readScreen(page);
        await begin();
        // On a busy machine that second could be over before anything is sent.
        const lost = page.waitForEvent('requestfailed', { timeout: 5000 }).catch(() => undefined);
        await take(page, world, next);
        next = isHeldOffline && failure === 'a second without a network' ? send : again;
        await page.waitForTimeout(1000);
        if (failure === 'a second without a network') await lost;
        await context.setOffline(false);
        await waitFor(page, alert.first());
        await expect(alert, failure).toHaveText([/подключени|ответ|связи|не дошёл/i]);
        await alert.getByRole('button', { name: 'OK' }).tap();
        await expect(alert).toHaveCount(0);
        // What the screen has brought meanwhile may stand there, too.
        expect(await readScreen(page), failure).toEqual({
          ...before,
          words: expect.arrayContaining(before.words),
        });
        world.faults = [];
      }
      await take(page, world, again);
      await expect(page.getByText(done).filter({ visible: true })).toBeVisible();
    });
  });
}

/** What a screen is there to show, and how a customer gets there: an address, then taps. */
const screens: Record<string, [Operation, address: string, ...Step[]][]> = {
  pages: [
    ['content-category', '/content/list/news'],
    ['content-item', '/content/show/arbat'],
    ['referral-code-invite', '/invite_friend/code'],
    ['sale-point-list', '/sale_point/list'],
    ['sale-point-info', '/sale_point/show/tverskaya/info'],
    ['recipes-list', '/recipes/list'],
    ['get-brand-rating-list', '/feedback/list'],
    ['social-list', '/social/list'],
    ['social-earn-bonus-list', '/social/earn_bonus_list'],
    ['social-earn-bonus-item', '/social/earn_bonus_item/group/odnoklassniki-group'],
    ['shop-root-category-list-page', '/shop/category-list'],
    ['shop-product-list-page', '/shop/product-list/bakery'],
    [
      'shop-product-search-list-page',
      '/shop/category-list',
      (page) => page.getByRole('searchbox').fill('латте'),
    ],
    ['buyer-info', '/profile/view'],
    ['shop-shipping-address-list', '/profile/view#addresses'],
    ['acquiring-client-buyer-card-list', '/profile/view#cards'],
  ],
  sheets: [
    ['push-notification-list', '/main', /^Сообщения/],
    ['purchase-list', '/main', /^Сообщения/, 'Написать нам', 'Самовывоз', /Заказ от/],
    ['sale-point-list', '/main', ...fromMenu('Забронировать стол'), /^Адрес/],
    ['cross-url', '/main', ...fromMenu('Партнёры')],
    ['content-item', '/content/list/news', /^Дарим 150 бонусов/],
    ['transaction-package-list', '/profile/view', /^Бонусы/],
    [
      'self-sale-point-list',
      '/shop/category-list',
      /^Самовывоз/,
      // The page below has a button of the same name, and the sheet may still be on its way.
      (page) =>
        page
          .locator('order-params-modal')
          .getByRole('button', { name: /Кафе на Тверской/ })
          .tap(),
    ],
  ],
};

for (const [name, places] of Object.entries(screens)) {
  test(`${name} that could not be loaded say so once, and load after one more tap`, async ({
    app,
    demo: { world },
    page,
  }) => {
    page.setDefaultTimeout(5000);
    // Until the start has found his city, a page may load by itself once more.
    const settled = () => page.waitForResponse(/get-state$/);
    await Promise.all([settled(), openForTakeaway(app, world, coffee)]);
    const notices = page.getByText(/соединени|подключени/).filter({ visible: true });
    const again = page.getByRole('button', { name: 'Попробовать снова' });
    for (const [operation, address, ...steps] of places) {
      const place = `${operation} at ${address}`;
      const fail = () => (world.faults = [{ operation, status: 502 }]);
      if (!steps.length) fail();
      await app.open(address);
      for (const step of steps) {
        // The page below may have asked for the same.
        if (typeof step !== 'function') await expect(button(page, step)).toBeVisible();
        if (step === steps.at(-1)) fail();
        await take(page, world, step);
      }
      await expect.soft(notices, place).toHaveCount(1);
      world.faults = [];
      await again.tap();
      await expect.soft(again, place).toHaveCount(0);
      // Without what the screens before it have kept.
      await Promise.all([settled(), page.reload()]);
    }
  });
}
