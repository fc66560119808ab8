/*
 * Tests the marketing widgets that the app shows over or inside its pages. Before each test the
 * café's app is opened for takeaway and the widget script awaited; then a widget is opened from a
 * banner, through `window.ecom.widget`, or with settings the test supplies in place of the
 * server's. What a customer does is checked on the page and in the events that reach the demo
 * world. The later tests are about manners: a widget must give way to back buttons, dialogs and
 * other pages, and must not trap anyone.
 */
import type { Page } from '@playwright/test';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import type { World } from '../demo-backend/world.ts';
import type { AppWindow } from '../src/app/core/start/app-window.ts';
import { expect, test } from './fixtures.ts';
import { holdBack } from './steps/hold-back.ts';
import { openForTakeaway } from './steps/order.ts';

test.use({ organization: coffee.id });

test.beforeEach(async ({ app, demo, page }) => {
  await openForTakeaway(app, demo.world, coffee);
  // The helpers call `ecom!.widget!` without checking, so they would throw if a test began before
  // the script had set it.
  await page.waitForFunction(() => !!(window as unknown as AppWindow).ecom?.widget);
});

const popUp = (page: Page) => page.locator('tavik-widget').getByRole('dialog');
/** A widget takes no taps in its first moment: they were meant for the page beneath. */
const look = async (page: Page) => {
  await expect(popUp(page)).toHaveCount(1);
  await page.waitForTimeout(500);
};
/** As the app's blocks do it. */
const show = async (page: Page, hash: string) => {
  // The callback runs in the browser and can't see the test's variables, which is why `hash` is
  // handed over as an argument.
  await page.evaluate((hash) => (window as unknown as AppWindow).ecom!.widget!.show(hash, null), hash);
  await look(page);
};

/** Shows a widget that the café's people have drawn otherwise. */
const showDrawn = async (page: Page, settings: object) => {
  // May be called several times in a test: Playwright asks the newest matching route first, so the
  // latest settings win.
  await page.route(/widgets\/demo-sale$/, (route) => route.fulfill({ json: { settings } }));
  await page.evaluate(() => (window as unknown as AppWindow).ecom!.widget!.show('demo-sale', null));
};

/**
 * Lists what the widgets have reported, in order and without the prefix: `ecom_popup_submit`
 * becomes `submit`. Events of other kinds, or without a name, drop out.
 */
const steps = (world: World) =>
  world.events
    .map(({ event }) => String(event.ecom_event_name))
    .filter((name) => name.startsWith('ecom_popup_'))
    .map((name) => name.slice('ecom_popup_'.length));

test('plays a quiz from its banner, however often that is tapped, and tells marketing the answers', async ({
  demo,
  page,
}) => {
  const banner = page.getByRole('button', { name: /Какой вы кофе/ });
  // Two taps in a row must still give one dialog, which `look` checks by its count of 1.
  await banner.dblclick();
  await look(page);
  const quiz = popUp(page);
  const next = quiz.getByRole('button', { name: 'Дальше' });
  // Going on without an answer must be refused with a hint before the doughnut is chosen.
  await next.tap();
  await expect(quiz.getByText('Выберите что-нибудь вкусное')).toBeVisible();
  await quiz.getByRole('button', { name: 'Пончик' }).tap();
  await next.tap();
  // `force` skips Playwright's check that the input itself can be clicked, as with a control whose
  // own drawing covers the native one.
  await quiz.getByRole('radio', { name: /Две или три/ }).check({ force: true });
  await expect(quiz).toContainText('Утро, обед и разговор по душам.');
  await next.tap();
  await quiz.getByRole('textbox', { name: 'Ваше имя' }).fill('Анна');
  await quiz.getByRole('button', { name: 'Какой я кофе?' }).tap();
  await expect(quiz).toContainText(/Анна,\s*вы — (латте|капучино|фильтр)/);
  await quiz.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(quiz).toHaveCount(0);
  await expect(banner).toHaveCount(0);

  // The close is reported after the answers, so once it has arrived the submit can be looked up
  // without polling.
  await expect.poll(() => steps(demo.world).at(-1)).toBe('close');
  const sent = demo.world.events.findLast(({ event }) => event.ecom_event_name === 'ecom_popup_submit');
  // Answers are matched by content wherever they stand in the list, and further entries are
  // allowed. The doughnut is an array because that question's value is a list, unlike the single
  // choice after it.
  expect(sent?.event.widget_data).toEqual(
    expect.arrayContaining([
      { id: 'tavik_1', type: 'arrayText', value: ['donut'] },
      { id: 'tavik_2', type: 'customText', value: 'three' },
      { id: 'tavik_3', type: 'firstName', value: 'Анна' },
    ]),
  );
});

