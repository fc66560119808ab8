/*
 * Runs the real checkout page on real cart, order type and sale point states, with the backend,
 * login, navigation and order placing replaced by fakes. The setup leaves a take-away order of one
 * soup priced at 100, so a test changes just what it is about. Price requests stay open until a
 * test resolves them through answer, which lets it act between a press and the new price. The
 * tests enter the page by calling ionViewWillEnter themselves, since no Ionic router does it here.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY } from 'rxjs';
import { pizza } from '../../../../demo-backend/organizations/pizza.ts';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { AuthService } from '../../core/auth/auth.service';
import { OrderType } from '../../core/codes/order-type';
import { PaymentTypeCode } from '../../core/codes/payment';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { FlexiblePaymentFlowStateService } from '../flexible-payment-flow/flexible-payment-flow-state.service';
import { OrderPlacingService } from '../order-placing/order-placing.service';
import { ShopOrderPage } from './shop-order.page';

describe('ShopOrderPage', () => {
  const soup = { id: 'soup', name: 'Суп', price: 100 };
  // Rejects only when called, so no rejected promise lies about unhandled between tests.
  const fail = async () => Promise.reject(new Error('No connection'));
  // The rest parameter lets mock.calls be compared with the arguments of a call.
  const placeOrder = vi.fn(async (..._: unknown[]) => true);
  const buyerInfo = vi.fn<() => Promise<BuyerInfo>>();
  // Reads the sum at the moment of the call. An agreement taken before the new price says 100, one
  // taken after it 250.
  const agree = () => ({ sum: TestBed.inject(CartStateService).calcedCart.paymentAmount });
  // Resolves the latest price request. It is assigned when shopOrderConfirmation is called, so in
  // the first test a defined value means that a request is open.
  let answer: (priced: object) => void;

  beforeEach(() => {
    // Forgets the calls but keeps the implementation that answers true.
    placeOrder.mockClear();
    // A reset also drops the pending promise that a test may have set, after which the call fails
    // again by default.
    buyerInfo.mockReset().mockImplementation(fail);
    TestBed.configureTestingModule({
      providers: [
        { provide: PopoverControllerService, useValue: {} },
        {
          provide: ApiService,
          useValue: {
            buyerInfo,
            flexiblePaymentFlowSupported: async () => ({ success: true, result: true }),
            loadAcquiringCard: fail,
            shippingAddressList: fail,
            salePointOrderTime: fail,
            // Stays pending until a test calls answer with the new price.
            shopOrderConfirmation: () => new Promise((resolve) => (answer = resolve)),
          },
        },
        {
          provide: AuthService,
          useValue: {
            isLogged: true,
            loginChanged$: EMPTY,
            ready: () => EMPTY,
            redirectMainUnlogged: async () => true,
          },
        },
        { provide: MetricaService, useValue: {} },
        { provide: NavigationService, useValue: {} },
        { provide: OrderPlacingService, useValue: { agree, placeOrder, isValidCustomerInfo: () => true } },
        { provide: RequestDelayToken, useValue: 0 },
        {
          provide: ServerStateService,
          useValue: { set: async () => undefined, ensure: () => undefined, settled: async () => undefined },
        },
      ],
    });
    // ionViewWillEnter waits for settled.ready() before it does anything else.
    TestBed.inject(StartProgressService).settled.reach();
    // With a type already chosen, the page works out the place anew instead of taking the first
    // type on offer.
    TestBed.inject(OrderTypeStateService).setType(new OrderType(OrderType.TYPE_TAKE_AWAY));
    TestBed.inject(OrderSalePointStateService).setOrderSalePoint({ id: 'cafe', name: 'Кафе' });
    TestBed.inject(OrderCartStateService).setCart({
      count: 1,
      sum: 100,
      products: { soup: { product: soup, features: {}, count: 1, sum: 100 } },
    });
    // Has to be there before the page is created, because the page takes its first agreement while
    // its fields are initialised.
    TestBed.inject(CartStateService).setCalcedCart({ canOrder: true, paymentAmount: 100 });
  });

  it('orders once, what the customer has seen as he pressed, and lets him change nothing after that', async () => {
    const page = TestBed.createComponent(ShopOrderPage);
    const find = (selector: string) =>
      (page.nativeElement as HTMLElement).querySelector<HTMLElement>(selector)!;
    await page.componentInstance.ionViewWillEnter();
    await page.whenStable();
    // The press must fall into the time when a price is still being worked out, otherwise the test
    // would prove nothing about late prices.
    await vi.waitFor(() => expect(answer).toBeDefined(), PATIENCE);
    find('.sum-button').click();
    // The second press comes while the first one is still waiting, and must not lead to a second
    // order.
    find('.sum-button').click();
    await page.whenStable();
    expect(find('ion-content').hasAttribute('inert')).toBe(true);
    // The price rises from 100 to 250 after the press, and this answer lets the waiting placeOrder
    // go on.
    answer({ canOrder: true, paymentAmount: 250, items: [{ product: soup, count: 1 }] });
    await vi.waitFor(() => expect(placeOrder).toHaveBeenCalled(), PATIENCE);
    await page.whenStable();
    // Comparing the whole list of calls checks two things: one call in spite of two presses, and
    // the sum of 100 that was on the screen, not 250.
    expect(placeOrder.mock.calls).toEqual([[true, { sum: 100 }]]);
  });

  it('takes an order at a table, where the card that has paid for a delivery is of no use', async () => {
    TestBed.inject(ShopSettingsStateService).setSettings(pizza.shopSettings);
    TestBed.inject(OrderTypeStateService).setType(new OrderType(OrderType.TYPE_IN_INSTITUTION));
    TestBed.inject(OrderSalePointStateService).setOrderSalePoint({ id: 'tverskaya', name: 'Кафе' });
    TestBed.inject(OrderStateService).setDeskNumber('5');
    // Chosen before the page opens, so it is up to setupPaymentType to deal with it on entry.
    TestBed.inject(CartStateService).setPaymentType(PaymentTypeCode.CARD_ONLINE, true);
    const page = TestBed.createComponent(ShopOrderPage);
    await page.componentInstance.ionViewWillEnter();
    await page.whenStable();
    const button = (page.nativeElement as HTMLElement).querySelector<HTMLButtonElement>(
      'app-shop-order-footer button',
    );
    // A button that isn't found gives undefined, which fails here as well.
    expect(button?.disabled).toBe(false);
  });

  it("doesn't miss a customer's name that is still on its way", async () => {
    let arrive: (customer: BuyerInfo) => void;
    // Keeps the customer's data on its way until arrive is called. The executor runs at once, so
    // arrive is assigned by then.
    buyerInfo.mockReturnValue(new Promise((resolve) => (arrive = resolve)));
    TestBed.inject(ShopSettingsStateService).setSettings({
      ...pizza.shopSettings,
      customer_name_is_active: true,
      customer_name_is_required: true,
    });
    const page = TestBed.createComponent(ShopOrderPage);
    await page.componentInstance.ionViewWillEnter();
    await page.whenStable();
    const host = page.nativeElement as HTMLElement;
    // Looks for both signs of a missed name, the marked field and the message, and reads the page
    // anew at each call.
    const isMissed = () => [!!host.querySelector('.missing'), host.textContent.includes('Заполните ФИО')];
    expect(isMissed()).toEqual([false, false]);
    // The answer has come and holds no name: only now is the name really missing.
    arrive!({});
    await vi.waitFor(() => expect(isMissed()).toEqual([true, true]), PATIENCE);
  });

  it('knows whether the order needs a card when the app starts here', async () => {
    await TestBed.createComponent(ShopOrderPage).componentInstance.ionViewWillEnter();
    const flexiblePaymentFlowStateService = TestBed.inject(FlexiblePaymentFlowStateService);
    // Polled, because ionViewWillEnter can finish before this answer is there.
    await vi.waitFor(
      () =>
        expect(flexiblePaymentFlowStateService.$flexiblePaymentFlowByOrderTypeCodes()).toMatchObject({
          10: false,
          20: true,
        }),
      PATIENCE,
    );
  });
});
