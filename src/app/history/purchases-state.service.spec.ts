/*
 * Drives the history service directly, without a page component, against mocked order and purchase
 * requests. A test sets what the requests answer, calls the service as the page would, and reads
 * its signals or counts the requests. By default there are two orders, 4 and 3, and one purchase,
 * 9. Screens opened within one test share an injector, so a second screen finds what the first one
 * kept in the cache. Promises that stay open stand for slow or lost answers and show what the
 * service does in the meantime.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ApiService } from '../core/api/api.service';
import { AuthService } from '../core/auth/auth.service';
import { AlertService } from '../core/overlay/alert.service';
import { RequestDelayToken } from '../core/start/tokens';
import { MainPageUpdateStateService } from '../state/main-page/main-page-update-state.service';
import { PurchasesStateService } from './purchases-state.service';
import { RepeatOrderService } from './repeat-order.service';

const LIMIT = 2;
/**
 * The limit decides whether there is a next page: two entries reach it and make hasMore true, one
 * entry stays below it and ends the list.
 */
const page = (...list: object[]) => Promise.resolve({ success: true, list, limit: LIMIT });
/**
 * An order in this state is not under way, so a list of such orders is shown from the cache
 * without being asked for again.
 */
const done = (id: string) => ({ id, internal_status: 'completed' });

