/*
 * Tests the sheet that opens for a product. A latte's chosen size, milk and syrup must be priced,
 * stored and offered again. Suggestions that arrive late must not move what is already there.
 * Button names must differ from one another, and the closing button must not lie over prices while
 * the content scrolls beneath it.
 */
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { holdBack } from './steps/hold-back.ts';
import { openForTakeaway } from './steps/order.ts';

test('puts a latte into the cart as chosen, and shows that size so again, also after a restart', async ({
  app,
  demo,
  page,
}) => {
  await openForTakeaway(app, demo.world, coffee);
  const card = page.locator('app-shop-product-view-modal');
  const total = card.locator('[data-action=place-product-to-cart]');
  const openLatte = () => page.getByRole('button', { name: 'Латте 290 ₽' }).tap();
  await openLatte();
  await expect(total).toHaveText('В корзину за 290 ₽');
  await card.getByRole('button', { name: '450 мл' }).tap();
  await card.getByRole('radio', { name: 'Овсяное' }).tap();
  await card.getByRole('button', { name: 'Добавить: Сироп «Ваниль»' }).tap();
  await card.locator('footer').getByRole('button', { name: 'Больше' }).tap();
  // One more was added to the first, so 880 is twice 440 for the larger latte with its extras; the
  // plain one costs 290.
  await expect(total).toHaveText('В корзину за 880 ₽');
  await total.tap();
  await expect(card).toBeHidden();
  // Polled, since the cart may be written after the sheet has gone. The restart below must not
  // come before that.
  await expect.poll(() => app.readStorage(`${coffee.id}_cart`)).toContain('"sum":880');

  // The sheet opens at 350 ml each time. Only with 450 ml tapped do the oat milk and the total of
  // 880 come back, so the choice is remembered for that size.
  const expectSameChoice = async () => {
    await openLatte();
    await expect(card.getByRole('heading', { name: 'Латте 350 мл' })).toBeVisible();
    await card.getByRole('button', { name: '450 мл' }).tap();
    await expect(card.getByRole('radio', { checked: true })).toContainText('Овсяное');
    await expect(total).toHaveText('В корзину за 880 ₽');
  };
  await app.open();
  await expectSameChoice();
  await page.reload();
  await expectSameChoice();
});

test('stands still when suggestions come', async ({ app, demo, page }) => {
  await openForTakeaway(app, demo.world, coffee, '/shop/product-list/hot-drinks');
  // Set up before the sheet opens, so that the heading's place can be measured while no
  // suggestions are there.
  const showSuggestions = await holdBack(page, /related-products-recommendation/);
  await page.getByRole('button', { name: 'Фильтр дня', exact: true }).tap();
  const card = page.locator('app-shop-product-view-modal');
  const name = card.getByRole('heading', { name: 'Фильтр дня' });
  // Only a sheet that has come to rest takes taps.
  await card.getByRole('button', { name: 'Закрыть' }).tap({ trial: true });
  const place = await name.boundingBox();
  await showSuggestions();
  await expect(card.getByRole('heading', { name: 'С этим берут' })).toBeVisible();
  // Compares position and size to the pixel; a shift by one line would fail.
  expect(await name.boundingBox()).toEqual(place);
});

test('says of each button what it acts on, sells before it suggests, and keeps the way out off the prices', async ({
  app,
  demo,
  page,
}) => {
  await openForTakeaway(app, demo.world, coffee);
  await page.getByRole('button', { name: 'Латте 290 ₽' }).tap();
  const card = page.locator('app-shop-product-view-modal');
  await expect(card.getByRole('button', { name: 'В корзину: Хлеб на закваске' })).toBeAttached();
  // Takes the `aria-label` where there is one and the text otherwise, close to what a screen
  // reader says.
  const names = await card
    .getByRole('button')
    .evaluateAll((all) => all.map((button) => (button.ariaLabel ?? button.textContent).trim()));
  // A `Set` keeps the first of equal names in order, so [a, b, a] would become [a, b] and differ
  // from the list.
  expect(names).toEqual([...new Set(names)]);
  expect(names.findIndex((name) => name.startsWith('В корзину за'))).toBeLessThan(
    names.indexOf('Хлеб на закваске'),
  );

  const wayOut = card.getByRole('button', { name: 'Закрыть' });
  // A sheet that has just come takes no taps, and nothing is found at its places.
  await wayOut.tap({ trial: true });
  // Scrolls the content by 20 pixels at a time and notes what comes to lie under the middle of the
  // button. The picture and the name may lie there; of anything else the first 40 characters are
  // kept, so a failure shows which text was covered.
  const covered = await wayOut.evaluate((cross) => {
    const { left, top, width, height } = cross.getBoundingClientRect();
    const content = cross.closest('app-sheet')!.querySelector('.sheet-content')!;
    const found = new Set<string>();
    for (let y = 0; y < content.scrollHeight; y += 20) {
      content.scrollTop = y;
      // `elementsFromPoint` goes from the top layer down. The button comes before the content, so
      // the first element inside the content is the one it covers.
      const below = document
        .elementsFromPoint(left + width / 2, top + height / 2)
        .find((element) => content.contains(element))!;
      if (!below.closest('.sheet-picture, .sheet-name')) found.add(below.textContent.trim().slice(0, 40));
    }
    return [...found];
  });
  expect(covered).toEqual([]);
});
