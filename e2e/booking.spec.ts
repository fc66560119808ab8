import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { openForTakeaway } from './steps/order.ts';

test('a customer books a table, which needs a café, and keeps his wishes when that fails', async ({
  app,
  demo,
  page,
}) => {
  await page.clock.setFixedTime('2027-05-01T18:50:00+03:00');
  await openForTakeaway(app, demo.world, coffee);
  await page.locator('[data-qa-side-menu=button]').tap();
  await page.getByRole('button', { name: 'Забронировать стол' }).tap();
  const form = page.locator('app-signup-modal');
  const press = (name: string) => page.getByRole('button', { name, exact: true }).tap();
  await expect(form.getByRole('button', { name: /^Время/ })).toContainText('20:00');

  await press('Забронировать');
  await expect(page.getByRole('alertdialog')).toContainText('Поле "Адрес" обязательно');
  await press('OK');
  await form.getByRole('button', { name: /^Адрес/ }).tap();
  await page.getByRole('radio', { name: 'Кафе на Арбате' }).tap();
  await form.getByRole('button', { name: /^Услуга/ }).tap();
  await page.getByRole('radio', { name: 'Дегустация' }).tap();
  await form.getByLabel('Количество персон').fill('04');
  await form.getByLabel('Сообщение').fill('С собакой');

  demo.world.faults = [{ operation: 'sign-up', status: 500, times: 1 }];
  for (const answer of ['Проверьте стабильность', 'Заявка успешно принята']) {
    await press('Забронировать');
    await press('Да');
    await expect(page.getByRole('alertdialog')).toContainText(answer);
    await press('OK');
  }
  expect(demo.world.sent.map(({ text }) => text)).toEqual([
    expect.stringMatching(
      /^Бронь на 2027-05-01 20:00, .*, Кафе на Арбате, Дегустация, гостей: 4, С собакой$/,
    ),
  ]);
  await expect(form.getByLabel('Сообщение')).toHaveValue('');
});
