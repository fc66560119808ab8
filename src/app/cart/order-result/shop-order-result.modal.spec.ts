/*
 * Opens the order result sheet with stubbed services and checks the rows it shows and the page it
 * leads to when it goes. Two shared variables stand for the desk and the day-only flag, and they
 * have to be set before `show` is called, as the sheet reads both while it is being created. Page
 * changes end up as words in `happened`, so a test can compare the whole list and notice a second
 * call as well.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { OrderType } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { DeliveryOverrideFlagService } from '../../state/delivery-override/delivery-override-flag.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { OpenOrderService } from '../order-placing/open-order.service';
import type { OrderResult } from '../order-placing/place-order';
import { ShopOrderResultModal } from './shop-order-result.modal';

describe('ShopOrderResultModal', () => {
  const happened: string[] = [];
  // Returns the stub itself, so the word is pushed when the sheet calls the service and not when
  // the stub is made.
  const note = (name: string) => () => happened.push(name);
  let isDayOnly = false;
  let deskNumber = '';

  beforeEach(() => {
    // Emptied in place, since the stubs made by `note` push to this very array.
    happened.length = 0;
    isDayOnly = false;
    deskNumber = '';
  });

  async function show(code: number, result: Partial<OrderResult>, isElsewhere = false) {
    TestBed.configureTestingModule({
      providers: [
        {
          provide: NavigationService,
          useValue: { main: note('main page'), shopCategoryList: note('menu') },
        },
        {
          provide: OrderStateService,
          useValue: {
            getOrderState: () => ({
              deskNumber,
              deskTitle: 'У окна',
              orderId: 'order',
              isAddOrderAllow: !!deskNumber,
            }),
          },
        },
        { provide: DeliveryOverrideFlagService, useValue: { isNeedOverride: isDayOnly } },
        { provide: OpenOrderService, useValue: {} },
      ],
    });
    // The sheet reads `$result` as a required input, so the bindings are given at creation. The
    // order id is always filled in; a test adds what it is about.
    const sheet = TestBed.createComponent(ShopOrderResultModal, {
      bindings: [
        inputBinding('$orderType', () => new OrderType(code)),
        inputBinding('$result', () => ({ order_id: 'order', ...result })),
        inputBinding('$isElsewhere', () => isElsewhere),
      ],
    });
    await sheet.whenStable();
    const element = sheet.nativeElement as HTMLElement;
    // Joins the cells of a row with one space and folds any run of white space, no-break spaces
    // too, into a plain one. That is why the sums below can be written with ordinary spaces.
    const rows = [...element.querySelectorAll('dl > div')].map(({ children }) =>
      Array.from(children, ({ textContent }) => textContent.trim().replace(/\s+/g, ' ')).join(' '),
    );
    return { element, rows, sheet: sheet.componentInstance, close: () => sheet.destroy() };
  }

  const sums = { payment_amount: 1026.5, discount_quorvane: 114, write_off_bonus: 50.5 };

  it('tells the number that the café knows, the sums and the time', async () => {
    const { rows, close } = await show(OrderType.TYPE_DELIVERY, {
      order_code: '12',
      external_order_code: 'А-4127',
      shipping_date: '2027-05-12 14:30:00',
      interval_period: {},
      ...sums,
    });
    expect(rows).toEqual([
      'Номер заказа: А-4127',
      'Сумма заказа: 1 026,5 ₽',
      'Скидка: −114 ₽',
      'Списано бонусов: −50,5 Б',
      'Дата доставки: 12.05.2027 14:30',
    ]);
    close();
    // Destroying the sheet sends no `ionViewWillLeave`, so this call comes from `ngOnDestroy`.
    // Without a desk `isAddOrderAllow` is false, which leads to the main page.
    expect(happened).toEqual(['main page']);
  });

  it('tells a time of another zone as one of the café', async () => {
    const { rows } = await show(OrderType.TYPE_TAKE_AWAY, { shipping_date: '2027-05-12 14:30:00' }, true);
    expect(rows).toEqual(['Дата самовывоза: 12.05.2027 14:30 по часам кафе']);
  });

  // No `shipping_date` goes with it, so the sheet's date falls back to `start_period`.
  const interval_period = { start_period: '2027-05-12T12:00:00', end_period: '2027-05-12T14:00:00' };
  it.each([
    ['an interval', false, OrderType.TYPE_DELIVERY, ['Дата доставки: 12.05.2027 12:00 - 14:00']],
    ['a day where shops promise no more', true, OrderType.TYPE_DELIVERY, ['Дата доставки: 12.05.2027']],
    ['nothing where customers come when they like', true, OrderType.TYPE_TAKE_AWAY, []],
  ])('tells %s', async (_, isOverride, code, expected) => {
    isDayOnly = isOverride;
    expect((await show(code, { interval_period })).rows).toEqual(expected);
  });

  it('thanks a table, and leads it back to the menu', async () => {
    deskNumber = '7';
    const { element, rows, close } = await show(OrderType.TYPE_IN_INSTITUTION, {
      shipping_date: '2027-05-12',
    });
    expect(element.textContent).toContain('Мы принесем Ваш заказ к столу');
    expect(rows).toEqual(['Номер стола: У окна']);
    close();
    // A desk allows adding to the order and the order id is set, which is enough for the menu
    // whatever the main page type is.
    expect(happened).toEqual(['menu']);
  });

  it('shows nothing but the reason when there is one', async () => {
    const { element, rows } = await show(OrderType.TYPE_DELIVERY, { error: 'Касса <b>закрыта</b>', ...sums });
    expect([element.querySelector('.rich-text')?.innerHTML, rows]).toEqual(['Касса <b>закрыта</b>', []]);
  });
});
