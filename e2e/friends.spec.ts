/*
 * Follows a bakery customer through giving bonuses, entering promo codes and earning bonuses in
 * social networks, and checks two screens with doubled text. The first three tests act through the
 * page, then compare the balance in the demo world with the number on the main page. Their sums
 * rest on a starting balance of 790. The world belongs to one test, so a change made in it does
 * not reach the next.
 */
import type { Page } from '@playwright/test';
import { totalBalance } from '../demo-backend/customers/buyer.ts';
import { emptyBuyer } from '../demo-backend/customers/personas.ts';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import type { World } from '../demo-backend/world.ts';
import { expect, test } from './fixtures.ts';
import { screen } from './steps/screen.ts';

test.use({ organization: bakery.id });

/**
 * Digits only with a leading 7, because buyers are found by strict comparison with `buyer.phone`;
 * the app shows the same number with brackets and dashes.
 */
const anna = '79001112233';
const konstantin = '79002223344';

/**
 * Looks the buyer up again at each call, so the result is the balance at that moment. The phone
 * must belong to a buyer of the bakery, or `totalBalance` is handed undefined.
 */
const balance = (world: World, phone: string) =>
  totalBalance(world.buyersOf(bakery).find((buyer) => buyer.phone === phone)!);

async function openFromMenu(page: Page, name: string) {
  await page.locator('[data-qa-side-menu=button]').tap();
  await page.getByRole('button', { name }).tap();
}

test('a customer invites a stranger from her phone book, who then can get bonuses, and gives bonuses to a friend out of thousands', async ({
  app,
  demo,
  page,
}) => {
  // Read before anything is given, as the gift is checked as a difference and not as a fixed sum.
  const before = balance(demo.world, konstantin);
  await app.openAs(anna);
  // Padding keeps four digits at the end: 7 becomes 000-0007, and the last contact is 000-4999.
  // That last one is searched for below, without the country code and the separators.
  const strangers = Array.from({ length: 5000 }, (_, i) => ({
    name: { display: `Знакомый ${i}` },
    phones: [{ number: `+7 916 000-${String(i).padStart(4, '0')}` }],
  }));
  // Written with a leading 8 and brackets, yet it has to lead to the buyer stored as 79002223344.
  const friend = { name: { display: 'Костя' }, phones: [{ number: '8 (900) 222-33-44' }] };
  await app.tellDevice('Contacts.getContacts', { contacts: [...strangers, friend] });

  await openFromMenu(page, 'Подарить бонусы');
  const field = page.getByRole('textbox', { name: 'Введите имя или номер телефона' });
  await field.fill('9160004999');
  await page.getByRole('button', { name: 'Пригласить друга' }).tap();
  await expect(page.getByText('100101')).toBeVisible();
  // Puts the shared text into the title, where the test can read it. This has to happen before the
  // share button is tapped.
  await page.evaluate(() => {
    Object.assign(navigator, { share: async ({ text }: ShareData) => void (document.title = text ?? '') });
  });
  await page.getByRole('button', { name: 'Поделиться кодом' }).tap();
  await expect(page).toHaveTitle(/100101/);
  await page.getByRole('button', { name: 'Назад' }).tap();

  // The stranger becomes a customer directly in the world. The same digits that offered an
  // invitation before must now lead to the field for the amount.
  demo.world.buyersOf(bakery).push({ ...emptyBuyer('new', '100200', ''), phone: '79160004999' });
  await page.getByRole('button', { name: 'Выбрать другого' }).tap();
  await field.fill('9160004999');
  await expect(page.getByRole('textbox', { name: 'Введите количество бонусов' })).toBeVisible();

  await page.getByRole('button', { name: 'Выбрать другого' }).tap();
  await field.fill('кост');
  await page.getByRole('button', { name: /^Костя/ }).tap();
  await page.getByRole('textbox', { name: 'Введите количество бонусов' }).fill('150');
  // Two quick taps must give only once: 790 - 150 = 640, where a second gift would leave 490.
  await page.getByRole('button', { name: 'Подарить бонусы' }).dblclick();
  await expect(page.getByText('Подарено 150 бонусов')).toBeVisible();
  await expect(page).toHaveURL(/#\/main/);
  expect([balance(demo.world, anna), balance(demo.world, konstantin)]).toEqual([640, before + 150]);
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page.getByText('640', { exact: true }).first()).toBeVisible();
});

