/*
 * Tries the two demo pages, where the app runs in frames and the page around it plays everyone
 * else. On the first, the controls log a customer in, change him, move an order along and cut the
 * network, and the effect is read from the page or from the phone's frame. On the second, two
 * frames of one brand show a member's card and a guest's side by side.
 */
import { expect, test } from './fixtures.ts';

// A small laptop.
test.use({ viewport: { width: 1280, height: 657 }, isMobile: false });

test('the demo page plays the phone, the cashier and the kitchen', async ({ demo, page }) => {
  await page.goto(`${demo.url}/demo/`);
  const phone = page.frameLocator('#frame');
  // The page is put together when it is asked for, and then the app starts in it.
  await expect(phone.locator('app-main')).toBeVisible();
  // Asked inside the frame: the window is 1280 wide, yet the app has to believe in a phone of 390.
  expect(await phone.locator('body').evaluate(() => screen.width)).toBe(390);
  await expect(page.locator('#phone')).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('radio', { name: 'Тёплая кружка', checked: true })).toBeInViewport();

  const login = page.getByRole('button', { name: 'Войти как Анна' });
  // The whole button must be in sight without scrolling, even at a height of 657.
  await expect(login).toBeInViewport({ ratio: 1 });
  await login.click();
  await expect(page.getByText('Анна Соколова')).toBeVisible();
  await page.getByText('Группа лояльности').click();
  await page.getByLabel('Группа лояльности').selectOption('Особый гость');
  await page.getByLabel('Банковские карты').selectOption('Две карты');
  await expect(page.getByText('Анна Соколова, Особый гость')).toBeVisible();
  await page.getByRole('button', { name: 'Новый заказ' }).click();
  // Moves on the order made by the click before; without an order there would be no status to
  // change.
  await page.getByRole('button', { name: 'Следующий статус' }).click();
  await expect(page.getByRole('status')).toContainText('обрабатывается');

  await page.getByText('Нет сети', { exact: true }).click();
  await expect(phone.getByText('Нет соединения')).toBeVisible();
});

test('the page of all cards shows each brand to a customer and to a guest', async ({ demo, page }) => {
  await page.goto(`${demo.url}/demo/cards/`);
  const ketto = page.locator('#ketto');
  // The frame is looked up again at each check, so this also finds the card after the frame has
  // been loaded anew for another group.
  const member = ketto.frameLocator('.member iframe').locator('block-card-ketto');
  // Two apps start side by side, and one of them again for another group.
  const timeout = 20_000;
  await expect(member).toContainText('790', { timeout });
  await expect(
    ketto.frameLocator('.guest iframe').getByRole('button', { name: 'Войти', exact: true }),
  ).toBeInViewport({ ratio: 1 });
  await ketto.getByLabel('Группа лояльности').selectOption({ label: 'Часть семьи 15%' });
  await expect(member).toContainText('15%', { timeout });
});
