/*
 * Follows messages and ratings from both ends: the customer writes, attaches a photo and reads
 * answers, while the test changes the demo world behind the app. Notifications are played by
 * telling the device that one has come or was tapped; their content is empty, so the list itself
 * has to fetch what is new. Guests are sent through the login with a code read from the world. The
 * later tests cover refused uploads, failed sends and markup in stored texts.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';
import { askForCode, codeField, readCode } from './steps/login.ts';

test.use({ organization: bakery.id });

const anna = '79001112233';
/**
 * Kept in memory, so no file on disk is needed. The test of failures takes the same name and type
 * with other content.
 */
const photo = {
  name: 'bread.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
};

test.describe('on a phone', () => {
  test.beforeEach(({ page }) =>
    page.addInitScript(() => {
      // Set before the page's own scripts run, at each load, so the app finds a phone from its
      // first line on. A property defined like this cannot be overwritten by assignment.
      Object.defineProperty(window, 'DEMO_DEVICE', { value: { platform: 'android' } });
    }),
  );

  test('a customer rates an order with a photo, and gets an answer from the café that made it', async ({
    app,
    demo,
    page,
  }) => {
    await app.openAs(anna);
    // Only the start of the name is matched, so that a word or number after it does no harm.
    await page.getByRole('button', { name: /^Сообщения/ }).tap();
    const list = page.locator('app-messages-list');
    await expect(list.getByRole('article')).toHaveCount(3);
    await list.getByRole('button', { name: 'Написать нам' }).tap();

    const form = page.locator('app-feedback-add');
    await form.getByRole('button', { name: 'Доставка' }).tap();
    await form.getByRole('button', { name: 'Заказ от' }).tap();
    await page.locator('app-order-list-modal').getByRole('button', { name: 'А-4127' }).tap();
    // The name of the café is taken from the stored order instead of being written out, and serves
    // twice: on the form now and in the signature of the answer later.
    const [purchase] = demo.world
      .buyersOf(bakery)[0]
      .purchases.filter(({ order }) => order?.externalCode === 'А-4127');
    await expect(form.getByRole('button', { name: 'Заказ от' })).toContainText(purchase.salePointName);

    await form.getByRole('radio', { name: '2' }).tap();
    await form.getByRole('textbox').fill('Суп остыл');
    await form.getByRole('button', { name: 'прикрепить файл' }).tap();
    // The wait begins before the tap, since the event may fire at once and would then be missed.
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'Выбрать изображение' }).tap();
    // Slow enough for the customer to send before it has arrived.
    demo.world.faults = [{ operation: 'upload-image', delay: 1000 }];
    await (await chooser).setFiles(photo);
    await expect(form.getByRole('img', { name: 'Фото 1' })).toBeVisible();
    await form.getByRole('button', { name: 'Отправить' }).evaluate((button) => {
      // Both clicks fall into one run of script, so the page has no time to redraw or disable the
      // button between them. Still only one rating may come of it.
      for (let taps = 0; taps < 2; taps++) (button as HTMLElement).click();
    });
    await expect(page.getByText('Ваш отзыв принят')).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).tap();

    const own = list.getByRole('article').filter({ hasText: 'Суп остыл' });
    await expect(own).toHaveCount(1);
    await expect(own).toContainText('Заказ №А-4127');
    await own.getByRole('button', { name: 'Увеличить фото 1' }).tap();
    await expect(own.getByRole('button', { name: 'Уменьшить фото 1' })).toBeVisible();
    await list.getByRole('button', { name: 'Закрыть' }).tap();
    await expect(list).toHaveCount(0);

    // A minute later the café has answered. Adding to the shift keeps any that was set before.
    demo.world.clockShift += 60_000;
    // The notification arrives while the app is in use, so it is offered with a button and does
    // not open the list by itself.
    await app.tellDevice('PushNotifications.pushNotificationReceived', {});
    await page.getByRole('button', { name: 'Прочитать' }).tap();
    await expect(list.getByRole('article').first()).toContainText(`Команда «${purchase.salePointName}»`);
    await list.getByRole('button', { name: 'Закрыть' }).tap();

    await page.locator('[data-qa-side-menu=button]').tap();
    await page.locator('app-left-menu').getByRole('button', { name: 'Оставить отзыв' }).tap();
    // The same rating has to be found in the list of ratings, which is a page of its own beside
    // the messages.
    await expect(page.getByRole('article').first()).toContainText('Суп остыл');
  });

  test('a guest who taps a notification logs in first, and the next one finds the list open', async ({
    app,
    demo,
    page,
  }) => {
    // The request shows that the app has set up its notifications. A tap reported earlier could
    // find nobody listening.
    const isRegistered = page.waitForRequest(/add-push-device$/);
    await app.open();
    await isRegistered;
    await app.tellDevice('PushNotifications.pushNotificationActionPerformed', {});
    // The login takes the number without its leading 7, so 79001112233 is typed as 9001112233.
    await askForCode(page, anna.slice(1));
    await codeField(page).pressSequentially(await readCode(demo.world));
    const messages = page.locator('app-messages-list').getByRole('article');
    // The list opens after the login without another tap: the app has remembered what the guest
    // wanted.
    await expect(messages).toHaveCount(3);

    const text = 'Ваш хлеб испёкся';
    const message = { id: 'bread', createdAt: demo.world.now(), read: false, text };
    // Goes to the end of the stored messages but must come first on the screen. The list is open
    // already, so the second notification has to load it again.
    demo.world.buyersOf(bakery)[0].messages.push(message);
    await app.tellDevice('PushNotifications.pushNotificationActionPerformed', {});
    await expect(messages.first()).toContainText(text);
  });
});