test('a promo code that is refused can be mended, and a good one is on the card at once', async ({
  app,
  demo,
  page,
}) => {
  await app.openAs(anna);
  await openFromMenu(page, 'Промокод');
  const field = page.getByRole('textbox');
  await expect(field).toBeFocused();
  await field.fill('111222333');
  await field.press('Enter');
  await expect(page.getByText('Истёк срок действия промокода')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).tap();
  // A refusal leaves the typed code in the field, so the customer can correct it. The first code
  // is sent with Enter and the second with the button, which covers both ways.
  await expect(field).toHaveValue('111222333');
  await field.fill('123456789');
  await page.getByRole('button', { name: 'Применить' }).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  await expect(page).toHaveURL(/#\/main/);
  // The good code adds 100 to the 790 from the start.
  expect(balance(demo.world, anna)).toBe(890);
  await expect(page.getByText('890', { exact: true }).first()).toBeVisible();
});

test('a customer earns bonuses in social networks, each task once and only when it is done', async ({
  app,
  context,
  demo,
  page,
}) => {
  // Starts waiting before the tap, since a window that opens at once would otherwise be missed.
  const opened = async (name: string) => {
    const [window] = await Promise.all([
      context.waitForEvent('page'),
      page.getByRole('button', { name }).tap(),
    ]);
    return window;
  };
  // Ends on the list of tasks, from which the next `open` sets out.
  const collected = async (bonus: number) => {
    await expect(page.getByText(`Начислено +${bonus} бонусов`)).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).tap();
    await expect(page).toHaveURL(/earn_bonus_list/);
  };
  // Picks the section first, because the name of a network alone does not say which of its tasks
  // is meant.
  const open = (network: string, section: string) =>
    page.locator('section', { hasText: section }).getByRole('button', { name: network }).tap();
  await app.openAs(anna);
  await openFromMenu(page, 'Бонусы за соцсети');

  await open('vkontakte', 'группу');
  // Refusing comes first, and the login button must still be there for a second try.
  await (await opened('Войти')).getByRole('button', { name: 'Отказать' }).tap();
  await (await opened('Войти')).getByRole('button', { name: 'Разрешить' }).tap();
  await expect(page.getByRole('button', { name: 'Перейти' })).toHaveClass(/button-main/);
  // Asks for the bonus before joining, which must be turned down without spoiling the later,
  // rightful request.
  await page.getByRole('button', { name: 'Получить' }).tap();
  await expect(page.getByText('Вы ещё не вступили в группу')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).tap();
  const group = await opened('Перейти');
  await group.getByRole('button', { name: 'Вступить' }).tap();
  await expect(group.getByText('Вернитесь в приложение')).toBeVisible();
  await group.close();
  // Tapped twice on purpose; the final sum shows whether the 50 were counted once.
  await page.getByRole('button', { name: 'Получить' }).dblclick();
  await collected(50);

  await open('odnoklassniki', 'пост');
  await (await opened('Войти')).getByRole('button', { name: 'Разрешить' }).tap();
  await expect(page.getByText('Получи +30 бонусов')).toBeVisible();
  const wall = await opened('Разместить');
  // Nobody taps "Получить" after this: the app has to notice the finished task by itself.
  await wall.getByRole('button', { name: 'Опубликовать' }).tap();
  await collected(30);

  await open('facebook', 'группу');
  await (await opened('Перейти')).getByRole('button', { name: 'Нравится' }).tap();
  await collected(50);

  await expect(screen(page).getByText('выполнено')).toHaveCount(4);
  // 790 + 50 + 30 + 50 = 920, the number that the main page must show as well.
  expect(balance(demo.world, anna)).toBe(790 + 50 + 30 + 50);
  await page.getByRole('button', { name: 'Назад' }).tap();
  await expect(page).toHaveURL(/#\/main/);
  await expect(page.getByText('920', { exact: true }).first()).toBeVisible();
});

test('text twice as large cuts off no phone number and breaks no name of a network', async ({
  app,
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await app.openAs(anna, '/present_bonus');
  // Has to follow the opening, as loading a document would drop the style. The later `open`
  // changes only the part after the hash, so the document and its style stay.
  await page.addStyleTag({ content: 'html { font-size: 200% !important }' });
  await page.getByRole('button', { name: /^Константин/ }).tap();
  const phone = page.getByRole('textbox', { name: 'Введите имя или номер телефона' });
  await expect(phone).toHaveValue('+7 (900) 222-33-44');
  // The difference is the width that does not fit: text of 300 pixels in a field of 280 would give
  // 20.
  expect(await phone.evaluate((field) => field.scrollWidth - field.clientWidth)).toBe(0);

  await app.open('/social/list');
  const name = page.getByText('Одноклассники');
  await expect(name).toBeVisible();
  // Inline text has one rectangle for each line it takes, so 1 means that the name is not broken.
  expect(await name.evaluate((words) => words.getClientRects().length)).toBe(1);
});
