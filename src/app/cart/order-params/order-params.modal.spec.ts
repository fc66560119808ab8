/*
 * Tests the order parameters sheet against faked surroundings: requests, storage, navigation,
 * alerts and the recalculation of the cart. Before each test the mocks are reset and the module is
 * set up anew; open() then renders the sheet and waits until its first change of the order has
 * gone through. After that the tests tap buttons and look at the alerts, the closing and what was
 * written to the server state. Whatever the sheet should find on opening, such as a chosen card or
 * isKetto, has to be set before open().
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import { AppStateService } from '../../core/app-state/app-state.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { SettingsService } from '../../core/storage/settings.service';
import { CustomerMemoryService } from '../../state/customer-memory/customer-memory.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import type { ServerStateItems } from '../../state/server-state/server-state-items';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { OrderParamsModal } from './order-params.modal';

/**
 * everyDay(1) gives { mon: 1, tue: 1, … sun: 1 }.
 */
const everyDay = <Value>(value: Value) =>
  Object.fromEntries(['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'].map((day) => [day, value]));
/**
 * Open from 00:00 to 23:59 all week, so that the results do not hang on the weekday or the hour of
 * the run.
 */
const allDay = {
  in_work: everyDay(1),
  time_start_hours: everyDay('00'),
  time_start_minutes: everyDay('00'),
  time_end_hours: everyDay('23'),
  time_end_minutes: everyDay('59'),
};
/**
 * What the device remembers, by settings key. The address lies under 'org', the id that the faked
 * AppStateService returns, and open() waits for its text.
 */
const remembered = {
  lastDeliveryAddresses: { org: { id: 'home', city: 'Москва', street: 'Арбат', house: '1' } },
  lastSalePoints: { null: { id: 'cafe', name: 'Кафе у моста' } },
};

