/*
 * Drives the placing of orders from the press of the button to the result, against a demo backend
 * that lives inside the test. `fillCart` starts the app on a `Phone` whose requests go through
 * `ShakyNetwork` to `World`; `sitDown` builds on it for a guest at a table. Tests steer the bank
 * through `pay` and the customer through `confirm`, and read what he was told from `seen`.
 * `network` exists only once `fillCart` has begun, so one of the two helpers has to come first.
 * Time stands still unless `passTimeUntil` moves it.
 */
import { TestBed } from '@angular/core/testing';
import { placeOrder } from '../../../../demo-backend/customers/orders.ts';
import { type Payment, endPayment } from '../../../../demo-backend/customers/payments.ts';
import { bakery } from '../../../../demo-backend/organizations/bakery.ts';
import { coffee } from '../../../../demo-backend/organizations/coffee.ts';
import type { DemoOrganization } from '../../../../demo-backend/organizations/organization.ts';
import { briefSalePoint } from '../../../../demo-backend/organizations/sale-point.ts';
import { World } from '../../../../demo-backend/world.ts';
import { Phone } from '../../../testing/ordering/phone';
import { Random } from '../../../testing/ordering/random';
import { ShakyNetwork } from '../../../testing/ordering/shaky-network';
import { passTimeUntil, wait } from '../../../testing/ordering/virtual-time';
import { ApiService } from '../../core/api/api.service';
import { reasonOf } from '../../core/api/records/api-response-envelope';
import { readSalePoint } from '../../core/api/records/sale-point';
import { OrderType } from '../../core/codes/order-type';
import { PaymentTypeCode } from '../../core/codes/payment';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderCommentStateService } from '../../state/order-comment/order-comment-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { AgreementService } from './agreement.service';
import { OpenOrderService } from './open-order.service';
import { OrderPlacingService } from './order-placing.service';
import { OrderReportService } from './order-report.service';
import { OrderRequestService } from './order-request.service';
import { TableOrderService } from './table-order.service';