test('makes a new member, and knows the one who comes back', async ({ demo, page }) => {
  const club = popUp(page);
  const button = club.getByRole('button', { name: 'Получить карту' });
  // Opens the form and fills it from the start each time, so both numbers take the same way; the
  // button must stay disabled while the form is empty.
  const fill = async (phone: string) => {
    await show(page, 'demo-club');
    await expect(button).toBeDisabled();
    await club.getByRole('textbox', { name: 'Имя' }).fill('Вера');
    await club.getByRole('textbox', { name: 'Телефон' }).fill(phone);
    await club.getByRole('checkbox', { name: 'Согласен на всё сразу' }).check({ force: true });
    await button.tap();
  };
  // Typed in the local manner with a leading 8, the number must be stored as `79035556677`.
  await fill('8 903 555-66-77');
  await expect(club).toContainText('Добро пожаловать!');
  expect(demo.world.buyersOf(coffee)).toContainEqual(
    expect.objectContaining({ phone: '79035556677', name: 'Вера' }),
  );
  await club.getByRole('button', { name: 'Отлично' }).tap();
  await expect(club).toHaveCount(0);
  // Nobody sees a widget again at once that he has just closed.
  await page.waitForTimeout(2100);
  await fill('+79001112233');
  await expect(club).toContainText('Мы уже знакомы');
});

test('leaves a widget by the phone’s back button and by the browser’s, and the app as it was', async ({
  app,
  page,
}) => {
  await show(page, 'demo-broken');
  await app.pressBack();
  await expect(popUp(page)).toHaveCount(0);
  await show(page, 'demo-club');
  await page.goBack();
  await expect(popUp(page)).toHaveCount(0);
  // The browser's step back was spent on closing the widget, so the page beneath is still the main
  // one.
  await expect(page).toHaveURL(/main/);
  await page.getByRole('button', { name: 'Меню', exact: true }).last().tap();
  await expect(page).toHaveURL(/shop/);
});

test('keeps an embedded form while the page of the last time becomes today’s', async ({ page }) => {
  // Keeps the fresh main page from arriving until `renew()` is called. Until then the form is used
  // on the page remembered from the last time.
  const renew = await holdBack(page, /main-page$/);
  const renewed = page.waitForResponse(/main-page$/);
  await page.reload();
  const feedback = page.locator('#d2lkz2v0-widget-demo-feedback');
  // The arrow key moves the choice from 3 to 2, so the mark is given by keyboard alone.
  await feedback.getByRole('radio', { name: 'Оценка «3»' }).press('ArrowLeft');
  await expect(feedback.getByRole('radio', { name: 'Оценка «2»', includeHidden: true })).toBeChecked();
  await feedback.getByRole('checkbox', { name: 'Долго ждать' }).check({ force: true });
  await renew();
  await renewed;
  // The progress bar goes when the new page has taken over. Checking the tick before that would
  // only prove that the old page still has it.
  await expect(page.getByRole('progressbar', { name: 'Обновление' })).toHaveCount(0);
  await expect(feedback.getByRole('checkbox', { name: 'Долго ждать' })).toBeChecked();
});

test('keeps what was filled in until marketing has it, also while the app is closed', async ({
  app,
  demo,
  page,
}) => {
  const feedback = page.locator('#d2lkz2v0-widget-demo-feedback');
  // While the backend refuses events, the form still thanks the customer. The answer must then
  // outlive the closed page and arrive once the fault is lifted and the app opened again.
  demo.world.faults = [{ operation: 'events', status: 500 }];
  await feedback.getByRole('radio', { name: 'Оценка «5»' }).check({ force: true });
  await expect(feedback).toContainText('Спасибо');
  await page.goto('about:blank');
  demo.world.faults = [];
  await app.open();
  await expect.poll(() => steps(demo.world).filter((step) => step === 'submit')).toHaveLength(1);
});

