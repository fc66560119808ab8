/*
 * Goes through what customers do in their profile: change their data, addresses and cards, log out
 * and delete the account. The first test has a working backend. The next two set
 * `demo.world.faults`, once for operations that fail and once for operations that are carried out
 * while their answer is lost. Screen and backend are both checked, since after a lost answer they
 * can easily disagree. The last two groups use other organizations, for the keyboard and for
 * adding a phone number.
 */
import type { Locator, Page } from '@playwright/test';
import { endPayment } from '../demo-backend/customers/payments.ts';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { pizza } from '../demo-backend/organizations/pizza.ts';
import { expect, test } from './fixtures.ts';
import { addAddress } from './steps/addresses.ts';
import { askForCode, codeField, readCode } from './steps/login.ts';
import { openForTakeaway } from './steps/order.ts';
import { bankPage, saveCard } from './steps/payment.ts';
import { screen } from './steps/screen.ts';

// New addresses begin where the customer is.
test.use({
  organization: coffee.id,
  permissions: ['geolocation'],
  geolocation: { latitude: 55.7512, longitude: 37.5986 },
});

/** As on the very first day. The question where he is may lie above the page. */
async function expectNewStart(page: Page): Promise<void> {
  // A plain `button` selector does not go by the accessibility tree, from which an open modal can
  // hide the page below. So it also finds the button under that question.
  await expect(screen(page).locator('button', { hasText: 'Войти' })).toBeVisible();
}

const lostConnection = 'Проверьте стабильность подключения к интернету';

/** By its whole name: a question's "Удалить" may open later than the tap on what it asks about. */
const tapButton = (page: Page) => (name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).tap();

/** Whatever he reads, nothing goes on turning as if it were still under way. */
async function expectFailure(page: Page, text: string): Promise<void> {
  await expect(page.getByText(text)).toBeVisible();
  await expect(page.locator('[aria-busy=true]')).toHaveCount(0);
  await tapButton(page)('OK');
}