describe('OrderPlacingService', () => {
  let world: World;
  let network: ShakyNetwork;
  /** What the customer gets to see, the last one first. */
  let seen: unknown[];
  // Plays the bank's page. Only `true` counts as 'over' for `OrderPaymentService`; undefined and
  // false both mean that the page was closed.
  let pay = (_payment: Payment): boolean | undefined => undefined;
  /** What he answers to the app's questions; nothing for as long as he thinks. */
  let confirm = (): unknown => true;

  beforeEach(() => {
    vi.stubEnv('TZ', 'Europe/Moscow');
    // Only timers and the date are faked. Promises settle as usual, so work that waits for no
    // timer goes on by itself.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
    // 12:30 in Moscow is 09:30 in UTC; the times expected below are counted from here.
    vi.setSystemTime('2027-03-01T12:30:00+03:00');
    vi.stubGlobal('requestAnimationFrame', (draw: () => void) => draw());
    for (const method of ['warn', 'error', 'log'] as const) vi.spyOn(console, method).mockReturnValue();
    world = new World();
    seen = [];
    confirm = () => true;
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
    vi.unstubAllEnvs();
  });

  /** The app with a loaf in the cart, to be fetched at the first café. */
  async function fillCart(organization: DemoOrganization = coffee): Promise<void> {
    // The fixed seed gives the network the same chances in each run.
    network = new ShakyNetwork(world, organization, new Random(1));
    // The first buyer is the one at the phone. Tests that reach for `buyersOf(coffee)[0]` later
    // mean the same customer.
    [world.session(organization.id, 'phone').buyer] = world.buyersOf(organization);
    const phone = new Phone(organization, network, {
      openShopOrderResultModal: () => {
        seen.unshift('result');
        // Seeing the result ends the open order. Tests that expect no open order any more depend
        // on this.
        return TestBed.inject(OpenOrderService).forget();
      },
      openDeliveryInformationModal: (text: string) => seen.unshift(text),
      openShopPaymentModal: ({ paymentId }: { paymentId: string }) => pay(world.payments.get(paymentId)!),
      main: () => seen.unshift('main page'),
      confirm: () => confirm(),
      createPopover: (_: unknown, { name }: { name: string }) => {
        seen.unshift(name);
        // Each popover is answered at once with yes, so none holds up the order.
        return { data: true };
      },
      // The news of a changed order stands in the message, under a header that is the same each
      // time. For other alerts the header says enough, and the message steps in where it is empty.
      alert: (header: string, message: string) =>
        seen.unshift(header === 'Заказ изменился' ? message : header || message),
      // Errors arrive as plain text or as the backend's answer, from which the reason is taken.
      error: (error: unknown) => seen.unshift(typeof error === 'string' ? error : reasonOf(error)),
    });
    await phone.start();
    const takeAway = new OrderType(OrderType.TYPE_TAKE_AWAY);
    TestBed.inject(CartStore).setOrderType(takeAway);
    void TestBed.inject(ServerStateService).set({ type: takeAway.value });
    await TestBed.inject(ChooseAddressService).setSalePoint(
      readSalePoint(briefSalePoint(organization.venues[0], Date.now())),
    );
    await TestBed.inject(CartStore).updateOrderTime();
    const shopCartStateService = TestBed.inject(ShopCartStateService);
    shopCartStateService.add({ product: { id: 'bread', name: 'Хлеб на закваске', price: 180 } });
    TestBed.inject(CartStateService).setPaymentType(PaymentTypeCode.CASH);
    // From here on the loaf has its calculated price, 180, which the tests of sums start from.
    await shopCartStateService.shopOrderConfirmation();
  }

  /** At a table that has ordered before. */
  async function sitDown() {
    await passTimeUntil(fillCart());
    const session = world.session(coffee.id, 'phone');
    const bill = placeOrder(world, coffee, session.buyer!, 'in_institution');
    // The bill starts empty, so whatever a test finds on it was brought by the app.
    bill.lines = [];
    // Has to be the same id that `setOrderId` gets below, or the app would ask for another bill
    // than the one on the table.
    bill.order.id = 'order';
    session.table = { id: 'table', bill };
    void TestBed.inject(ServerStateService).set({ type: 'in_institution' });
    const orderStateService = TestBed.inject(OrderStateService);
    orderStateService.setDeskNumber('7');
    // With an order id, new dishes go to the open bill. Tests that want the first order of a table
    // set it back to empty.
    orderStateService.setOrderId('order');
    return session;
  }

  // One press of the button, without an agreement from earlier. Tests that need the customer to
  // have seen something else hand over their own.
  const place = () => TestBed.inject(OrderPlacingService).placeOrder(true);
  const countCart = () => TestBed.inject(OrderCartStateService).count;

  it.each([
    {
      organization: coffee,
      wish: '2027-03-01T16:15:00+03:00',
      form: {
        delivery_type: 'time',
        date: '2027-03-01T13:15:00.000Z',
        is_nearest_delivery_time: false,
        order_time: { order_time: '2027-3-1 16:15' },
        physical_sale_point_id: coffee.venues[0].id,
      },
    },
    {
      organization: bakery,
      form: {
        delivery_type: 'interval',
        order_time: {},
        interval_period: { id: 3 },
      },
    },
  ])(
    'says what, when, where and for whom in the words of the shop: $form.delivery_type',
    async ({ organization, wish, form }) => {
      await passTimeUntil(fillCart(organization));
      const [{ phone, name }] = world.buyersOf(organization);
      TestBed.inject(OrderCommentStateService).setComment('Аллергия на орехи');
      const orderParamsUserInfoStateService = TestBed.inject(OrderParamsUserInfoStateService);
      orderParamsUserInfoStateService.setSurname('Крылова');
      orderParamsUserInfoStateService.setMiddleName('Львовна');
      orderParamsUserInfoStateService.setPersons(3);
      TestBed.inject(CartStateService).setNewCardPaymentIsActive(true);
      TestBed.inject(CartStateService).setNewCardPaymentIsBind(false);
      void TestBed.inject(CartStore).setBrandId('roasters');
      // 16:15 at +03:00 has to come out as 13:15Z in `date` and as '2027-3-1 16:15', without
      // leading zeros, in `order_time`. The bakery has no wish: it sends the id of an interval and
      // leaves `order_time` empty.
      if (wish) {
        const date = new Date(wish);
        TestBed.inject(CartStore).settleOrderTime({
          date,
          time: date,
          isNearestTime: false,
          intervalPeriod: null,
        });
      }
      await passTimeUntil(place());
      const [{ fields }] = network.orders.values();
      // Names only the fields that matter here; others may be sent as well. The payment type '100'
      // is the cash that `fillCart` has chosen.
      expect(fields).toMatchObject({
        ...form,
        phone,
        name,
        surname: 'Крылова',
        middle_name: 'Львовна',
        brand_id: 'roasters',
        comment: 'Аллергия на орехи',
        persons: 3,
        payment_type: '100',
        allowCardBinding: false,
        items: [{ id: 'bread', count: 1 }],
      });
    },
  );

  it.each([
    [PaymentTypeCode.CASH, 5000],
    [PaymentTypeCode.CARD_COURIER, null],
  ])('has the courier bring change only for cash: %s', async (paymentType, changeFrom) => {
    await passTimeUntil(fillCart());
    const cartStateService = TestBed.inject(CartStateService);
    // Set in both rows, and before the payment type: the amount stays in the cart's state, and
    // must still not be sent with a card.
    cartStateService.setChangeFrom(5000);
    cartStateService.setPaymentType(paymentType);
    await passTimeUntil(place());
    const [{ fields }] = network.orders.values();
    expect(fields['changeFrom']).toBe(changeFrom);
  });

  // Says yes after 20 seconds. The backend is asked after pauses that add up to 0, 1, 2, 5 and 10
  // seconds, so a payment that ends after 15 is still waiting when he is asked, and is settled by
  // the time he answers.
  const thinksOfIt = () => new Promise((answer) => setTimeout(answer, 20_000, true));
  // Without `isPaid` the bank never ends the payment. `left` is what remains in the cart: 0 only
  // where the order has gone through.
  it.each([
    { end: 'paid', isOver: true, isPaid: true, last: 'result', left: 0 },
    {
      end: 'paid, which the backend hears late',
      isOver: true,
      isPaid: true,
      after: 15_000,
      last: 'result',
      left: 0,
    },
    {
      end: 'paid with another card after a refused one',
      isOver: true,
      isRefused: true,
      isPaid: true,
      after: 4000,
      last: 'result',
      left: 0,
    },
    { end: 'paid in the app of his bank', isPaid: true, after: 4000, last: 'result', left: 0 },
    {
      end: 'declined, late',
      isOver: true,
      isPaid: false,
      after: 15_000,
      last: /Попробуйте еще раз/,
      left: 1,
    },
    { end: 'over without the backend', isOver: true, isGone: true, last: /Нет связи/, left: 1 },
    { end: 'closed by who has not paid', answer: () => false, last: undefined, left: 1 },
    { end: 'closed by who thinks he has paid', answer: () => true, last: /пока не подтвердил/, left: 1 },
  ])(
    'believes only the backend when a payment is $end',
    async ({ isOver, isRefused, isPaid, after = 0, isGone, answer = thinksOfIt, last, left }) => {
      pay = (payment) => {
        if (isRefused) payment.status = 'declined';
        if (isPaid !== undefined)
          setTimeout(() => {
            // After a refused card the payment stands at 'declined'. The next card sets it back to
            // waiting before it ends, as a second try at the bank would.
            payment.status = 'waiting';
            endPayment(payment, isPaid, Date.now());
          }, after);
        // A question that breaks on its way leaves the state unknown, not waiting. So he is told
        // that there is no connection, and isn't asked whether he has paid.
        if (isGone) network.broken.add('acquiring-payment-status');
        return isOver;
      };
      confirm = answer;
      await passTimeUntil(fillCart());
      TestBed.inject(CartStateService).setPaymentType(PaymentTypeCode.CARD_ONLINE);
      await passTimeUntil(place());
      expect(seen[0]).toEqual(last instanceof RegExp ? expect.stringMatching(last) : last);
      expect(countCart()).toBe(left);
      // Whatever the end, the order stays open until its result has been shown; the next press has
      // to start from it.
      expect(!!TestBed.inject(OpenOrderService).get()).toBe(last !== 'result');
    },
  );

  it('leads nobody to the bank for more than he has agreed to', async () => {
    await passTimeUntil(fillCart());
    TestBed.inject(CartStateService).setPaymentType(PaymentTypeCode.CARD_ONLINE);
    const apiService = TestBed.inject(ApiService);
    // Taken before the spy replaces the method, or the mock would call itself. `bind` keeps its
    // `this`.
    const shopPlaceOrder = apiService.shopPlaceOrder.bind(apiService);
    // The order really reaches the backend, and only the amount in the answer differs. 200 is more
    // than the 180 in the cart, so `isAmountAgreed` has to ask, and gets a no.
    vi.spyOn(apiService, 'shopPlaceOrder').mockImplementationOnce(
      async (order) =>
        ({
          ...(await shopPlaceOrder(order)),
          payment_amount: 200,
        }) as never,
    );
    confirm = () => false;
    const bank = vi.fn();
    pay = bank;
    await passTimeUntil(place());
    // The order exists by now, but the bank was never opened and the loaf is still in the cart.
    expect([bank.mock.calls.length, countCart()]).toEqual([0, 1]);
  });

  it('leads nobody to the bank again while it may still take the money for the first try', async () => {
    await passTimeUntil(fillCart());
    TestBed.inject(CartStateService).setPaymentType(PaymentTypeCode.CARD_ONLINE);
    const bank = vi.fn(() => undefined);
    pay = bank;
    await passTimeUntil(place());
    // After the first press the page counts as closed, he says that he has paid, and the backend
    // still waits. The second press must go on with that same order: one visit to the bank and one
    // order in all.
    await passTimeUntil(place());
    expect([bank.mock.calls.length, network.orders.size, countCart()]).toEqual([1, 1, 1]);
  });

  it('does not hold up a new order for an unpaid one that the backend has forgotten', async () => {
    await passTimeUntil(fillCart());
    TestBed.inject(CartStateService).setPaymentType(PaymentTypeCode.CARD_ONLINE);
    pay = () => undefined;
    // His no makes the first payment 'abandoned', which leaves the way open for a new order.
    confirm = () => false;
    await passTimeUntil(place());
    // From now on the backend can't tell how the first payment stands.
    world.payments.clear();
    // Ends the new payment as paid, then gives true for the bank's page.
    pay = (payment) => (endPayment(payment, true, Date.now()), true);
    expect(await passTimeUntil(place())).toBe(true);
  });

  it.each([
    { end: 'his own request gets lost while another phone orders', lost: 'broken', told: /не дошёл/ },
    { end: 'its answer takes the way to the bank with it', lost: 'unheard', told: /ошибка при оплате/ },
    {
      end: 'the bank, which nobody hears of, would have asked about his saved card',
      lost: 'unheard',
      cardId: 'once',
      told: /ошибка при оплате/,
    },
  ] as const)('tells nobody of an accepted order when $end', async ({ lost, cardId = null, told }) => {
    world.manner = 'strict';
    await passTimeUntil(fillCart());
    world.buyersOf(coffee)[0].cards = [{ id: 'once', card_number: '', is_recurrent: false }];
    TestBed.inject(CartStateService).setPaymentType(PaymentTypeCode.CARD_ONLINE);
    TestBed.inject(CartStore).setAcquiringCardId(cardId);
    // What is `broken` never reaches the backend, while `unheard` loses only the answer: there the
    // order exists, but the app has no way to the bank's page.
    network[lost].add('shop-place-order');
    // Not awaited yet, so that the other phone's order can fall into the time in which this one is
    // looked for.
    const isPlaced = place();
    // The same buyer gets a new order, but for delivery. The lost one was a take-away, and
    // `isSentOrder` must tell them apart by type.
    if (lost === 'broken')
      setTimeout(() => placeOrder(world, coffee, world.buyersOf(coffee)[0], 'delivery'), 3000);
    expect(await passTimeUntil(isPlaced)).toBe(false);
    expect([seen, countCart()]).toEqual([[expect.stringMatching(told)], 1]);
  });

  it('takes an order that bonuses pay in full for accepted when its answer gets lost: no bank is waited for', async () => {
    await passTimeUntil(fillCart());
    const cartStateService = TestBed.inject(CartStateService);
    cartStateService.setPaymentType(PaymentTypeCode.CARD_ONLINE);
    // Otherwise the cart would be calculated again, and the zero set next would be lost.
    vi.spyOn(TestBed.inject(ShopCartStateService), 'shopOrderConfirmation').mockResolvedValue();
    // Only the amount to pay becomes 0. `checkSum` looks at `purchaseAmount`, which stays above
    // zero and lets the order pass.
    cartStateService.setCalcedCart({ ...cartStateService.calcedCart, paymentAmount: 0 });
    vi.spyOn(TestBed.inject(ApiService), 'shopPlaceOrder').mockImplementationOnce(() => {
      // The backend has the order although the request fails. Its type has to be the one that was
      // sent, or it wouldn't be recognized in the list.
      placeOrder(world, coffee, world.buyersOf(coffee)[0], 'takeaway');
      return Promise.reject(new Error('No answer'));
    });
    expect(await passTimeUntil(place())).toBe(true);
    expect([seen, countCart()]).toEqual([['result'], 0]);
  });

  it('tells of an order that has come late, after its customer had heard that there is none', async () => {
    await passTimeUntil(fillCart());
    vi.spyOn(TestBed.inject(ApiService), 'shopPlaceOrder').mockImplementationOnce(() => {
      // Comes only after the app has given up looking and told him that there is no order.
      setTimeout(() => placeOrder(world, coffee, world.buyersOf(coffee)[0], 'takeaway'), 20_000);
      return Promise.reject(new Error('No answer'));
    });
    expect(await passTimeUntil(place())).toBe(false);
    // Nobody presses anything in this minute: the app has to find the late order by itself.
    await passTimeUntil(wait(60_000));
    // The last thing seen stands first, so this reads backwards: first the bad news, then the
    // result.
    expect([seen, countCart()]).toEqual([['result', expect.stringContaining('не дошёл')], 0]);
  });

  it('names the hour of a take-away as the café’s where the phone shows another one', async () => {
    // Replaces the zone before the app starts. The phone is two hours ahead of Moscow: it shows
    // 14:30 when the café has 12:30.
    vi.stubEnv('TZ', 'Asia/Yekaterinburg');
    await passTimeUntil(fillCart());
    const showResult = vi.spyOn(TestBed.inject(NavigationService), 'openShopOrderResultModal');
    await passTimeUntil(place());
    expect(showResult).toHaveBeenCalledWith(expect.objectContaining({ isElsewhere: true }));
  });

  it('lets customers order where the backend tells nothing of their earlier orders', async () => {
    await passTimeUntil(fillCart());
    // Without a list `knownOrders` can't be filled. That must not keep an order from being sent,
    // as it is needed only when an answer gets lost.
    vi.spyOn(TestBed.inject(ApiService), 'orderList').mockRejectedValue({ success: false });
    expect(await passTimeUntil(place())).toBe(true);
  });

  it.each([
    { name: 'beside', isReplaced: false },
    { name: 'in place of', isReplaced: true },
  ])('leaves in the cart what was chosen $name the dish that the café has', async ({ isReplaced }) => {
    await passTimeUntil(fillCart());
    const product = { id: 'bread', name: 'Хлеб на закваске', price: 180 };
    // A paid order whose result he hasn't seen yet. `read` runs at once, while the cart still
    // holds just the loaf, so the agreed contents are the loaf and not what is chosen afterwards.
    const kept = TestBed.inject(OpenOrderService).keep({
      step: 'paid',
      ...TestBed.inject(AgreementService).read(),
      keepOrderParams: true,
      sentAt: Date.now(),
      deskNumber: '',
      isElsewhere: false,
      result: { order_id: 'order' },
    });
    await passTimeUntil(kept);
    const shopCartStateService = TestBed.inject(ShopCartStateService);
    // In one row the loaf has already left the cart, and there is nothing to take away for the
    // paid order; in the other it still lies beside the half.
    if (isReplaced) shopCartStateService.remove({ product });
    shopCartStateService.add({
      product,
      feature: { feature_id: 'half', is_default: false, price_diff: -90 },
    });
    // This press sends nothing new: it brings the paid order to its end first, and he is told that
    // another one is still in the cart.
    await passTimeUntil(place());
    expect(seen).toEqual(['Новый заказ ещё в корзине', 'result']);
    // Both loaves share the product id, so the ordered one has to be told from the new one by its
    // feature.
    expect(Object.keys(shopCartStateService.getCart()!.products['bread'].features)).toEqual(['half']);
  });

  it('lets the customer order without the promo code that his order was refused for', async () => {
    await passTimeUntil(fillCart());
    const cartStateService = TestBed.inject(CartStateService);
    cartStateService.setPromocode('ЛЕТО');
    await passTimeUntil(place());
    // The price is formatted with a no-break space, and a plain one would not match. The sum is
    // the one without the promo code.
    expect(seen).toEqual([
      'Истёк срок действия промокода. Промокод «ЛЕТО» снят с заказа. К оплате 180\u00a0₽.',
    ]);
    // The code is gone, the loaf is kept, and the button is free again for the next press.
    expect([cartStateService.promocode, countCart(), cartStateService.loadingOrder]).toEqual(['', 1, false]);
    expect(await passTimeUntil(place())).toBe(true);
  });

  it.each([
    { before: { sum: 150 }, news: 'К оплате 180\u00a0₽.' },
    { before: { place: 'home', payment: '300' }, news: 'Изменилось: адрес, оплата.' },
    { before: {}, minutes: 35, news: 'Ближайшее время — 1 марта в ' },
    { before: {}, minutes: 240, organization: bakery, news: 'Ближайшее время — 2 марта c 16:00 до 18:00' },
    { before: {}, cardId: 'another card', news: 'Изменилось: оплата.' },
  ])(
    'asks again before another order than the customer has seen: $news',
    async ({ before, minutes = 0, organization = coffee, cardId = null, news }) => {
      await passTimeUntil(fillCart(organization));
      const orderPlacingService = TestBed.inject(OrderPlacingService);
      // Lays the row's values over the present agreement, as if he had seen something else: 150
      // instead of 180, for example.
      const agreed = { ...orderPlacingService.agree(), ...before };
      // Moves only the clock, without firing timers. After 35 minutes the agreed time is past;
      // after 240 it is about 16:30, and the bakery's next interval is tomorrow's.
      vi.setSystemTime(Date.now() + minutes * 60_000);
      // Chosen after the agreement was made, so a card counts as a change of payment though the
      // payment type is the same. Null changes nothing.
      TestBed.inject(CartStore).setAcquiringCardId(cardId);
      await passTimeUntil(orderPlacingService.placeOrder(true, agreed));
      expect([seen, network.orders.size]).toEqual([[expect.stringContaining(news)], 0]);
      // Having been told, he presses again, and the order goes out as it now stands.
      expect(await passTimeUntil(place())).toBe(true);
      const [{ fields }] = network.orders.values();
      // Without a card the field may be null or missing; both count as none.
      expect(fields['card_id'] ?? null).toBe(cardId);
    },
  );

  it('orders no cow’s milk for who has read of oat', async () => {
    await passTimeUntil(fillCart());
    const shopCartStateService = TestBed.inject(ShopCartStateService);
    const orderPlacingService = TestBed.inject(OrderPlacingService);
    const latte = (milk: string) => ({
      product: { id: 'latte-350', name: 'Латте', price: 290 },
      modifiers: { groups: { milk: { [milk]: 1 } } },
    });
    shopCartStateService.add(latte('milk-oat'));
    await passTimeUntil(shopCartStateService.shopOrderConfirmation());
    const agreed = orderPlacingService.agree();
    // Same product, name and price: only the modifier differs. So the agreed contents have to tell
    // modifiers apart, not just dishes.
    shopCartStateService.handleUpdateMetrics(latte('milk-cow'));
    await passTimeUntil(orderPlacingService.placeOrder(true, agreed));
    expect([seen, network.orders.size]).toEqual([[expect.stringContaining('Изменилось: блюда.')], 0]);
  });

  it('believes in no order that the answer does not name', async () => {
    await passTimeUntil(fillCart());
    // Success without an order id. The backend never gets this request, so the list can't show the
    // order either.
    vi.spyOn(TestBed.inject(ApiService), 'shopPlaceOrder').mockResolvedValueOnce({ success: true });
    await passTimeUntil(place());
    expect([seen, countCart()]).toEqual([[expect.stringContaining('не дошёл до кафе')], 1]);
  });

  it('keeps the dishes when the answer names an order and why it is not made', async () => {
    await passTimeUntil(fillCart());
    // An id alone doesn't make an order: with an error beside it, the result is shown, but the
    // dishes stay and `placeOrder` gives false.
    const answer = { success: true, order_id: 'order', error: 'Кухня закрыта' };
    vi.spyOn(TestBed.inject(ApiService), 'shopPlaceOrder').mockResolvedValueOnce(answer);
    expect(await passTimeUntil(place())).toBe(false);
    expect([seen, countCart()]).toEqual([['result'], 1]);
  });

  it('reports the order as it was sent, although the cart holds more once it is found', async () => {
    await passTimeUntil(fillCart());
    const apiService = TestBed.inject(ApiService);
    const shopPlaceOrder = apiService.shopPlaceOrder.bind(apiService);
    vi.spyOn(apiService, 'shopPlaceOrder').mockImplementationOnce((order) => {
      // Set at the moment of sending: the order arrives, but neither its answer nor the list that
      // would show it gets back.
      network.unheard.add('shop-place-order').add('order-list');
      return shopPlaceOrder(order);
    });
    const events = { goal: vi.fn(), orderStatus: vi.fn(), cartState: vi.fn() };
    vi.spyOn(TestBed.inject(MarketingEventsService), 'getEvents').mockReturnValue(events as never);
    await passTimeUntil(place());
    // As long as nobody knows what became of the order, nothing may be reported.
    expect(events.orderStatus).not.toHaveBeenCalled();

    network.unheard.clear();
    // Now the cart is worth more than what was sent. The report must still say one loaf for 180,
    // so it can't be read from the cart.
    TestBed.inject(ShopCartStateService).add({ product: { id: 'latte', name: 'Латте', price: 290 } });
    await passTimeUntil(place());
    const [[id, { fields }]] = network.orders;
    const sent = { phone: fields['phone'], date: fields['date'], payment_type: '100', promocode: '' };
    const items = [{ item_id: 'bread', item_quantity: 1 }];
    expect(events.goal).toHaveBeenCalledWith('place_order', { ...sent, item_id: id, sum: 180, items });
    // Reported once although the button was pressed twice.
    expect(events.orderStatus).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({
        order_id: id,
        payment: { type: 'CASH', sum: 180, discount: undefined, currency: 'RUB', promocode: '' },
        delivery: { type: 'PICKUP', date: fields['date'] },
      }),
    );
  });

  it('reports each started kilogram as one', async () => {
    await passTimeUntil(fillCart());
    TestBed.inject(ShopCartStateService).add({ product: { id: 'cheese', name: 'Сыр' }, count: 1.5 });
    const buyItems = vi.spyOn(TestBed.inject(MetricaService), 'buyItems');
    const orderReportService = TestBed.inject(OrderReportService);
    // The summary is taken from the request as it would be sent, here without a card.
    const order = orderReportService.summarize(TestBed.inject(OrderRequestService).build(null));
    orderReportService.reportPlaced(order, { order_id: 'order' }, null);
    const [[bought]] = buyItems.mock.calls;
    // 1.5 kilograms are rounded up to 2, so the cheese is listed twice.
    expect(bought.map(({ id }) => id)).toEqual(['bread', 'cheese', 'cheese']);
  });

  it('sends nothing that costs nothing', async () => {
    await passTimeUntil(fillCart());
    // Zero stops the order, whereas an amount that is missing would count as Infinity and pass
    // `checkSum`.
    TestBed.inject(CartStateService).setCalcedCart({ purchaseAmount: 0 });
    await passTimeUntil(place());
    expect([seen, network.orders.size]).toEqual([['Сумма заказа равна нулю'], 0]);
  });

  it.each([
    { end: 'is answered', unheard: [], presses: 1 },
    { end: 'loses its answer', unheard: ['shop-edit-order'], presses: 1 },
    {
      end: 'loses it with the whole network, until he tries again',
      unheard: ['shop-edit-order', 'get-order'],
      presses: 2,
    },
  ])('brings more dishes to the open order of a table once, when the request $end', async (fate) => {
    const session = await sitDown();
    const apiService = TestBed.inject(ApiService);
    const shopEditOrder = apiService.shopEditOrder.bind(apiService);
    // Lasts for both presses, so each attempt to add dishes goes through here.
    vi.spyOn(apiService, 'shopEditOrder').mockImplementation((order) => {
      // From then on: the bill has been asked for before.
      fate.unheard.forEach((operation) => network.unheard.add(operation));
      return shopEditOrder(order);
    });
    for (let press = 0; press < fate.presses; press++) {
      await passTimeUntil(place());
      // The network answers again before the next press, which can then find the dishes on the
      // bill instead of sending them anew.
      network.unheard.clear();
    }
    // Quantity 1 is the point: a second request for the same loaf would show here.
    expect(session.table?.bill?.lines).toMatchObject([{ name: 'Хлеб на закваске', quantity: 1 }]);
    expect(apiService.shopEditOrder).toHaveBeenCalledWith(
      expect.objectContaining({ order_id: 'order', order_type: OrderType.TYPE_IN_INSTITUTION }),
    );
    expect([seen[0], countCart()]).toEqual(['acceptedOrder', 0]);
  });

  it('orders at a table for the present moment, and gives who pays online there a receipt', async () => {
    await sitDown();
    TestBed.inject(OrderStateService).setOrderId('');
    TestBed.inject(CartStore).setOrderType(new OrderType(OrderType.TYPE_IN_INSTITUTION));
    pay = () => true;
    const apiService = TestBed.inject(ApiService);
    const shopPlaceOrder = apiService.shopPlaceOrder.bind(apiService);
    const payment = { continue_payment: true, payment_url: 'https://bank.example' };
    // The demo's answer with a payment laid over it, so that the first order at the table leads to
    // the bank.
    vi.spyOn(apiService, 'shopPlaceOrder').mockImplementation(async (order) => ({
      ...(await shopPlaceOrder(order)),
      ...payment,
    }));
    // Status 2 is neither `NOT_PAID` (1) nor `DECLINED` (4), and so counts as paid.
    vi.spyOn(apiService, 'acquiringStatus').mockResolvedValue({ success: true, status: 2 } as never);
    expect(await passTimeUntil(place())).toBe(true);
    const [{ fields }] = network.orders.values();
    // 12:30 in Moscow, the present moment, is 09:30 in UTC. The seconds are left open, since
    // virtual time has gone on a little.
    expect(fields).toMatchObject({
      date: expect.stringContaining('2027-03-01T09:30') as string,
      order_time: { order_time: '2027-3-1 12:30' },
      is_nearest_delivery_time: true,
    });
    expect([seen, countCart()]).toEqual([['result', 'submitCart'], 0]);
  });

  it('asks once whose dishes are on the bill of a table', async () => {
    await sitDown();
    // Gives undefined, which is neither yes nor no, and counts how often he is asked.
    const question = vi.fn();
    confirm = question;
    network.unheard.add('shop-edit-order');
    const placing = place();
    await passTimeUntil(placing);
    // Stands for the next start of the app. The question was put during `placeOrder` and must not
    // come again.
    await passTimeUntil(TestBed.inject(OrderPlacingService).resume());
    expect([question.mock.calls.length, seen[0], countCart()]).toEqual([
      1,
      expect.stringContaining('Спросите официанта'),
      1,
    ]);
  });

  it('adds nothing to the bill of a table that has become dearer while its guest confirmed', async () => {
    const session = await sitDown();
    const cartStateService = TestBed.inject(CartStateService);
    // The price rises from 180 to 200 in the middle of the confirmation, after the agreement was
    // made at the press.
    vi.spyOn(TestBed.inject(ShopCartStateService), 'shopOrderConfirmation').mockImplementation(async () =>
      cartStateService.setCalcedCart({ ...cartStateService.calcedCart, paymentAmount: 200 }),
    );
    expect(await passTimeUntil(place())).toBe(false);
    // The bill was emptied by `sitDown`; still empty, it proves that no dish was sent.
    expect([session.table?.bill?.lines, seen[0]]).toEqual([[], expect.stringContaining('К оплате 200')]);
  });

  it('finds his first dishes at a table on the bill that others have begun', async () => {
    const session = await sitDown();
    session.table!.bill!.paid = 900;
    const [buyer] = world.buyersOf(coffee);
    // His own list shows no order, so the dishes can be found only through the bill of the table.
    buyer.purchases = [];
    TestBed.inject(OrderStateService).setOrderId('');
    TestBed.inject(CartStore).setOrderType(new OrderType(OrderType.TYPE_IN_INSTITUTION));
    network.unheard.add('shop-place-order');
    expect(await passTimeUntil(place())).toBe(true);
    // The app has taken over the bill's id, so his next dishes go to that same bill.
    expect([TestBed.inject(OrderStateService).getOrderId(), countCart()]).toEqual(['order', 0]);
  });

  it('keeps an order that is answered late off the bill of the next table', async () => {
    await sitDown();
    // Read before he changes tables: this is the desk, 7, that the late order was sent for.
    const { deskNumber } = TestBed.inject(OrderStateService).getOrderState();
    TestBed.inject(OrderStateService).clearRegisteredDesk();
    TestBed.inject(OrderStateService).setDeskNumber('8');
    // The order belongs to desk 7 while he now sits at 8, so its id must not become that of the
    // present table.
    TestBed.inject(TableOrderService).open('late order', deskNumber);
    expect(TestBed.inject(OrderStateService).getOrderId()).toBe('');
  });

  it.each([
    { end: 'the staff has closed his table', isLeft: false, told: ['main page', 'unavailableDesk'] },
    { end: 'he has left his table', isLeft: true, told: [] },
  ])('orders nowhere else when $end before he has confirmed', async ({ isLeft, told }) => {
    const session = await sitDown();
    const orderStateService = TestBed.inject(OrderStateService);
    orderStateService.setOrderId('');
    // Changes the table while he is still confirming, and then says yes. Only a look at the table
    // after the confirmation can keep the order back.
    vi.spyOn(TestBed.inject(TableOrderService), 'confirm').mockImplementation(async () => {
      if (isLeft) orderStateService.clearRegisteredDesk();
      else session.table = null;
      return true;
    });
    expect(await passTimeUntil(place())).toBe(false);
    // Nothing is sent and the dish is kept. Only who lost his table to the staff is told; who left
    // by himself knows.
    expect([network.orders.size, countCart(), seen]).toEqual([0, 1, told]);
  });

  it.each([
    {
      end: 'asks the waiter about dishes without an answer when the staff has closed their table',
      hasLeft: false,
      told: [expect.stringContaining('Спросите официанта')],
    },
    { end: 'misses nothing on the bill of a table that the guest has left himself', hasLeft: true, told: [] },
  ])('$end', async ({ hasLeft, told }) => {
    const session = await sitDown();
    // Dishes from an earlier run, sent to the bill 'order' without an answer. The empty
    // `billBefore` says that none of them were on it before.
    const kept = TestBed.inject(OpenOrderService).keep({
      step: 'added',
      ...TestBed.inject(AgreementService).read(),
      keepOrderParams: true,
      sentAt: Date.now(),
      deskNumber: '',
      isElsewhere: false,
      tableOrderId: 'order',
      dishes: TestBed.inject(OrderRequestService).getDishes(),
      billBefore: {},
    });
    await passTimeUntil(kept);
    // With the table gone there is no bill left on which the dishes could be looked for.
    session.table = null;
    if (hasLeft) TestBed.inject(OrderStateService).clearRegisteredDesk();
    // The next start has nothing to tell any more.
    for (let start = 0; start < 2; start++) {
      await passTimeUntil(TestBed.inject(OrderPlacingService).resume());
    }
    // Two starts, yet one message at most: the first has to forget the kept dishes once it has
    // told of them.
    expect(seen).toEqual(told);
  });
});