test('holds nobody: one without a way out gets one, and one that shows nothing goes', async ({ page }) => {
  const overlay = { use: true, clickable: false };
  const words = {
    id: '1',
    elementType: 'arbitraryText',
    textContent: 'Скидка',
    size: { width: 200, height: 90 },
  };
  const menu = page.getByRole('button', { name: 'Меню', exact: true }).last();
  // An element of an unknown type leaves nothing to draw. The trial tap checks that the menu
  // button can be reached, without pressing it, so no empty overlay may lie on top.
  await showDrawn(page, { overlay, elementsProps: [{ ...words, elementType: 'hologram' }] });
  await menu.tap({ trial: true });
  // This one can be drawn but has neither a close element nor an overlay that closes on a tap, so
  // a cross has to be added.
  await showDrawn(page, { overlay, elementsProps: [words] });
  await look(page);
  const cross = page.getByRole('button', { name: 'Закрыть' });
  await cross.tap();
  await expect(popUp(page)).toHaveCount(0);

  await page.waitForTimeout(2100);
  // The widget's own cross comes only after 2.5 seconds. A way out must be there in the end, but
  // just one: a second cross beside it would fail the count.
  const late = { animation: { appearance: 'zoom', appearanceDuration: 100, appearanceDelay: 2500 } };
  const elementsProps = [
    { ...words, animation: { appearance: 'none' } },
    { id: '2', elementType: 'close', size: { width: 32, height: 32 }, ...late },
  ];
  await showDrawn(page, { animationMode: 'widgetElements', elementsProps });
  await expect(popUp(page).getByRole('button', { name: 'Закрыть' })).toBeVisible();
  await expect(cross).toHaveCount(1);
  await cross.tap();
  await expect(popUp(page)).toHaveCount(0);
  await menu.tap();
  await expect(page).toHaveURL(/shop/);
});

test('waits, whatever its timer says, while the app asks something or shows another page', async ({
  app,
  page,
}) => {
  const size = { width: 200, height: 60 };
  const [top, below] = [{ top: 0 }, { top: 70 }];
  // A form whose timer turns it to the page `end` six seconds after this line runs. That page
  // can't be closed by its overlay, so its button shows whether the customer got to see it.
  await showDrawn(page, {
    pages: [{ id: 'form' }, { id: 'end', overlay: { use: true, clickable: false } }],
    elementsProps: [
      { id: '1', elementType: 'textInput', pageId: 'form', size, position: top },
      {
        id: '2',
        elementType: 'timer',
        pageId: 'form',
        timestamp: { type: 'inTime', value: Date.now() + 6000 },
        actionOnEnd: { type: 'page', pageId: 'end' },
        size,
        position: below,
      },
      { id: '3', elementType: 'button', pageId: 'end', title: 'Поздно', size, position: top },
    ],
  });
  const field = popUp(page).getByRole('textbox');
  await field.fill('Анна');
  await page.getByRole('button', { name: 'Меню', exact: true }).last().tap();
  await expect(page).toHaveURL(/shop/);
  // On another page the widget is hidden, not closed: after the step back the typed name is still
  // in the field.
  await expect(field).toBeHidden();
  await page.goBack();
  await expect(field).toHaveValue('Анна');
  await page.getByRole('button', { name: /^Сообщения/ }).tap();
  const sheet = page.getByRole('button', { name: 'Написать нам' });
  await expect(sheet).toBeVisible();
  // Outlasts the timer while the sheet is open. The sheet must stay usable and the widget hidden,
  // although its time is up.
  await page.waitForTimeout(6000);
  await sheet.tap({ trial: true });
  await expect(popUp(page)).toBeHidden();
  await app.pressBack();
  // With the sheet gone the widget returns, now on the page that its timer has led to.
  await popUp(page).getByRole('button', { name: 'Поздно' }).tap();
  await expect(popUp(page)).toHaveCount(0);
});

test('leaves a customer alone who has gone on before it came', async ({ app, page }) => {
  // Holds the widget's settings back, lets the customer go elsewhere, and only then delivers them.
  // Nothing may open on the new page.
  const goOnWithout = async (hash: string, goOn: () => Promise<void>) => {
    const address = new RegExp(`widgets/${hash}$`);
    const letCome = await holdBack(page, address);
    const late = page.waitForResponse(address);
    // `void` keeps the promise of `show` from being returned; `evaluate` would otherwise wait for
    // it while its answer is held back, and `goOn` would not get its turn.
    await page.evaluate((hash) => void (window as unknown as AppWindow).ecom!.widget!.show(hash, null), hash);
    await goOn();
    await letCome();
    await late;
    // Gives a late widget time to appear; a count of 0 checked at once would prove nothing.
    await page.waitForTimeout(500);
    await expect(page.locator('tavik-widget [aria-modal]')).toHaveCount(0);
  };
  await goOnWithout('demo-club', async () => {
    await page.getByRole('button', { name: /^Сообщения/ }).tap();
    await expect(page.locator('app-messages-list')).toBeVisible();
  });
  await app.pressBack();
  await expect(page.locator('app-messages-list')).toHaveCount(0);
  await goOnWithout('demo-quiz', async () => {
    await page.getByRole('button', { name: 'Меню', exact: true }).last().tap();
    await expect(page).toHaveURL(/shop/);
  });
});
