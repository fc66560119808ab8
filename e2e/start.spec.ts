/*
 * Starts the app under good and bad conditions: a slow or failing backend, scripts that do not
 * come, no connection, a full device, a phone shell that refuses. Trouble comes from two sides:
 * demo.world.faults makes the backend itself answer badly or late, while page.route stops requests
 * in the browser before they get there. Either has to be in place before the request that is to
 * meet it, and init scripts before the page loads. Several tests start twice, and wait in between
 * until the device holds what the second start needs.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { grill } from '../demo-backend/organizations/grill.ts';
import { expect, test } from './fixtures.ts';
import { holdBack } from './steps/hold-back.ts';
import { ShellApp } from './steps/shell.ts';

test('starts in the folder it was deployed to', async ({ demo, page }) => {
  // Skips the first key, so the folder belongs to the second organization in the map's order.
  const [, second] = demo.world.organizations.keys();
  const missing: string[] = [];
  page.on('response', (response) => response.status() < 400 || missing.push(response.url()));
  await page.goto(`${demo.url}/app/${second}/`);
  await expect(page.locator('ion-router-outlet')).toBeAttached();
  expect(missing).toEqual([]);
});

test.describe('the first start', () => {
  test.use({ organization: bakery.id });

  // Each row holds the end of the test's name, the faults, and the questions expected in this
  // order: one 500 for app-start puts it there twice, with main-page still once.
  for (const [trouble, fault, questions] of [
    ['', [], ['app-start', 'main-page']],
    [
      ', and again what the backend would not tell',
      [{ operation: 'app-start', status: 500, times: 1 }],
      ['app-start', 'app-start', 'main-page'],
    ],
  ] as const) {
    test(`asks the backend while the app still loads${trouble}`, async ({ app, demo, page }) => {
      demo.world.faults = [...fault];
      const asked: string[] = [];
      page.on('request', (request) => asked.push(request.url().split('/').at(-1)!));
      const answered = page.waitForResponse(/app-start$/);
      // The main script waits for the first answer to app-start, be it a 500. If only that script
      // asked the question, each would wait for the other and the test would run out of time.
      await page.route('**/main-*.js', async (route) => {
        await answered;
        await route.continue();
      });
      await page.goto(app.address);
      await expect(page.locator('main-page-block-image-slider').first()).toBeVisible();
      // Drops other requests but keeps order and repeats, so a question too many fails just as one
      // too few does.
      expect(asked.filter((name) => questions.includes(name as 'app-start'))).toEqual(questions);
    });
  }
});