describe('OrderParamsModal', () => {
  // A function rather than one shared promise: the rejection arises only when a request is made,
  // and each request gets its own.
  const fail = async () => Promise.reject(new Error('No connection'));
  const api = {
    buyerInfo: fail,
    flexiblePaymentFlowSupported: fail,
    loadAcquiringCard: vi.fn(),
    shippingAddressList: fail,
    getNearestSalePoint: vi.fn(),
    salePointOrderTime: vi.fn(),
  };
  const alert = vi.fn<(header: string, text: string) => Promise<boolean>>();
  const closeModal = vi.fn<(result: boolean) => Promise<void>>();
  const recalcCartByLocation = vi.fn();
  // Handed to the module by reference, so a test can still switch isKetto before it opens the
  // sheet.
  const org = { isKetto: false };
  let written: ServerStateItems;
  let sheet: ComponentFixture<OrderParamsModal>;

  beforeEach(() => {
    // The faked set() looks this variable up on each call, so a new object is enough to forget
    // what the last test wrote.
    written = {};
    org.isKetto = false;
    [alert, closeModal, recalcCartByLocation].forEach((mock) => mock.mockReset());
    // mockReset also drops the implementations, among them the answers that a test holds back, so
    // the defaults have to be given again.
    api.getNearestSalePoint
      .mockReset()
      .mockResolvedValue({ result: { id: 'kitchen', order_time_all: allDay } });
    api.loadAcquiringCard.mockReset().mockImplementation(fail);
    api.salePointOrderTime.mockReset().mockResolvedValue({ order_time: allDay });
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { alert, error: alert } },
        { provide: ApiService, useValue: api },
        { provide: AppStateService, useValue: { getOrganizationId: () => 'org' } },
        { provide: CustomerMemoryService, useValue: {} },
        { provide: MetricaService, useValue: { trackChangeOrderTypeEvent: async () => undefined } },
        { provide: NavigationService, useValue: { closeModal, isOnTop: () => true } },
        { provide: OrgService, useValue: org },
        { provide: RequestDelayToken, useValue: 0 },
        {
          provide: ServerStateService,
          useValue: { set: async (items: ServerStateItems) => Object.assign(written, items) },
        },
        {
          provide: SettingsService,
          useValue: {
            get: (kind: keyof typeof remembered) => JSON.stringify(remembered[kind]),
            set: () => undefined,
          },
        },
        {
          provide: ShopCartStateService,
          useValue: { recalcCartByLocation, remoteCalcCart: async () => undefined },
        },
      ],
    });
    // Has to come before the sheet is created, because the sheet takes over the list of order
    // types in a field initializer.
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: { 100: true },
      interval_settings: { interval_days: {} },
      is_delivery_enabled: true,
      is_take_away_enabled: true,
      is_preorder_enabled: true,
      is_salepoint_autodetecting: true,
    });
  });

  async function open() {
    sheet = TestBed.createComponent(OrderParamsModal);
    await vi.waitFor(() => expect(text()).toContain('Москва, Арбат 1'), PATIENCE);
    // The address alone is not enough: a tap before the recalculation would mix with the change
    // that ngOnInit has started.
    await vi.waitFor(() => expect(recalcCartByLocation).toHaveBeenCalled(), PATIENCE);
  }
  const text = () => (sheet.nativeElement as HTMLElement).textContent;
  // Matches a part of the button's text. A name that is not found gives undefined despite the "!",
  // and the test fails at the next access.
  const button = (name: string) =>
    [...(sheet.nativeElement as HTMLElement).querySelectorAll('button')].find(({ textContent }) =>
      textContent.includes(name),
    )!;

  it('needs neither profile nor bank cards nor an address list to make an order possible', async () => {
    await open();
    expect(button('Продолжить').disabled).toBe(false);
    expect(alert).not.toHaveBeenCalled();
    // The address list was rejected, so 'home' can only come from what the device remembers.
    expect(written).toMatchObject({ type: 'delivery', address_id: 'home' });
  });

  it('drops a card that was chosen in an earlier run and is removed by now', async () => {
    // The list has to arrive, even if empty: when loading fails, loadAcquiringCards returns before
    // it compares the ids, and the card would stay.
    api.loadAcquiringCard.mockResolvedValue({ success: true, data: [] });
    const cartStateService = TestBed.inject(CartStateService);
    cartStateService.setAcquiringCardId('removed');
    await open();
    await vi.waitFor(() => expect(cartStateService.acquiringCardId).toBeNull(), PATIENCE);
  });

  it('makes the order the way that was tapped last, and goes on only when it is', async () => {
    await open();
    // Collects the resolvers in the order of the requests, so that the test decides when each
    // answer arrives.
    const answers: ((answer: object) => void)[] = [];
    const wait = () => new Promise((answer) => answers.push(answer));
    api.salePointOrderTime.mockImplementation(wait);
    api.getNearestSalePoint.mockImplementation(wait);
    // open() has already caused a recalculation; the count at the end is to cover the taps alone.
    recalcCartByLocation.mockReset();
    for (const name of ['Самовывоз', 'Доставка', 'Самовывоз']) button(name).click();
    button('Продолжить').click();
    // Destructured without any waiting, so each tap must have sent its request synchronously: the
    // café, the home address, the café again.
    const [cafeAtFirst, home, cafe] = answers;
    cafeAtFirst({ order_time: allDay });
    home({ result: { id: 'kitchen', order_time_all: allDay } });
    await sheet.whenStable();
    // Both overtaken answers are in, but the last one is not, so "Continue" still has to wait.
    expect(closeModal).not.toHaveBeenCalled();

    cafe({ order_time: allDay });
    await vi.waitFor(() => expect(closeModal.mock.calls).toEqual([[true]]), PATIENCE);
    expect(TestBed.inject(OrderTypeStateService).type?.isTakeAway).toBe(true);
    expect(written).toMatchObject({ type: 'takeaway', takeaway_physical_sale_point_id: 'cafe' });
    // Three taps, one recalculation: the choices that were overtaken cause none.
    expect(recalcCartByLocation).toHaveBeenCalledTimes(1);
    expect(text()).toContain('Кафе у моста');
  });

  it('asks for the number of the table where a guest orders ahead to one', async () => {
    org.isKetto = true;
    await open();
    const comment = (sheet.nativeElement as HTMLElement).querySelector('textarea')!;
    const write = async (value: string) => {
      comment.value = value;
      // Setting the value from code fires no event, so validateMaxLength would not run without
      // this one.
      comment.dispatchEvent(new Event('input'));
      await sheet.whenStable();
    };
    await write('Без лука');
    button('Предзаказ').click();
    await sheet.whenStable();
    // The note for the kitchen must not pass for a table number once the type has changed.
    expect(comment.value).toBe('');
    // A blank is not a number: $errorComment trims the text before it looks whether anything is
    // left.
    await write(' ');
    button('Продолжить').click();
    await vi.waitFor(() => expect(alert).toHaveBeenCalledWith('', 'Укажите номер стола'), PATIENCE);
    await sheet.whenStable();
    expect(comment.getAttribute('aria-invalid')).toBe('true');
    expect(closeModal).not.toHaveBeenCalled();
    await write('7');
    button('Продолжить').click();
    await vi.waitFor(() => expect(closeModal).toHaveBeenCalledWith(true), PATIENCE);
  });
});
