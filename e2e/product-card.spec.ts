import { coffee } from '../demo-backend/organizations/coffee.ts';
import { MOSCOW } from '../demo-backend/town/cities.ts';
import { expect, test } from './fixtures.ts';

test('puts a latte into the cart as chosen, and opens it so again, also after a restart', async ({
  app,
  demo,
  page,
}) => {
  const [{ phone }] = demo.world.buyersOf(coffee);
  await app.openAs(phone);
  const [session] = demo.world.sessions.values();
  Object.assign(session.state, {
    city_id: MOSCOW,
    type: 'takeaway',
    takeaway_physical_sale_point_id: coffee.venues[0].id,
  });
  const params = { orderType: { code: 20, name: 'Самовывоз' }, cityId: MOSCOW };
  await app.writeStorage(`${coffee.id}_cart`, JSON.stringify({ count: 0, sum: 0, products: {}, params }));
  await page.reload();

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
