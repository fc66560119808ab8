/*
 * Renders the whole history with its real state service and compares the visible text for several
 * brands and both places. Only the surroundings are replaced: the API answers with fixed lists,
 * and navigation, preferences and repeating are stand-alone substitutes. `show` builds the
 * component, loads the history and reads both lists one after the other; each test then checks the
 * texts or the state that is left behind.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { RequestDelayToken } from '../../core/start/tokens';
import { PurchasesStateService } from '../purchases-state.service';
import { RepeatOrderService } from '../repeat-order.service';
import { HistoryPurchasesComponent } from './history-purchases.component';

const soup = { name: 'Суп', images_url: '[]', price: 330, quantity: 2 };
/**
 * Sold by weight, and below 1: the plain details leave the quantity out, the labelled ones write
 * "0.50 кг".
 */
const cheese = { name: 'Сыр', images_url: '[]', price: 320, quantity: 0.5, unit_type: 'weight' };
const record = {
  date: '2026-03-05 12:00:00',
  payment_amount: 1480.5,
  items_as_objects: [soup, cheese],
  order_code: '4821',
};
const done = { ...record, id: '1', purchase_id: 'p1', type: 20, internal_status: 'completed', status: 2 };
const coming = { ...record, id: '2', type: 10, internal_status: 'delivering', status: 1 };
const interval = { start_period: '2026-03-05 10:00:00', end_period: '2026-03-05 12:00:00' };

/**
 * The first order is completed and brings bonuses. The second is on its way with a readable
 * interval. The third has neither a readable date nor an interval in JSON, so it has to do with
 * the delivery day alone.
 */
const orders = [
  { ...done, write_on_bonus: 21 },
  { ...coming, delivery_date: '2026-03-05 13:00:00', interval_period: JSON.stringify(interval) },
  { ...coming, id: '3', date: 'вчера', delivery_date: '2026-03-05 13:00:00', interval_period: 'скоро' },
];
/**
 * Has no internal status, so the backend's `status_name` is shown, and its empty code leaves out
 * the line with the order number.
 */
const purchases = [{ ...record, id: '9', status: 2, status_name: 'Готово', order_code: '' }];

async function show(org: Partial<OrgService>, variant: 'page' | 'profile') {
  const answer = (list: object[]) => ({ success: true, list, limit: 20 });
  TestBed.configureTestingModule({
    providers: [
      PurchasesStateService,
      {
        provide: ApiService,
        useValue: { orderList: async () => answer(orders), purchaseList: async () => answer(purchases) },
      },
      { provide: NavigationService, useValue: { openPurchaseShowModal: async () => undefined } },
      { provide: OrgService, useValue: org },
      { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
      { provide: RepeatOrderService, useValue: {} },
      { provide: RequestDelayToken, useValue: 0 },
    ],
  });
  const purchasesStateService = TestBed.inject(PurchasesStateService);
  const history = TestBed.createComponent(HistoryPurchasesComponent, {
    bindings: [inputBinding('variant', () => variant)],
  });
  // Has to come before `fetchHistory`: the first detection runs `ngOnInit`, which may choose the
  // kind of history that the profile starts with.
  history.detectChanges();
  await purchasesStateService.fetchHistory();
  const read = async (list: 'mobile' | 'all') => {
    purchasesStateService.changeDisplayType(list);
    await history.whenStable();
    // The first `ul` in the document is the list of entries, and each of its children is one
    // entry.
    const entries = [...(history.nativeElement as HTMLElement).querySelectorAll('ul')[0].children];
    // Any run of tags, non-breaking spaces and white space becomes one space, so the expected
    // texts don't depend on the markup. The `s` flag lets a tag reach over line breaks.
    return entries.map(({ innerHTML }) => innerHTML.replace(/(<.*?>|&nbsp;|\s)+/gs, ' ').trim());
  };
  // Taken before `read` is called, because `read` sets the display type itself.
  const first = purchasesStateService.$displayType();
  return {
    first,
    orders: await read('mobile'),
    purchases: await read('all'),
    state: purchasesStateService,
    history,
  };
}

// An order under way also shows its time of day, the completed one only its day. The second half
// repeats the profile for another brand, where the status gets a label and the prices are written
// with their units.
it('tells all of a purchase where the brand wants that, each in its own words', async () => {
  expect(await show({ isGantermolo: true }, 'profile')).toMatchObject({
    orders: [
      '05.03.2026 +21 бонусов Заказ №: 4821 Суп - 2.00 x 330.00 ₽ Сыр - 320.00 ₽ Выполнено 1480.5 ₽ Повторить',
      '05.03.2026 12:00 Заказ №: 4821 Ожидаемое время доставки 05.03.2026 10:00 - 12:00 ' +
        'Суп - 2.00 x 330.00 ₽ Сыр - 320.00 ₽ В пути 1480.5 ₽',
      'Заказ Заказ №: 4821 Ожидаемое время доставки 05.03.2026 ' +
        'Суп - 2.00 x 330.00 ₽ Сыр - 320.00 ₽ В пути 1480.5 ₽',
    ],
    purchases: ['05.03.2026 Суп - 2.00 x 330.00 ₽ Сыр - 320.00 ₽ Готово Покупка совершена 1480.5 ₽'],
  });
  // `TestBed` can't be configured again once it has created something, so a second `show` in one
  // test needs this reset.
  TestBed.resetTestingModule();
  const { orders } = await show({ isVaskeline: true }, 'profile');
  expect(orders[0]).toBe(
    '05.03.2026 +21 бонусов Заказ №: 4821 Суп 330 ₽ * 2 шт Сыр 320 ₽ * 0.50 кг ' +
      'Статус заказа: Выполнено 1480.5 ₽ Повторить',
  );
});

// The third order has no readable date, so its row consists of the sum alone.
it('tells only day, bonuses and sum where the brand wants no more', async () => {
  const { orders } = await show({ isBastiloy: true }, 'page');
  expect(orders).toEqual(['05.03.2026 +21 бонусов 1480.5 ₽', '05.03.2026 1480.5 ₽', '1480.5 ₽']);
});

it('begins with all purchases in the profile of the brand that wants it so', async () => {
  expect((await show({ isBastiloy: true }, 'profile')).first).toBe('all');
  TestBed.resetTestingModule();
  expect((await show({}, 'profile')).first).toBe('mobile');
});

// Sixteen characters hold exactly "Заказ", a space and a date of ten characters. Without a date
// the kind of order follows the word directly.
it('heads an order whose date cannot be read with the word alone', async () => {
  const { orders } = await show({}, 'page');
  expect(orders.map((order) => order.slice(0, 16))).toEqual([
    'Заказ 05.03.2026',
    'Заказ 05.03.2026',
    'Заказ Доставка 1',
  ]);
});

// `show` leaves the list on all purchases, so the click opens a purchase that is not the order
// being repeated. The repeat is forgotten all the same.
it('opens no cart beneath the purchase that its customer reads by then', async () => {
  const { state, history } = await show({}, 'page');
  state.updateState('repeatedOrderId', '1');
  (history.nativeElement as HTMLElement).querySelector<HTMLElement>('h2 button')!.click();
  // Needs no waiting, since `goToPurchase` forgets the repeat before its first `await`.
  expect(state.$repeatedOrderId()).toBeNull();
});
