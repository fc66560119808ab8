import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';

test.use({ organization: bakery.id });

test('leads through the app by the menu at the bottom', async ({ app, page }) => {
  await app.open();
  const entry = (name: string) => page.getByRole('button', { name });
  await expect(entry('Главная')).toHaveAttribute('aria-current', 'page');
  await entry('Пекарни').tap();
  await expect(page).toHaveURL(/#\/sale_point\/list/);
  await expect(entry('Пекарни')).toHaveAttribute('aria-current', 'page');
  await entry('Главная').tap();
  await expect(page).toHaveURL(/#\/main/);

  // A guest has no profile: he is asked to log in, and can think better of it.
  await entry('Профиль').tap();
  await expect(page.locator('ion-modal')).toBeVisible();
  await app.pressBack();
  await expect(page.locator('ion-modal')).toBeHidden();
  await expect(entry('Главная')).toHaveAttribute('aria-current', 'page');
});

test('opens a page from the side menu once the drawer has closed', async ({ app, page }) => {
  await app.open();
  await page.locator('[data-qa-side-menu=button]').tap();
  const drawer = page.locator('[data-qa-side-menu=menu]');
  await drawer.getByRole('button', { name: 'Акции и новости' }).tap();
  await expect(page).toHaveURL(/#\/content\/list\/news/);
  await expect(drawer).toBeHidden();
});

test('gives a keyboard its place back when the side menu closes', async ({ app, page }) => {
  await app.open();
  const button = page.locator('[data-qa-side-menu=button]');
  await button.press('Enter');
  const drawer = page.getByRole('navigation', { name: 'Меню' });
  await expect(drawer).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(drawer).toBeHidden();
  await expect(button).toBeFocused();
});

test('tells those who listen which page has come, and leads them back to where they were', async ({
  app,
  page,
}) => {
  await app.open();
  const brandName = await page.title();
  const entry = page.getByRole('button', { name: 'Пекарни' });
  await entry.press('Enter');
  await expect(page.getByRole('heading', { name: 'Наши кафе', level: 1 })).toBeFocused();
  await expect(page).toHaveTitle('Наши кафе');
  await page.goBack();
  await expect(entry).toBeFocused();
  await expect(page).toHaveTitle(brandName);
});