test('a customer looks after his data, addresses and cards, and leaves for good', async ({
  app,
  demo,
  page,
}) => {
  // The test counts on this being the backend's own list, from which a deleted customer vanishes.
  const buyers = demo.world.buyersOf(coffee);
  const [anna] = buyers;
  const profile = page.locator('zk-profile-view');
  const tap = tapButton(page);
  await openForTakeaway(app, demo.world, coffee);
  await page.locator('app-bottom-menu').getByText('Профиль').tap();

  await tap(/^Статус/);
  await expect(page.locator('app-profile-status-modal [aria-current=step]')).toContainText('Друг');
  await tap('Закрыть');
  await tap(/^Бонусы/);
  const operations = page.locator('app-profile-bonus tbody').getByRole('row');
  await expect(operations).toHaveCount(6);
  await tap('Показать все');
  // Six of the nine operations stand there at first; the rest come with the button.
  await expect(operations).toHaveCount(9);
  await tap('Закрыть');

  await tap('Мои данные');
  await profile.getByRole('textbox', { name: 'Имя' }).fill('Инна-2');
  await tap('Сохранить');
  await tap('OK');
  // "Инна-2" was typed and "Инна" is what gets stored. The city and the birth date were not
  // touched in the form and must survive the save.
  expect(anna).toMatchObject({ name: 'Инна', cityId: '1', birthDate: '1994-04-12' });
  await page.reload();
  await expect(profile.getByRole('heading', { name: 'Инна Соколова' })).toBeVisible();
  await expect(profile.getByRole('textbox', { name: 'Имя' })).toHaveValue('Инна');

  await tap('Мои адреса');
  // A double click must still end in a single question, which the next tap answers.
  await page.getByRole('button', { name: /^Удалить: Москва, Большая Ордынка/ }).dblclick();
  // `exact` has no effect on a regular expression. It is `^` and `$` that keep this from matching
  // the buttons named "Удалить: …" in the list.
  await tap(/^Удалить$/);
  await expect(profile).toContainText('Вы еще не добавляли адрес');
  await tap('Добавить адрес');
  // The field is filled from the position granted above. Waiting for it keeps a late answer from
  // arriving while the flat is being typed.
  await expect(page.getByRole('textbox', { name: 'Город, улица, дом' })).not.toHaveValue('');
  await addAddress(page, { Квартира: '5' });
  await expect(profile.getByRole('listitem')).toHaveText(/^1\. Москва.*, кв. 5$/);

  await tap('Мои карты');
  await tap(/^Удалить: 2200/);
  await tap(/^Удалить$/);
  await expect(profile).toContainText('Вы еще не добавляли банковские карты');
  await tap('Добавить карту');
  await saveCard(page);
  await expect(profile.getByRole('listitem')).toContainText(anna.cards[0].card_number.slice(-4));

  // The tabs have taken one another's place: one step leads out of the profile.
  await page.goBack();
  await expect(page).toHaveURL(/#\/main$/);
  await app.open('/profile/view#info');
  await tap('удалить учетную запись');
  await tap('Не удалять');
  // Backing out of the question must leave the account as it was, in the backend, too.
  expect(buyers).toContain(anna);
  await tap('удалить учетную запись');
  await tap(/^Удалить$/);
  await expectNewStart(page);
  expect(buyers).not.toContain(anna);
});

test('a failure takes nothing away, neither what was typed nor what was saved', async ({
  app,
  demo,
  page,
}) => {
  const profile = page.locator('zk-profile-view');
  const tap = tapButton(page);
  await openForTakeaway(app, demo.world, coffee);
  demo.world.faults = [{ operation: 'buyer-info', error: 'Нет связи' }];
  await app.open('/profile/view');
  await expect(page.locator('app-error-page')).toBeVisible();
  // Replacing the list lifts the fault on `buyer-info`, so the retry below gets the profile open.
  // An `error` text reaches the customer word for word, such as "Адрес занят", while a status 500
  // on saving or deleting shows him `lostConnection`.
  demo.world.faults = [
    { operation: 'status-data', status: 500 },
    { operation: 'buyer-update', status: 500 },
    { operation: 'shop-shipping-address-delete', error: 'Адрес занят' },
    { operation: 'acquiring-card-registration-url', error: 'Банк закрыт' },
    { operation: 'clear-client-buyer', status: 500 },
    { operation: 'logout', status: 500 },
  ];
  await tap('Попробовать снова');

  await tap('Мои данные');
  await profile.getByRole('textbox', { name: 'Имя' }).fill('Инна');
  await tap('Сохранить');
  await expectFailure(page, lostConnection);
  // The typed name must outlive the failed save, or he would have to enter it again.
  await expect(profile.getByRole('textbox', { name: 'Имя' })).toHaveValue('Инна');

  await tap('Мои адреса');
  await tap(/^Удалить: Москва/);
  await tap(/^Удалить$/);
  await expectFailure(page, 'Адрес занят');
  await expect(profile.getByRole('listitem')).toHaveCount(1);
  await tap('Мои карты');
  await tap('Добавить карту');
  await expectFailure(page, 'Банк закрыт');
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await profile.getByRole('button', { name: 'Мои данные' }).last().tap();
  await tap('удалить учетную запись');
  await tap(/^Удалить$/);
  await expectFailure(page, lostConnection);

  // Whoever wants to be gone from this phone is, whatever the backend says.
  await tap('Выйти');
  await tap('Да');
  await expectNewStart(page);
  const [session] = demo.world.sessions.values();
  // The logout failed, so the backend still ties the session to the buyer although the phone
  // already shows a new start. Once the faults are lifted, the next start has to make up for it
  // and the buyer becomes null.
  expect(session.buyer).not.toBeNull();
  demo.world.faults = [];
  await page.reload();
  await expect.poll(() => session.buyer).toBeNull();
});

test('what the backend has done without an answer is neither done twice nor stuck', async ({
  app,
  demo,
  page,
}) => {
  // Lets the backend carry out the operation and still answer 502. With `times: 1` a repeated call
  // would work normally, so doing things twice would leave a trace.
  const loseAnswer = (operation: string) =>
    (demo.world.faults = [{ operation, status: 502, isDone: true, times: 1 }]);
  const buyers = demo.world.buyersOf(coffee);
  const [anna] = buyers;
  const profile = page.locator('zk-profile-view');
  const tap = tapButton(page);
  await openForTakeaway(app, demo.world, coffee, '/profile/view#addresses');

  loseAnswer('shop-shipping-address-delete');
  await tap(/^Удалить: Москва/);
  await tap(/^Удалить$/);
  await expect(profile).toContainText('Вы еще не добавляли адрес');

  loseAnswer('shop-shipping-address-add');
  await tap('Добавить адрес');
  await expect(page.getByRole('textbox', { name: 'Город, улица, дом' })).not.toHaveValue('');
  await addAddress(page, { Квартира: '5' });
  await expect(profile.getByRole('listitem')).toHaveText(/кв. 5$/);
  // An add that was simply repeated would have stored a second address.
  expect(anna.addresses).toHaveLength(1);

  await tap('Мои карты');
  await tap('Добавить карту');
  await bankPage(page).getByRole('button', { name: 'Ничего не отвечать' }).tap();
  // The bank's page stays silent, so the payments are ended in the backend directly. Closing the
  // window must then be enough for the app to find the new card, which makes 2 with the one
  // already there.
  for (const payment of demo.world.payments.values()) endPayment(payment, true, demo.world.now());
  await tap('Закрыть');
  await expect(profile.getByRole('listitem')).toHaveCount(2);

  await profile.getByRole('button', { name: 'Мои данные' }).last().tap();
  const email = 'new@demo.example';
  // Changed behind the app's back, while the form still holds the old address. Saving the surname
  // must bring the new e-mail to the screen instead of writing the old one over it.
  anna.email = email;
  loseAnswer('buyer-update');
  await profile.getByRole('textbox', { name: 'Фамилия' }).fill('Орлова');
  await tap('Сохранить');
  await expect(page.getByText('Профиль обновлен')).toBeVisible();
  await tap('OK');
  await expect(profile.getByRole('textbox', { name: 'E-mail' })).toHaveValue(email);
  expect(anna).toMatchObject({ surname: 'Орлова', email });

  // The account is really gone this time, so the app must start anew despite the error. In the
  // test before, where nothing was deleted, the same step ended in a message.
  loseAnswer('clear-client-buyer');
  await tap('удалить учетную запись');
  await tap(/^Удалить$/);
  await expectNewStart(page);
  expect(buyers).not.toContain(anna);
});

test.describe('with every field asked for', () => {
  test.use({ organization: pizza.id });

  test('a customer sees what he types above the keyboard, and is led to what he forgot', async ({
    app,
    page,
  }) => {
    await app.openAs('79003334455');
    // This brand leads its customers on to the menu.
    await expect(page).toHaveURL(/category-list/);
    // The wait above lets the app's own change of page finish first; it could otherwise lead away
    // from the profile again.
    await app.open('/profile/view#info');
    const profile = page.locator('zk-profile-view');
    const save = profile.getByRole('button', { name: 'Сохранить' });
    const city = profile.getByRole('textbox', { name: 'Город' });
    await city.tap();
    // Only the event is sent and no keyboard appears, so the layout has to make room on the
    // strength of the height it is told.
    await app.tellDevice('Keyboard.keyboardWillShow', { keyboardHeight: 400 });
    const bottom = async (part: Locator) => {
      const { y, height } = (await part.boundingBox())!;
      return y + height;
    };
    // Polled, because the button moves some time after the event. The field being typed in must
    // then end above the button's upper edge, not behind it.
    await expect.poll(() => bottom(save)).toBeLessThan(444);
    expect(await bottom(city)).toBeLessThan((await save.boundingBox())!.y);
    await app.tellDevice('Keyboard.keyboardWillHide');

    // Two quick clicks on an incomplete form may bring up one notice only: after a single OK none
    // is left. The page then scrolls to the name.
    await save.dblclick();
    await page.getByRole('button', { name: 'OK' }).tap();
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    await expect(profile.getByRole('textbox', { name: 'Имя' })).toBeInViewport();
  });
});

test.describe('without a phone', () => {
  test.use({ organization: bakery.id });

  test('who has logged in by e-mail adds his phone, even where the answer is lost', async ({
    app,
    demo,
    page,
  }) => {
    // The same object is read again at the end, by which time the backend has put the new phone
    // into it.
    const olga = demo.world
      .buyersOf(demo.world.organization(bakery.id))
      .find(({ name }) => name === 'Ольга')!;
    await app.openAs(olga.phone);
    await app.open('/profile/view#info');
    const profile = page.locator('zk-profile-view');
    await profile.getByRole('button', { name: 'Добавить' }).first().tap();
    await askForCode(page, '9057654321');
    await expect(codeField(page)).toBeVisible();
    // Set after the code has been sent and before it is typed, so it strikes the confirmation
    // alone: the phone is stored, the answer is 502, and the dialog must close all the same.
    demo.world.faults = [{ operation: 'buyer-add-phone', status: 502, isDone: true, times: 1 }];
    await codeField(page).pressSequentially(await readCode(demo.world));
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await expect(profile.getByText('+7(905)765-43-21')).toHaveCount(2);
    // The ten digits typed, 9057654321, are stored with a 7 in front.
    expect(olga.phone).toBe('79057654321');
  });
});
