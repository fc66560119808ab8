/*
 * Checks the ways between pages: the bottom menu, the side menu, the keyboard with its focus, and
 * the swipe from the edge. Each test opens the app as a guest and looks at what a change of page
 * leaves behind, such as the marked entry, the title, the focus or a hidden page.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';
import { drag } from './steps/swipe.ts';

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
  // Back closes the login and leaves the page beneath alone, so the start page is still the marked
  // one.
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
  // The focus must have arrived before Escape is pressed, as a key goes to whatever has the focus.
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
  // Read before leaving, to compare with after the return.
  const brandName = await page.title();
  const entry = page.getByRole('button', { name: 'Пекарни' });
  await entry.press('Enter');
  // The focus on the heading makes a screen reader speak it. Going back has to return the focus to
  // the entry that was used.
  await expect(page.getByRole('heading', { name: 'Наши кафе', level: 1 })).toBeFocused();
  await expect(page).toHaveTitle('Наши кафе');
  await page.goBack();
  await expect(entry).toBeFocused();
  await expect(page).toHaveTitle(brandName);
});

test.describe('inside another app, where the browser has no swipe of its own', () => {
  // The "wv" in it is how an Android web view names itself.
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 12; wv) AppleWebKit/537.36 Chrome/140.0.0.0 Mobile' });

  test('a page that a finger draws aside and lets go takes taps as before', async ({ app, page }) => {
    await page.goto(app.address);
    await page.getByRole('button', { name: 'Пекарни' }).tap();
    // What a finger has touched must not be drawn anew meanwhile.
    await expect(page.getByText(bakery.venues[0].name).first()).toBeVisible();
    const main = page.locator('app-main');
    await expect(main).toHaveClass(/ion-page-hidden/);
    // So that the one beneath is really seen for a moment.
    const isInSight = page.waitForFunction(() => document.querySelector('app-main:not(.ion-page-hidden)'));
    // Starts at the left edge, goes 145 px in and returns to where it began, so letting go there
    // must cancel the swipe.
    await drag(page, { x: 5, y: 400 }, { x: 150, y: 400 }, { x: 5, y: 400 });
    await isInSight;
    await expect(main).toHaveClass(/ion-page-hidden/);
    // Taps work again only if the broken-off swipe has left nothing lying over the page.
    await page.getByRole('button', { name: 'Главная' }).tap();
    await expect(page).toHaveURL(/main$/);
  });
});
