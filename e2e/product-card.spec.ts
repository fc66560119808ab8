import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { openForTakeaway } from './steps/order.ts';

test('puts a latte into the cart as chosen, and opens it so again, also after a restart', async ({
  app,
  demo,
  page,
}) => {
  await openForTakeaway(page, app, demo.world, coffee);
  const card = page.locator('app-shop-product-view-modal');
  const total = card.locator('[data-action=place-product-to-cart]');
  const openLatte = () => page.getByRole('button', { name: 'Латте 290 ₽' }).tap();
  await openLatte();
  await expect(total).toHaveText('В корзину за 290 ₽');
  await card.getByRole('button', { name: '450 мл' }).tap();
  await card.getByRole('radio', { name: 'Овсяное' }).tap();
  await card.getByRole('group', { name: 'Сироп «Ваниль»' }).getByRole('button', { name: 'Добавить' }).tap();
  await card.locator('footer').getByRole('button', { name: 'Больше' }).tap();
  await expect(total).toHaveText('В корзину за 880 ₽');
  await total.tap();
  await expect(card).toBeHidden();
  await expect.poll(() => app.readStorage(`${coffee.id}_cart`)).toContain('"sum":880');

  const expectSameChoice = async () => {
    await openLatte();
    await expect(card.getByRole('button', { pressed: true })).toHaveText('450 мл');
    await expect(card.getByRole('radio', { checked: true })).toContainText('Овсяное');
    await expect(total).toHaveText('В корзину за 880 ₽');
  };
  await app.open();
  await expectSameChoice();
  await page.reload();
  await expectSameChoice();
});