test.describe('a start that meets trouble', () => {
  test.use({ organization: bakery.id });

  for (const [whom, hasStarted, fault] of [
    ['a newcomer', false, { status: 502 }],
    ['who has been here before', true, { error: 'Обслуживание' }],
  ] as const) {
    test(`asks ${whom} whether to try again, and does so only then`, async ({ app, demo, page }) => {
      const banner = page.locator('main-page-block-image-slider').first();
      if (hasStarted) {
        await app.open();
        await expect(banner).toBeVisible();
      }
      // Comes after the earlier visit, which thus runs on real time; from here on the test moves
      // the page's time.
      await page.clock.install();
      demo.world.faults = [{ operation: 'app-start', ...fault }];
      await page.goto(app.address);
      const question = page.locator('ion-alert');
      await expect(question).toContainText('Не удалось запустить приложение');
      // Collects only from the moment the question is up, so the requests that led to it do not
      // count.
      const asked: string[] = [];
      page.on('request', (request) => asked.push(request.url()));
      // Fires the timers of a whole minute, so a retry that did not wait for the customer would
      // show in the list.
      await page.clock.runFor(60_000);
      expect(asked.filter((address) => address.includes('/proxy/'))).toEqual([]);
      // The backend has to be well again before the tap, or the new try would meet the same fault.
      demo.world.faults = [];
      await question.getByRole('button', { name: 'Да' }).click();
      await expect(banner).toBeVisible();
    });
  }

  test("does not depend on what a phone's shell refuses", async ({ demo, page }) => {
    const app = await ShellApp.on('android', page, demo, bakery);
    for (const plugin of ['SplashScreen', 'StatusBar']) {
      // ShellApp looks an answer up at the time of the call and turns an Error into a failed
      // result. The methods were announced to the page beforehand, so the app still finds them and
      // learns of the refusal only by calling.
      for (const call of Object.keys(app.plugins[plugin])) app.plugins[plugin][call] = new Error('Refused');
    }
    await app.open();
    // Behind the splash nothing could be tapped, and the catalogue opens only once the start is complete.
    await page.locator('app-bottom-menu').getByText('Меню').tap();
    await expect(page.locator('app-login-modal')).toBeVisible();
  });

  test('lets the customer at the menus while the backend takes its time', async ({ app, demo, page }) => {
    await page.clock.install();
    // The backend does not follow the page's clock: moving that by five seconds hides the splash
    // while this answer is still far off.
    demo.world.faults = [{ operation: 'main-page', delay: 90_000 }];
    await app.open();
    await expect(page.locator('app-bottom-menu')).toContainText('Меню');
    await expect(page.locator('#splash')).toBeVisible();
    await page.clock.fastForward(5000);
    await expect(page.locator('#splash')).toBeHidden();
  });

  test('starts in words of its own while the texts service is silent, and takes the others when they come', async ({
    app,
    page,
  }) => {
    const answers: (() => Promise<void>)[] = [];
    // Neither continues nor aborts the request, so it stays open until the test calls the stored
    // function.
    await page.route(/public\/lang/, (route) => void answers.push(() => route.continue()));
    await app.open();
    const login = page.getByRole('button', { name: 'Войти' }).first();
    await expect(login).toBeVisible();
    await answers[0]();
    // The texts have to be on the device before the reload, because from then on each request for
    // them is aborted.
    await expect.poll(() => app.readStorage(`${bakery.id}_lang`)).toBeTruthy();
    await page.unroute(/public\/lang/);
    await page.route(/public\/lang/, (route) => route.abort());
    await page.reload();
    await expect(login).toBeVisible();
    await expect(page.locator('ion-alert')).toHaveCount(0);
  });

  for (const operation of ['main-menu', 'get-state']) {
    test(`keeps no page shut while ${operation} stays silent`, async ({ app, demo, page }) => {
      await app.openAs('79001112233');
      // Waits for the stored menus, and below for the card, so that the second start has something
      // to show while the backend is silent.
      await expect.poll(() => app.readStorage(`${bakery.id}_main-menu`)).toBeTruthy();
      await expect(page.locator('main-page-block-card')).toContainText('Баланс');
      demo.world.faults = [{ operation, delay: 90_000 }];
      await page.clock.install();
      await page.reload();
      await expect(page.locator('main-page-block-card')).toContainText('Баланс');
      await page.locator('app-bottom-menu').getByText('Профиль').tap();
      // Ten seconds of the page's time pass, far less than the 90 of the delay, so the profile has
      // to open without that answer.
      await page.clock.runFor(10_000);
      await expect(page).toHaveURL(/profile/);
    });
  }

  test('costs a new customer no menus when one answer is lost', async ({ app, page }) => {
    // Only the first request is lost; with nothing stored yet, the menus can come only from asking
    // again.
    await page.route(/main-menu$/, (route) => route.abort('connectionreset'), { times: 1 });
    await app.open();
    await expect(page.locator('app-bottom-menu')).toContainText('Меню');
  });

  for (const platform of ['web', 'android']) {
    test(`shows a customer his till code without a connection, and goes on when it is back: ${platform}`, async ({
      app,
      page,
    }) => {
      // Runs before the page's own scripts on each load, so the platform holds for the reload too.
      await page.addInitScript((platform) => {
        Object.defineProperty(window, 'DEMO_DEVICE', { value: { platform } });
      }, platform);
      await app.openAs('79001112233');
      // Not before it is on the device, where the next start finds it.
      await expect.poll(() => app.readStorage('codeTemplateHtml')).toBeTruthy();
      await page.addInitScript(() => {
        // Reads the storage at each access: the value survives the reload, and the test can change
        // it while the page is open.
        Object.defineProperty(navigator, 'onLine', { get: () => localStorage.connection !== 'none' });
      });
      const accent = () =>
        page.locator('ion-app').evaluate((app) => getComputedStyle(app).getPropertyValue('--color-accent'));
      const brandAccent = await accent();
      // Stops only the calls to the backend. The app's own files still load, since the browser is
      // in truth online.
      await page.route(/\/api\//, (route) => route.abort('internetdisconnected'));
      await page.evaluate(() => (localStorage.connection = 'none'));
      // The browser's own bars take a little more of the screen this time.
      await page.setViewportSize({ width: 390, height: 780 });
      await page.reload();
      await expect(page.locator('app-offline-page')).toContainText('Нет соединения');
      await expect(page.locator('app-order-code-template')).toBeVisible();
      await expect.poll(accent).toBe(brandAccent);

      await page.unroute(/\/api\//);
      await page.evaluate(() => {
        localStorage.connection = '';
        // The browser never lost its connection, so it sends no such event by itself.
        dispatchEvent(new Event('online'));
      });
      await expect(page.locator('main-page-block-image-slider').first()).toBeVisible();
    });
  }
});

test.describe('a later start', () => {
  test.use({ organization: coffee.id });

  test('shows the last main page at once, and renews it in place', async ({ app, demo, page }) => {
    await page.addInitScript(() => {
      Object.defineProperty(window, 'DEMO_DEVICE', { value: { platform: 'android' } });
    });
    await app.openAs('79001112233');
    await page.getByRole('radio', { name: 'Москва' }).tap();
    await page.getByRole('button', { name: 'Выбрать' }).tap();
    await expect.poll(() => app.readStorage('cityId')).toBeTruthy();
    const card = page.locator('main-page-block-card');
    const banner = page.locator('main-page-block-image-slider').first();
    await expect(card).toContainText('Баланс');
    const [session] = demo.world.sessions.values();
    // Makes the fresh card differ from the stored one, so that the renewal can be seen.
    session.buyer!.balance.action += 5000;
    // As long as app-start is held back, what the page shows comes from the last visit.
    const goOn = await holdBack(page, /app-start$/);
    await page.reload();
    await expect(card).toContainText('Баланс');
    const lastCard = await card.innerText();
    // A handle stays bound to this very element, so the comparison below fails if the banner was
    // drawn anew, even with the same look.
    const lastBanner = await banner.elementHandle();
    const name = page.getByRole('heading', { name: coffee.brand.name });
    const city = page.locator('[data-qa-main-page=city]');
    await expect(city).toHaveText('Москва');
    const lastPlace = await name.boundingBox();
    await goOn();
    // The earlier text was read with innerText, so this one must be too: textContent can differ in
    // white space alone and would pass too early.
    await expect(card).not.toHaveText(lastCard, { useInnerText: true });
    expect(await banner.evaluate((shown, last) => shown === last, lastBanner)).toBe(true);
    expect(await name.boundingBox()).toEqual(lastPlace);
    // The header's colour, although the start has one for the time of the splash.
    await expect(page.locator('meta[name=theme-color]')).toHaveAttribute(
      'content',
      coffee.style.navBackgroundColor!,
    );
  });
});

test.describe('a web address', () => {
  test.use({ organization: bakery.id });

  test('without a page, or of the shop that a guest does not log in for, leads to the main page', async ({
    app,
    page,
  }) => {
    const mainPage = page.locator('main-page-block-image-slider').first();
    await app.open('/brands/list');
    await expect(page).toHaveURL(/main/);
    await app.open('/nowhere');
    await expect(mainPage).toBeVisible();
    // Leaves the app first, so the main page seen at the end cannot be the one still open from the
    // address before.
    await page.goto('about:blank');
    await app.open('/shop/category-list');
    await page.locator('app-login-modal').getByRole('button', { name: 'Закрыть' }).tap();
    await expect(mainPage).toBeVisible();
  });
});

test.describe('a first load that fails', () => {
  test.use({ organization: coffee.id });

  test('does not keep the page from following the city', async ({ app, demo, page }) => {
    // Fails only once: the load that follows the choice of a city gets a proper answer.
    demo.world.faults = [{ operation: 'main-page', error: 'Не собралась', times: 1 }];
    await app.open();
    await page.getByRole('radio', { name: 'Казань' }).tap();
    await page.getByRole('button', { name: 'Выбрать' }).tap();
    await expect(page.locator('main-page-block-image-slider').first()).toBeVisible();
    await expect(page.locator('[data-qa-main-page=city]')).toHaveText('Казань');
  });
});

for (const file of ['main-*.js', 'environment.js']) {
  test(`offers another try, and forgets nobody, when the connection takes ${file}`, async ({ app, page }) => {
    await app.openAs('79001112233');
    // Seen before and after the trouble with no second login in between, which shows that the
    // customer was kept.
    const messages = page.getByRole('button', { name: /^Сообщения/ });
    await expect(messages).toBeVisible();
    await page.route(`**/${file}`, (route) => route.abort());
    await page.reload();
    const again = page.getByRole('button', { name: 'Попробовать снова' });
    await expect(again).toBeVisible();
    // Lets the file through before the tap, else the new try would fail like the last.
    await page.unroute(`**/${file}`);
    await again.click();
    await expect(messages).toBeVisible();
  });
}

test('offers another try when a script never comes, and starts all the same when it does', async ({
  app,
  page,
}) => {
  const scripts: (() => Promise<void>)[] = [];
  await page.clock.install();
  await page.route('**/main-*.js', (route) => void scripts.push(() => route.continue()));
  // The held script also holds up the load event, which goto waits for by default; with 'commit'
  // it returns as soon as the page begins to arrive.
  await page.goto(app.address, { waitUntil: 'commit' });
  await expect.poll(() => scripts.length).toBe(1);
  const again = page.getByRole('button', { name: 'Попробовать снова' });
  await expect(again).toBeHidden();
  await page.clock.fastForward(60_000);
  await expect(again).toBeVisible();
  // Lets the script go on only after the button has appeared, so the late start has to take the
  // button away again.
  await scripts[0]();
  await expect(again).toBeHidden();
  await expect(page.locator('app-main')).toBeVisible();
});

test('starts on a full device, and lets a notice be answered before the first screen', async ({
  app,
  demo,
  page,
}) => {
  await page.addInitScript(() => {
    // Each write to IndexedDB now throws at once, as on a device without room, from before the
    // app's first script.
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('No room', 'QuotaExceededError');
    };
  });
  demo.world.faults = [{ operation: 'app-start', error: 'Организация не найдена', times: 1 }];
  await app.open();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page.getByRole('radiogroup', { name: 'Выберите ваш город' })).toBeVisible();
});

test("the phone's clock is white under a dark header", async ({ demo, page }) => {
  const styles: unknown[] = [];
  const app = await ShellApp.on('android', page, demo, grill);
  // Set before the app opens, or the first call would be missed. ShellApp calls the function with
  // the app's options; push gives the new length, which is never zero, so the answer is the empty
  // object.
  app.plugins.StatusBar.setStyle = ({ style }: { style: string }) => styles.push(style) && {};
  await app.open();
  await expect.poll(() => styles).toContain('DARK');
});
