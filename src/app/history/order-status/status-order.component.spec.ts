/*
 * Checks the status line as rendered: which segments are coloured, and which name, icon and
 * details appear. The show helper creates the component with the given inputs and waits for it to
 * settle, so that the assertions read finished output. The last test needs no component and calls
 * two pipes taken from the injector.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GetActiveOrderTypeNamePipe } from './get-active-order-type-name.pipe';
import { PluralizePipe } from './pluralize.pipe';
import { StatusOrderComponent } from './status-order.component';

/**
 * The inputs are bound by name, so one that a test leaves out keeps the component's default of
 * null.
 */
async function show(inputs: Record<string, unknown>): Promise<HTMLElement> {
  const line = TestBed.createComponent(StatusOrderComponent, {
    bindings: Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value)),
  });
  await line.whenStable();
  return line.nativeElement as HTMLElement;
}

// In the bar, x is a coloured segment. For a delivery, created stands at 0 and colours one,
// delivering at 5 colours six, and completed at 8 fills all seven. Takeaway has no row for
// waiting_for_delivery, so its position of -1 colours none. READY is put in lower case for the
// position, but not for the name and the icon. A null status and the type preorder both count as
// position 0.
it.each`
  orderType     | orderStatus               | bar          | name              | icon
  ${'delivery'} | ${'created'}              | ${'x------'} | ${'Создан'}       | ${'ok'}
  ${'delivery'} | ${'delivering'}           | ${'xxxxxx-'} | ${'В пути'}       | ${'delivery2'}
  ${'delivery'} | ${'completed'}            | ${'xxxxxxx'} | ${'Выполнено'}    | ${'complite'}
  ${'delivery'} | ${'cancelled'}            | ${'-'}       | ${'Отмена'}       | ${'attention'}
  ${'takeaway'} | ${'in_progress'}          | ${'xxx-'}    | ${'В работе'}     | ${'cook1'}
  ${'takeaway'} | ${'ready'}                | ${'xxxx'}    | ${'Готов'}        | ${'order'}
  ${'takeaway'} | ${'waiting_for_delivery'} | ${'----'}    | ${'Не определен'} | ${'time'}
  ${'takeaway'} | ${'READY'}                | ${'xxxx'}    | ${'Не определен'} | ${undefined}
  ${'delivery'} | ${null}                   | ${'x------'} | ${'Не определен'} | ${undefined}
  ${'preorder'} | ${'ready'}                | ${'x---'}    | ${'Не определен'} | ${'order'}
`('shows a $orderType order that is $orderStatus', async ({ orderType, orderStatus, bar, name, icon }) => {
  const line = await show({ orderType, orderStatus });
  const segments = [...line.querySelectorAll('[data-dev-order-status-progress-item]')];
  expect(segments.map((one) => (one.classList.contains('item-colored') ? 'x' : '-')).join('')).toBe(bar);
  expect(line.querySelector('[data-dev-order-status-name]')?.textContent).toBe(name);
  const classes = line.querySelector('[data-dev-order-status-icon]')!.className;
  // Undefined when no icon class is set, as for a status that ActiveOrderIcons has no key for.
  expect(/order-icon-(\w+)/.exec(classes)?.[1]).toBe(icon);
});

it('tells date, products and sum only when it knows all of them', async () => {
  const order = { orderType: 'takeaway', orderStatus: 'ready', orderTime: '2026-03-05T12:00:00+03' };
  // Gives undefined when the element isn't there, which is how the tests below see that the
  // details are hidden.
  const textOf = async (inputs: object) =>
    (await show({ ...order, ...inputs }))
      .querySelector('[data-dev-order-status-additional-text]')
      ?.textContent.trim();
  expect(await textOf({ itemsCount: 3, paymentAmount: '1 250,5' })).toBe('05 мар., 3 товара, 1 250,5 ₽');
  // Zero products count as not known, and so does a sum of 0.
  expect(await textOf({ itemsCount: 0, paymentAmount: '300' })).toBeUndefined();
  expect(await textOf({ itemsCount: 3, paymentAmount: 0 })).toBeUndefined();
});

it('puts products and order types into words', () => {
  TestBed.configureTestingModule({ providers: [PluralizePipe, GetActiveOrderTypeNamePipe] });
  const pluralize = TestBed.inject(PluralizePipe);
  // 11 and 12 take the same form as 5 although they end in 1 and 2, while 21 and 104 go by their
  // last digit.
  expect([0, 1, 3, 5, 11, 12, 21, 104].map((count) => pluralize.transform(count))).toEqual([
    '0 товаров',
    '1 товар',
    '3 товара',
    '5 товаров',
    '11 товаров',
    '12 товаров',
    '21 товар',
    '104 товара',
  ]);
  const typeName = TestBed.inject(GetActiveOrderTypeNamePipe);
  // Booking has a flag name but no title key, so it gets the fallback text. An empty or unknown
  // type gives null.
  expect(['takeaway', 'in_institution', 'booking', '', 'x'].map((type) => typeName.transform(type))).toEqual([
    'Самовывоз',
    'В заведении',
    'Бронирование',
    null,
    null,
  ]);
});
