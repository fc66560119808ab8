/*
 * Takes one booking from the empty form to the backend's record. The form is refused without an
 * address, then a server error must leave it filled, and the last try is still under way when the
 * customer closes the form. Its success is told over a new, empty form, and the messages kept in
 * the demo world show what came through.
 */
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { holdBack } from './steps/hold-back.ts';
import { openForTakeaway } from './steps/order.ts';

test('a customer books a table, which needs a café, and keeps his wishes when that fails', async ({
  app,
  demo,
  page,
}) => {
  // The form takes its time from the page's clock, so that stands still: at 18:50 it offers 20:00,
  // and the booking that is sent must name the same.
  await page.clock.setFixedTime('2027-05-01T18:50:00+03:00');
  await openForTakeaway(app, demo.world, coffee);
  const open = async () => {
    await page.locator('[data-qa-side-menu=button]').tap();
    await page.getByRole('button', { name: 'Забронировать стол' }).tap();
  };
  await open();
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

  // It fails once, so the next sign-up gets through without the fault being cleared.
  demo.world.faults = [{ operation: 'sign-up', status: 500, times: 1 }];
  await press('Забронировать');
  await press('Да');
  await expect(page.getByRole('alertdialog')).toContainText('Проверьте стабильность');
  await press('OK');

  // The sign-up stays unfinished until release is called, which leaves time to close the form and
  // open it again.
  const release = await holdBack(page, /sign-up$/);
  await press('Забронировать');
  await press('Да');
  await form.getByRole('button', { name: 'Закрыть' }).tap();
  await expect(form).toHaveCount(0);
  await open();
  // Still filled, it would look as if nothing had been sent.
  await expect(form.getByLabel('Сообщение')).toHaveValue('');
  await release();
  await expect(page.getByRole('alertdialog')).toContainText('Заявка успешно принята');
  // A single entry means that the failed try has left nothing here. The 04 typed for the guests
  // arrives as 4.
  expect(demo.world.sent.map(({ text }) => text)).toEqual([
    expect.stringMatching(
      /^Бронь на 2027-05-01 20:00, .*, Кафе на Арбате, Дегустация, гостей: 4, С собакой$/,
    ),
  ]);
});
