/*
 * Runs the table service together with the real order, cart and waiter state, and replaces only
 * the API, navigation, popovers and server state. Each test scans codes through registerDesk, then
 * reads the table, the cart and the popovers shown. Fake timers stand for the time in which the
 * watch asks whether a table is still open, and for the clock against which closing time is
 * measured.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { organizationIds } from '../../core/org/organization-ids';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { CallWaiterIntervalService } from './call-waiter-interval.service';
import { MobileOrderService } from './mobile-order.service';

describe('MobileOrderService', () => {
  const api = {
    registerDesk: vi.fn(),
    closeDesk: vi.fn(async () => ({})),
    statusDesk: vi.fn(async () => ({ found: true, open: true })),
    salePointOrderTime: vi.fn(async () => ({})),
  };
  const navigation = { shop: vi.fn(), main: vi.fn(), closeModal: vi.fn() };
  const createPopover = vi.fn();
  const closePopover = vi.fn();
  /** What the guest has read, the last one first. */
  const seen = () =>
    createPopover.mock.calls
      .map(([, popover]) => popover as { name: string; detail: string })
      .map(({ name, detail }) => [name, detail])
      .reverse();

  beforeEach(() => {
    // Forgets the calls but leaves implementations in place. What a test sets with
    // mockResolvedValue outlives it, so registerDesk is set anew below.
    vi.clearAllMocks();
    vi.useFakeTimers();
    // Answers each popover at once, or the service would wait for the guest.
    createPopover.mockResolvedValue({ data: true });
    // The table's id repeats the code, so scanning T2 seats the guest at T2.
    api.registerDesk.mockImplementation(async ({ code_qr }: { code_qr: string }) => ({
      table_id: code_qr,
      table_title: `Столик ${code_qr}`,
      showcase_id: 'hall',
      physical_sale_point: { id: 'arbat', name: 'Арбат' },
    }));
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: NavigationService, useValue: navigation },
        { provide: PopoverControllerService, useValue: { createPopover, closePopover } },
        { provide: ServerStateService, useValue: { set: async () => undefined } },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  const scan = (text: string) => TestBed.inject(MobileOrderService).registerDesk(text);
  const table = () => TestBed.inject(OrderStateService).getOrderState();
  const fillCart = () => TestBed.inject(OrderCartStateService).setCart({ count: 1, sum: 100, products: {} });
  const countCart = () => TestBed.inject(OrderCartStateService).count;

  // Only the first two are links with a table. Of the others, the first has no such parameter, and
  // the rest don't match TABLE_LINK: a capital letter in the host, a port, a query with no path
  // before it, and a text without a dot. All of these come back whole.
  it.each([
    ['https://brand.ru/Menu?qr-url-desk=T15', 'T15'],
    ['brand.ru/menu?qr-url-desk=T15', 'T15'],
    ...[
      'https://brand.ru/menu',
      'https://Brand.ru/menu?qr-url-desk=T15',
      'https://brand.ru:8080/menu?qr-url-desk=T15',
      'https://brand.ru?qr-url-desk=T15',
      'T15',
    ].map((whole) => [whole, whole]),
  ])('reads %s as the code %s', (text, code) => {
    expect(TestBed.inject(MobileOrderService).prepareUrl(text)).toBe(code);
  });

  it('keeps cart and order of a table that is scanned again, and takes nothing of it to another one', async () => {
    await scan('T1');
    fillCart();
    // Without an order id, isSeatedAt gives true before it asks about the table, and the closing
    // further down would go unnoticed.
    TestBed.inject(OrderStateService).setOrderId('order');
    await scan('T1');
    expect([table().orderId, countCart()]).toEqual(['order', 1]);
    // The staff has closed it while the app was off.
    api.statusDesk.mockResolvedValueOnce({ found: false, open: false });
    await scan('T1');
    expect([table().orderId, countCart()]).toEqual(['', 0]);

    // The scan before has emptied both, so they are filled again to show that another table clears
    // them too.
    TestBed.inject(OrderStateService).setOrderId('order');
    fillCart();
    await scan('T2');
    expect([table(), countCart()]).toMatchObject([
      { deskNumber: 'T2', deskTitle: 'Столик T2', deskQrUrl: 'T2', orderId: '', showCaseId: 'hall' },
      0,
    ]);
    // Every scan here ends in the shop, whether the guest stayed at his table or was seated anew.
    expect(navigation.shop).toHaveBeenCalledTimes(4);
  });

  it('lets nobody wait at a new table for the waiter of the one before', async () => {
    const callWaiterIntervalService = TestBed.inject(CallWaiterIntervalService);
    // Raises the flag for a minute. Fake time stands still during the scan, so only sitDown can
    // have lowered it.
    callWaiterIntervalService.setButtonAsPushed();
    await scan('T1');
    expect(callWaiterIntervalService.getWaiterComingStatus()).toBe(false);
  });

  it('leaves no table to the next customer when the backend logs this one out', async () => {
    await scan('T1');
    TestBed.inject(OrderStateService).setOrderId('order');
    void TestBed.inject(AuthService).logout();
    await vi.advanceTimersByTimeAsync(7000);
    expect(table()).toMatchObject({ deskNumber: '', orderId: '' });
    // A watch still running would have asked within these seven seconds, just as the test of a
    // closed table below expects it to.
    expect(api.statusDesk).not.toHaveBeenCalled();
  });

  it('seats the guest at the table that he has scanned last, though an earlier answer takes longer', async () => {
    await scan('T1');
    TestBed.inject(OrderStateService).setOrderId('order');
    // By then the backend no longer has him at the first table.
    api.statusDesk.mockResolvedValue({ found: false, open: false });
    const slow = { table_id: 'T2', table_title: 'Столик T2' };
    // Holds back only the answer for T2; T3 gets the usual one at once and would overtake it if
    // the scans weren't queued.
    api.registerDesk.mockReturnValueOnce(new Promise((answer) => setTimeout(() => answer(slow), 20_000)));
    const scans = [scan('T2'), scan('T3')];
    await vi.advanceTimersByTimeAsync(19_000);
    // The watch rests while a code is being registered. Otherwise it would have learnt by now that
    // T1 is closed, and led the guest home.
    expect(navigation.main).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1000);
    await Promise.all(scans);
    expect(table().deskNumber).toBe('T3');
    // Set back by hand, since clearAllMocks would leave the closed table to the tests that follow.
    api.statusDesk.mockResolvedValue({ found: true, open: true });
  });

  it('leaves the guest where he was when his code is refused', async () => {
    await scan('T1');
    const before = table();
    api.registerDesk.mockRejectedValue({ error_description: 'Этот код не от нашего столика' });
    expect(await scan('T99')).toBe(false);
    expect(seen()).toEqual([['unavailableDesk', 'Этот код не от нашего столика']]);
    // The refusal comes out of askForTable, before sitDown has touched any state.
    expect(table()).toEqual(before);
  });

  it('leads home once the table is closed, whatever the network did before', async () => {
    const paid = vi.fn();
    TestBed.inject(MainPageUpdateStateService).balanceMayHaveChanged$.subscribe(paid);
    await scan('T1');
    TestBed.inject(OrderStateService).setOrderId('order');
    // Fails one question only. The watch has to outlive it, and the guest keeps his table.
    api.statusDesk.mockRejectedValueOnce({ error_description: 'Нет связи' });
    await vi.advanceTimersByTimeAsync(14_000);
    expect(table().deskNumber).toBe('T1');
    api.statusDesk.mockResolvedValue({ found: true, open: false });
    await vi.advanceTimersByTimeAsync(7000);
    expect(table().deskNumber).toBe('');
    expect(navigation.main).toHaveBeenCalledOnce();
    // Nobody confirms an order for a table that is closed.
    expect(closePopover).toHaveBeenCalledOnce();
    // The main page still shows his order as under way.
    expect(paid).toHaveBeenCalledOnce();
    // Drops the questions asked so far, so that the last check counts only those after the
    // closing.
    api.statusDesk.mockClear();
    await vi.advanceTimersByTimeAsync(14_000);
    expect(api.statusDesk).not.toHaveBeenCalled();
  });

  describe('where the kitchen stops an hour before the café closes', () => {
    // Opening at 10:00 on Friday and Saturday, the two days used below. An end such as 02 lies
    // after midnight and belongs to the day before.
    const hours = (end: string) => {
      const day = (value: string) => ({ fri: value, sat: value });
      return JSON.stringify({
        in_work: { fri: 1, sat: 1 },
        time_start_hours: day('10'),
        time_start_minutes: day('00'),
        time_end_hours: day(end),
        time_end_minutes: day('00'),
      });
    };

    beforeEach(() => {
      // Hours count for this organization only; for others getClosing gives Infinity, and no
      // popover about time would appear.
      TestBed.inject(GlobalWindowToken).ORGANIZATION_ID = organizationIds.ketto[0];
    });

    // With closing at 22:00, 20:14 leaves 106 minutes and no warning, 20:15 leaves 105 and warns,
    // and 21:00 leaves 60, which is too late. At 00:30 on Saturday, Friday's closing at 02:00 is
    // 90 minutes away, so the last order is at 01:00.
    it.each([
      ['2027-03-05T20:14', '22', [], 'T1'],
      ['2027-03-05T20:15', '22', [['timeWarning', '21:00']], 'T1'],
      ['2027-03-05T21:00', '22', [['timeError', '']], ''],
      ['2027-03-05T22:30', '00', [['timeWarning', '23:00']], 'T1'],
      ['2027-03-06T00:30', '02', [['timeWarning', '01:00']], 'T1'],
      ['2027-03-06T01:30', '02', [['timeError', '']], ''],
    ])('at %s with the doors open until %s:00 says %j', async (now, end, popovers, deskNumber) => {
      vi.setSystemTime(now);
      const physical_sale_point = { id: 'arbat', order_time: hours(end) };
      api.registerDesk.mockResolvedValue({ table_id: 'T1', table_title: 'Столик', physical_sale_point });
      await scan('T1');
      // A late guest has no desk number, because sitDown returns before it stores anything.
      expect([seen(), table().deskNumber]).toEqual([popovers, deskNumber]);
    });

    it('lets nobody order at a table who has sat there for too long', async () => {
      vi.setSystemTime('2027-03-05T19:00');
      const physical_sale_point = { id: 'arbat', order_time: hours('22') };
      api.registerDesk.mockResolvedValue({ table_id: 'T1', table_title: 'Столик', physical_sale_point });
      await scan('T1');
      fillCart();
      const mobileOrderService = TestBed.inject(MobileOrderService);
      // At 19:00 there are 180 minutes left. The scan has to come first, as without a table
      // isAllowToPay gives true whatever the hour.
      expect(await mobileOrderService.isAllowToPay()).toBe(true);
      // Now 55 minutes are left, below the 60 that an order needs.
      vi.setSystemTime('2027-03-05T21:05');
      expect(await mobileOrderService.isAllowToPay()).toBe(false);
      // The table is forgotten only after closeDesk has succeeded, as it does here; the cart is
      // cleared either way.
      expect([table().deskNumber, countCart()]).toEqual(['', 0]);
      expect(navigation.main).toHaveBeenCalled();
    });
  });
});
