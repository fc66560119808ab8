/*
 * Checks the recipes page for a guest who comes by a link and for a customer who taps the menu.
 * Both tests disturb the network before the app opens: one aborts a single picture, the other
 * holds back the recipe list and has it end in an error.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { expect, test } from './fixtures.ts';
import { holdBack } from './steps/hold-back.ts';
import { askForCode, codeField, readCode } from './steps/login.ts';

test.use({ organization: bakery.id });

const phone = '79001112233';

test('a link leads a guest through the login to the recipes that have a picture', async ({
  app,
  demo,
  page,
}) => {
  // The recipe taken here must not be empty: every address ends with an empty string, and the
  // route would then abort all requests.
  const [lost] = bakery.recipes;
  const isLost = (url: URL) => url.href.endsWith(lost!);
  await page.route(isLost, (route) => route.abort());
  await app.open('/recipes/list');
  await askForCode(page, phone.slice(1));
  await codeField(page).pressSequentially(await readCode(demo.world));
  await expect(page.getByRole('heading', { name: 'Мои рецепты' })).toBeVisible();
  // Empty entries have no picture and are dropped from the count; the one taken off is the aborted
  // picture.
  const others = bakery.recipes.filter(Boolean).length - 1;
  await expect(page.getByRole('img', { name: 'Рецепт' })).toHaveCount(others);
  await expect(page.getByText('Рецепт не загрузился')).toBeVisible();
  // Nothing is tapped after this, so the page has to fetch the lost picture by itself.
  await page.unroute(isLost);
  await expect(page.getByRole('img', { name: 'Рецепт' })).toHaveCount(others + 1);
  await page.getByRole('button', { name: 'Назад' }).tap();
  await expect(page).toHaveURL(/#\/main/);
});

test('answers the tap while the recipes are on their way, and stays where it is without them', async ({
  app,
  demo,
  page,
}) => {
  // Listening starts before the app opens, so that an error thrown during the start is caught too.
  const failures: Error[] = [];
  page.on('pageerror', (error) => failures.push(error));
  demo.world.faults = [{ operation: 'recipes-list', error: 'Рецепты ещё пишутся' }];
  const answer = await holdBack(page, /recipes-list$/);
  await app.openAs(phone);
  await page.locator('[data-qa-side-menu=button]').tap();
  await page.getByRole('button', { name: 'Мои рецепты' }).tap();
  await expect(page.getByRole('status').getByText('Загрузка')).toBeVisible();
  // Until this call the answer is held, which gives the loading sign time to be seen.
  await answer();
  await expect(page.getByText('Рецепты ещё пишутся')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page.getByText('Рецепты ещё пишутся')).toBeHidden();
  await expect(page).toHaveURL(/#\/main/);
  expect(failures).toEqual([]);
});
