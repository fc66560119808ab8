/*
 * Puts a combo together through three layers: the combo with its groups, a group with its dishes,
 * and the card of a dish that has options. Each layer is confirmed on its own, from the inside
 * out, before the whole goes into the cart. Two reloads then show that the choice outlives the
 * page, whether the combo is opened from a dish or from the main page.
 */
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { openForTakeaway } from './steps/order.ts';

test('puts a combo together, pays for it what the till asks, and finds it again as chosen', async ({
  app,
  demo,
  page,
}) => {
  await openForTakeaway(app, demo.world, coffee);
  const combo = page.locator('app-shop-product-view-combo');
  const group = page.locator('app-shop-product-view-combo-item');
  const card = page.locator('app-shop-product-view-modal');
  // Shared by the group and the card of a dish, which both have a button of this name. The locator
  // before it decides which one is meant.
  const confirm = { name: 'Подтвердить выбор' };

  const openCombo = async () => {
    await page.getByRole('button', { name: 'Латте 290 ₽' }).tap();
    await card.getByRole('button', { name: 'Обед из трёх блюд', exact: true }).tap();
  };
  // Stops short of confirming, because a dish with options opens its card first and has to be
  // confirmed there before the group is.
  const choose = async (groupName: string, dish: string) => {
    await combo.getByRole('button', { name: groupName }).tap();
    await group.getByRole('button', { name: `Выбрать: ${dish}` }).tap();
  };
  await openCombo();
  await choose('Суп', 'Рамен');
  await group.getByRole('button', confirm).tap();
  await choose('Салат', 'Греческий салат');
  await group.getByRole('button', confirm).tap();
  await choose('Напиток', 'Латте');
  await card.getByRole('radio', { name: 'Кокосовое' }).tap();
  await card.getByRole('button', { name: 'Добавить: Сироп «Ваниль»' }).tap();
  await card.getByRole('button', confirm).tap();
  await group.getByRole('button', confirm).tap();
  // The main page names 590 ₽ for this combo; what was chosen here brings it to 700 ₽.
  await combo.getByRole('button', { name: 'Добавить в корзину за 700 ₽' }).tap();
  await expect(combo).toBeHidden();
  // Only the till tells an amount.
  await expect.poll(() => app.readStorage(`${coffee.id}_cart`)).toContain('"amount":700');

  await page.reload();
  await openCombo();
  await expect(combo).toContainText('Выбрано 3 из 3');
  await expect(combo).toContainText('700 ₽');
  // The name of the button holds the group, the dish and its options, so the pattern fixes both
  // ends and leaves the middle open.
  await combo.getByRole('button', { name: /^Напиток Латте .*Изменить$/ }).tap();
  // A dish already taken is labelled differently, so choose would not find it here.
  await group.getByRole('button', { name: 'Выбрано: Латте' }).tap();
  await expect(card.getByRole('radio', { checked: true })).toContainText('Кокосовое');

  // Suggested on the main page, it opens in a card of its own.
  await page.reload();
  await page.getByRole('button', { name: 'Обед из трёх блюд 590 ₽' }).tap();
  await expect(card).toContainText('Рамен');
  await expect(card.locator('[data-action=place-product-to-cart]')).toHaveText('В корзину за 700 ₽');

  await app.open('/shop/cart');
  await expect(page.locator('app-shop-cart-products')).toContainText(
    'Рамен с яйцом и свининой, Греческий салат, Латте 350 мл (Кокосовое, Сироп «Ваниль»)',
  );
});
