import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';

test.use({ organization: bakery.id });

test('leads through the app by the menu at the bottom', async ({ app, page }) => {
  await app.open();
  const entry = (name: string) => page.getByRole('button', { name }).filter({ visible: true });
  // Every page has this menu, also the one that is still leaving.
  const alone = () => expect(entry('Главная')).toHaveCount(1);
  await expect(entry('Главная')).toHaveAttribute('aria-current', 'page');
  await entry('Пекарни').tap();
  await expect(page).toHaveURL(/#\/sale_point\/list/);
  await alone();
  await expect(entry('Пекарни')).toHaveAttribute('aria-current', 'page');
  await entry('Главная').tap();
  await expect(page).toHaveURL(/#\/main/);
  await alone();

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