describe('the purchase history of a screen', () => {
  const orderList = vi.fn<(body: object) => Promise<object>>();
  const purchaseList = vi.fn<(body: object) => Promise<object>>();
  const copyOrder = vi.fn<() => Promise<object>>();
  const error = vi.fn().mockResolvedValue(true);
  const fillCart = vi.fn().mockResolvedValue(undefined);
  const loginChanged$ = new Subject<void>();
  let screen: PurchasesStateService;

  // The constructor calls inject(), so it has to run in an injection context. Calling this again
  // stands for leaving the page and coming back.
  const openScreen = () => TestBed.runInInjectionContext(() => new PurchasesStateService());
  const orders = () => screen.$orderList().entries.map(({ id }) => id);

  beforeEach(() => {
    // mockClear drops the recorded calls but keeps the answers. That is why error and fillCart go
    // on resolving, while both lists get their default answers again below.
    [orderList, purchaseList, copyOrder, error, fillCart].forEach((mock) => mock.mockClear());
    orderList.mockImplementation(() => page(done('4'), done('3')));
    purchaseList.mockImplementation(() => page(done('9')));
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { orderList, purchaseList, copyOrder } },
        { provide: AuthService, useValue: { loginChanged$ } },
        { provide: AlertService, useValue: { error } },
        { provide: RepeatOrderService, useValue: { fillCart } },
        { provide: RequestDelayToken, useValue: 0 },
      ],
    });
    screen = openScreen();
  });

  it('shows all loaded pages again without a request, until there may be a new purchase', async () => {
    await screen.fetchHistory();
    orderList.mockImplementation(() => page(done('2')));
    // A double tap.
    await Promise.all([screen.moreOrders(), screen.moreOrders()]);
    // The second tap finds isLoadingMore already set, since the first one sets it before it waits
    // for anything. The offset is the number of entries shown, here 2.
    expect(orderList.mock.calls).toEqual([[{}], [{ offset: 2 }]]);
    screen = openScreen();
    await screen.fetchHistory();
    expect(orders()).toEqual(['4', '3', '2']);
    expect(orderList).toHaveBeenCalledTimes(2);

    // The new first page overlaps the kept list at order 4, so 5 goes on top and the older 3 and 2
    // stay.
    orderList.mockImplementation(() => page(done('5'), done('4')));
    // The service ignores this signal until a display type is chosen, which the awaited
    // fetchHistory has done.
    TestBed.inject(MainPageUpdateStateService).balanceMayHaveChanged$.next();
    await vi.waitFor(() => expect(orders()).toEqual(['5', '4', '3', '2']));
  });

  it('shows an order under way from memory, and asks how it stands now', async () => {
    orderList.mockImplementation(() => page({ id: '1', internal_status: 'created' }));
    await screen.fetchHistory();
    screen = openScreen();
    let answer = () => undefined as void;
    const answered = new Promise<void>((resolve) => (answer = resolve));
    // Holds the answer back until the test has seen the remembered state. fetchHistory does not
    // wait for this second request, otherwise the next await would never end.
    orderList.mockImplementation(() => answered.then(() => page({ id: '1', internal_status: 'delivering' })));
    await screen.fetchHistory();
    expect(screen.$orderList().entries[0].internalStatus).toBe('created');
    answer();
    await vi.waitFor(() => expect(screen.$orderList().entries[0].internalStatus).toBe('delivering'));
    // The purchase has nothing under way, so the second screen takes it from the cache.
    expect(purchaseList).toHaveBeenCalledOnce();
  });

  it('begins with the list that has something, and leaves a choice by hand alone', async () => {
    // Fails once only: the next request gets the default two orders. With no orders to show, the
    // service chooses the list of all purchases.
    orderList.mockRejectedValueOnce({ error_description: 'Касса молчит' });
    await screen.fetchHistory();
    expect(screen.$displayType()).toBe('all');
    expect(screen.$orderList()).toMatchObject({ entries: [], hasFailed: true });
    expect(screen.$purchaseList().entries).toHaveLength(1);
    // A failed load leaves nothing in the cache, so this call asks for the orders again without
    // being forced. They arrive now, yet the chosen list stays.
    await screen.fetchHistory();
    expect(screen.$orderList()).toMatchObject({ hasFailed: false });
    expect(screen.$displayType()).toBe('all');
  });

  it('tells why there is nothing new or no next page, and leaves what there is', async () => {
    await screen.fetchHistory();
    const failure = { error_description: 'Касса молчит' };
    // Both ways lead to an alert under different conditions: the next page because it is still
    // awaited, the reload because it is forced and the orders are on display and not empty.
    for (const load of [() => screen.moreOrders(), () => screen.fetchHistory(true)]) {
      error.mockClear();
      orderList.mockRejectedValueOnce(failure);
      await load();
      expect(error).toHaveBeenCalledExactlyOnceWith(failure);
      expect(screen.$orderList()).toMatchObject({ hasMore: true, isLoadingMore: false });
      expect(orders()).toEqual(['4', '3']);
    }
  });

  it('shows the orders, however long the purchases take', async () => {
    purchaseList.mockReturnValue(new Promise(() => undefined));
    // Not awaited, because fetchHistory ends only with both lists, and the purchases never come
    // here.
    void screen.fetchHistory();
    await vi.waitFor(() => expect(screen.$displayType()).toBe('mobile'));
    expect(screen.$purchaseList()).toMatchObject({ entries: [], isLoading: true });
  });

  it('forgets with a reload that the next page did not come', async () => {
    await screen.fetchHistory();
    // Leaves isLoadingMore set for good, which would turn away all later calls of moreOrders if
    // the reload did not reset it.
    orderList.mockReturnValueOnce(new Promise(() => undefined));
    void screen.moreOrders();
    expect(screen.$orderList().isLoadingMore).toBe(true);
    await screen.fetchHistory(true);
    orderList.mockImplementation(() => page(done('2')));
    await screen.moreOrders();
    expect(orders()).toEqual(['4', '3', '2']);
  });

  it('repeats the order tapped last, though the answer for another never comes', async () => {
    copyOrder.mockReturnValueOnce(new Promise(() => undefined));
    void screen.copyOrder('7');
    const answer = { cart: [], skippedProducts: [] };
    copyOrder.mockResolvedValue(answer);
    // Order 8 takes the place of 7 in repeatedOrderId. Only the order named there may fill the
    // cart, and it clears the field when it is done.
    await screen.copyOrder('8');
    expect(fillCart).toHaveBeenCalledExactlyOnceWith(answer);
    expect(screen.$repeatedOrderId()).toBeNull();
  });

  it('leaves the cart alone when the customer has gone elsewhere before the answer', async () => {
    const answer = { cart: [], skippedProducts: [] };
    copyOrder.mockResolvedValue(answer);
    await screen.copyOrder('7');
    // Shows that this answer does fill the cart when nobody leaves, so the missing second call
    // below can only come from forgetRepeating.
    expect(fillCart).toHaveBeenCalledWith(answer);
    const repeating = screen.copyOrder('7');
    // copyOrder has already noted the order by now. Clearing it before the answer arrives makes
    // the service drop that answer.
    screen.forgetRepeating();
    await repeating;
    expect(fillCart).toHaveBeenCalledOnce();
  });
});
