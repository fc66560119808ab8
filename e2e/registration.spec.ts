/*
 * Registers new customers in two settings: a brand whose form demands every field, and a mini app
 * whose form may be skipped. The first test logs in by code, fills in the form and then meets an
 * expired code, a failed request and a page left too early, one after the other. The second puts a
 * fake Telegram object into the page before the app starts. Both end by reading the buyer from the
 * backend's session, which shows what was really stored.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { pizza } from '../demo-backend/organizations/pizza.ts';
import { expect, test } from './fixtures.ts';
import { holdBack } from './steps/hold-back.ts';
import { askForCode, codeField, readCode } from './steps/login.ts';
import { swipe } from './steps/swipe.ts';

test.describe('in a brand that asks for everything', () => {
  test.use({ organization: pizza.id });

  test('registers a new customer with his child', async ({ app, demo, page }) => {
    demo.world.changeLogin(pizza, { smart_captcha_enabled: false });
    await app.open();
    // This brand asks its guests to log in as soon as they come.
    await page.getByRole('button', { name: 'Войти по номеру телефона' }).tap();
    await askForCode(page, '9051234567');
    await codeField(page).pressSequentially(await readCode(demo.world));

    const form = page.locator('app-registration-page');
    const next = form.getByRole('button', { name: 'Далее' });
    await form.getByRole('button', { name: 'Пропустить' }).tap();
    await expect(page.getByRole('alertdialog')).toContainText('заполните все обязательные поля');
    await page.getByRole('button', { name: 'OK' }).tap();
    // After the message the focus goes to the first field that is still empty.
    await expect(form.getByRole('textbox', { name: 'Имя' })).toBeFocused();

    await form.getByRole('textbox', { name: 'Имя' }).fill('Пётр');
    await form.getByRole('textbox', { name: 'Фамилия' }).fill('Кузнецов');
    await form.getByRole('button', { name: 'Дата рождения' }).tap();
    await expect(page.locator('[data-qa-registration-page="birthDatePicker"]')).toBeVisible();
    // A cancelled picker must leave no date behind, so the button still invites to choose one.
    await page.getByRole('button', { name: 'Отмена' }).tap();
    await expect(form.getByRole('button', { name: 'Дата рождения' })).toContainText('Выбрать дату');
    await form.getByRole('button', { name: 'Дата рождения' }).tap();
    // Without exact the name would match as a part of longer ones, such as 'Выбрать дату'.
    await page.getByRole('button', { name: 'Выбрать', exact: true }).tap();
    await form.getByRole('button', { name: 'Мужчина' }).tap();
    await form.getByRole('textbox', { name: 'E-mail' }).fill('petr@demo.ru');
    await form.getByRole('textbox', { name: 'Город' }).pressSequentially('каз');
    await form.getByRole('button', { name: 'Казань' }).tap();

    await form.getByRole('button', { name: 'Добавить' }).tap();
    const child = page.locator('app-add-children-modal');
    // The field keeps letters alone: the hyphen, the space and the digit are dropped, and
    // 'Анна-Мария 2' becomes 'АннаМария'.
    await child.getByRole('textbox', { name: 'Имя' }).pressSequentially('Анна-Мария 2');
    await child.getByRole('button', { name: 'Девочка' }).tap();
    // Name and gender are not enough; the button waits for the birthday as well.
    await expect(child.getByRole('button', { name: 'Добавить' })).toBeDisabled();
    await child.getByRole('button', { name: 'День рождения' }).tap();
    await page.getByRole('button', { name: 'Выбрать', exact: true }).tap();
    await child.getByRole('button', { name: 'Добавить' }).tap();
    await expect(form).toContainText('1. АннаМария');

    const [session] = demo.world.sessions.values();
    // Lets the code run out at once instead of waiting for its time to pass. The form then has to
    // offer a new one without losing what was filled in.
    session.pendingCode!.expiresAt = 0;
    await next.tap();
    await expect(page.getByRole('alertdialog')).toContainText('Срок действия кода истёк');
    await page.getByRole('button', { name: 'OK' }).tap();
    await form.getByRole('button', { name: 'Запросить код' }).tap();
    await form.getByRole('textbox', { name: 'Введите код' }).pressSequentially(await readCode(demo.world));

    // The fault strikes once, so the same form can be sent again with the same code.
    demo.world.faults = [{ operation: 'registration', status: 500, times: 1 }];
    await next.tap();
    await page.getByRole('button', { name: 'OK' }).tap();
    // Set up after the failed try, so that it holds the second request. The customer leaves while
    // that one is under way, and its answer must still reach him on another page.
    const register = await holdBack(page, /\/registration$/);
    await next.tap();
    await page.goBack();
    await expect(form).toHaveCount(0);
    await register();
    await expect(page.getByRole('alertdialog')).toContainText('Вам начислено 100 бонусов');
    // The birth date is whatever the picker stood at, so its form is checked and not its value.
    expect(session.buyer).toMatchObject({
      phone: '79051234567',
      name: 'Пётр',
      surname: 'Кузнецов',
      gender: 'male',
      email: 'petr@demo.ru',
      birthDate: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
      cityId: '2',
      children: [{ name: 'АннаМария', gender: 'female' }],
    });
  });
});

test.describe('in the mini app of a brand that asks for nothing', () => {
  test.use({ organization: bakery.id });

  test('lets a new guest register or leave, but not look around unknown', async ({ app, demo, page }) => {
    // Runs before the scripts of the page, so the app finds Telegram from its first moment.
    await page.addInitScript(() => {
      const WebApp = {
        initData: `user=${encodeURIComponent('{"id":2}')}&hash=demo`,
        disableVerticalSwipes: () => undefined,
        expand: () => undefined,
        // A real mini app would be gone after this. Here it leaves a mark on the body, and the
        // same page serves for the second half of the test.
        close: () => document.body.setAttribute('data-left', ''),
      };
      Object.assign(window, { Telegram: { WebApp }, TelegramWebviewProxy: {} });
    });
    await app.open();
    const form = page.locator('app-registration-page');
    // Allows for whatever stands between the groups of digits, so the way the number is laid out
    // does not matter.
    await expect(form).toContainText(/900\D*555\D*66\D*77/);
    await swipe(form, { y: 150 });
    // Neither the swipe nor the tap beside the form may close it; the next step needs its button.
    await page.touchscreen.tap(200, 20);
    await form.getByRole('button', { name: 'Закрыть' }).tap();
    await expect(page.locator('[data-left]')).toBeVisible();

    await form.getByRole('button', { name: 'Пропустить' }).tap();
    await page.getByRole('button', { name: 'OK' }).tap();
    await expect(page.locator('ion-modal')).toHaveCount(0);
    // The buyer is picked out of the session at this moment, so it has to come after the form has
    // gone.
    const [{ buyer }] = demo.world.sessions.values();
    expect(buyer?.phone).toBe('79005556677');
  });
});