test('a link to the ratings leads a guest there by way of the login', async ({ app, demo, page }) => {
  await app.open('/feedback/list');
  await askForCode(page, anna.slice(1));
  await codeField(page).pressSequentially(await readCode(demo.world));
  await expect(page.getByRole('article')).toContainText('Всё очень вкусно');
  await page.getByRole('button', { name: 'Назад' }).tap();
  // Back must not lead to the login that was passed on the way, nor out of the app.
  await expect(page).toHaveURL(/main/);
});

test('a new customer writes his first rating where there is none, and rates the app', async ({
  app,
  page,
}) => {
  await app.openAs('79003334455', '/feedback/list');
  await page.getByRole('button', { name: 'Оставить отзыв' }).tap();
  const form = page.locator('app-feedback-add');
  await form.getByRole('textbox').fill('Хрустит');
  await form.getByRole('button', { name: 'Отправить' }).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  // The shop for apps opens in a window of its own, and the wait for it has to begin before the
  // tap. The question must be gone when the customer returns.
  const store = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Оценить' }).tap();
  await store;
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await expect(page.getByRole('article')).toContainText('Хрустит');
});

test('failures leave a way on, and what was written', async ({ app, demo, page }) => {
  await app.openAs(anna);
  // Fails once only, so the second try gets through without the fault being removed. It is set
  // after the start, when the app is already open.
  demo.world.faults = [{ operation: 'push-notification-list', error: 'Почта не пришла', times: 1 }];
  await page.getByRole('button', { name: /^Сообщения/ }).tap();
  await expect(page.getByText('Почта не пришла')).toBeVisible();
  await page.getByRole('button', { name: 'Попробовать' }).tap();
  await page.getByRole('button', { name: 'Написать нам' }).tap();

  const form = page.locator('app-feedback-add');
  await form.getByRole('textbox').fill('Всё хорошо');
  await form.getByRole('button', { name: 'прикрепить файл' }).tap();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Сделать фотографию' }).tap();
  // Name and type still say PNG, so the file is accepted by its looks and turns out to be no
  // picture only when it is read.
  await (await chooser).setFiles({ ...photo, buffer: Buffer.from('no photo') });
  await expect(page.getByText('попробуйте загрузить другой файл')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).tap();
  // The refused file must not stay on the form, or it would be sent along with the text.
  await expect(form.getByRole('img', { name: 'Фото 1' })).toHaveCount(0);

  demo.world.faults = [
    { operation: 'send-brand-rating-with-image', error: 'Книга отзывов занята', times: 1 },
  ];
  await form.getByRole('button', { name: 'Отправить' }).tap();
  await expect(page.getByText('Книга отзывов занята')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(form.getByRole('textbox')).toHaveValue('Всё хорошо');
  // The same failure without words from the server: first came an error with a text, now a bare
  // status 500. In both cases the message is closed and the text must still be there to send.
  demo.world.faults = [{ operation: 'send-brand-rating-with-image', status: 500, times: 1 }];
  await form.getByRole('button', { name: 'Отправить' }).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(form.getByRole('textbox')).toHaveValue('Всё хорошо');
  await form.getByRole('button', { name: 'Отправить' }).tap();
  await expect(page.getByText('Ваш отзыв принят')).toBeVisible();
});

test('markup in what others have written stays words', async ({ app, demo, page }) => {
  // A picture that cannot load, so its error handler would run if this were taken for markup. The
  // changed title is the sign to look for.
  const evil = '<img src="x" onerror="document.title = \'taken\'">';
  const [buyer] = demo.world.buyersOf(bakery);
  // Planted before the app opens, in each text that others supply: the message, its button, the
  // café and the dishes.
  for (const message of buyer.messages) {
    message.text = `${evil} javascript:alert(1)`;
    // Here the title is tried as markup and the target as a script, which only a tap on the button
    // can set off.
    message.button = { title: evil, action: 'url_external', param: 'javascript:document.title="taken"' };
    if (message.feedback) message.feedback.salePointName = evil;
  }
  for (const purchase of buyer.purchases) {
    purchase.salePointName = evil;
    for (const line of purchase.lines) line.name = evil;
  }
  await app.openAs(anna);
  await app.open('/feedback/list');
  // Finding the tags as readable text shows that they were written out as words.
  await expect(page.getByRole('article').first()).toContainText(evil);
  await app.open();
  await page.getByRole('button', { name: /^Сообщения/ }).tap();
  await expect(page.getByRole('article').first()).toContainText(evil);
  await page.getByRole('button', { name: 'Написать нам' }).tap();
  const form = page.locator('app-feedback-add');
  await form.getByRole('button', { name: 'Самовывоз' }).tap();
  await form.getByRole('button', { name: 'Заказ от' }).tap();
  // The order's button is found by the very same characters, so this list too has to show them
  // literally.
  await page.locator('app-order-list-modal').getByRole('button', { name: evil }).first().tap();
  await form.getByRole('button', { name: 'Закрыть' }).tap();
  // Taps the button with the script as its target. The list closes as for any link, and the title
  // must stay.
  await page.getByRole('article').first().getByRole('button').tap();
  await expect(page.locator('app-messages-list')).toHaveCount(0);
  // Comes last, as the title would keep the trace of a script run on any of the pages visited
  // before.
  await expect(page).not.toHaveTitle('taken');
});
