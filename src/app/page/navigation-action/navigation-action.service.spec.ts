/*
 * Sends requests through `NavigationActionService` and compares the calls that come out of it, in
 * their order. Navigation, browsers, the window, the cart store and the alert write into one list,
 * `steps`, while settings, order type and cart state are held by their own services. The variables
 * above `beforeEach` steer the answers. Most providers are factories, so a test can change these
 * variables until the service is first injected, which happens in `run`.
 */
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../../core/auth/auth.service';
import { OrderType, OrderTypeCode } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { BrowserPlugin, ExternalBrowserPlugin } from '../../core/platform/browser.plugin';
import { PlatformName } from '../../core/platform/platform-name';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import type { AppSettings } from '../../state/app-settings/app-settings';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { DeliveryOverrideService } from '../../state/delivery-override/delivery-override.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { NewOrderAnswer, OrderService } from '../../state/order/order.service';
import { NavigationActionRequest } from './navigation-action-request';
import { NavigationActionService } from './navigation-action.service';

describe('NavigationActionService', () => {
  const delivery = new OrderType(OrderTypeCode.DELIVERY, 'Доставка');
  const takeAway = new OrderType(OrderTypeCode.TAKE_AWAY, 'Самовывоз');

  /** What happened, in order, each with its arguments. */
  let steps: unknown[][];
  let auth: { isLogged: boolean; suggestLoginIfUnlogged: () => Promise<boolean> };
  let orderService: {
    isCartEmpty: () => boolean;
    checkEmptyCart: () => boolean;
    suggestNewOrder: () => Promise<NewOrderAnswer>;
  };
  let platform: PlatformName;
  let isNeedOverride: boolean;
  // Null means that the showcase leaves the order type as it is.
  let typeFromShowCase: OrderType | null;
  let isCatalogueWanted: boolean;
  let isAddressEmpty: boolean;

  /** Answers every call and notes it. */
  const recorder = (own: object = {}) =>
    new Proxy(own, {
      get: (target, name) => {
        // Own members win over recording. They are read from the object at each call, so a test
        // may replace a method of `orderService` later.
        if (name in target) return Reflect.get(target, name) as unknown;
        // With a `then` the proxy would pass for a promise whenever it is awaited, and Angular
        // would call `ngOnDestroy` on teardown and so add a step.
        if (typeof name !== 'string' || ['then', 'ngOnDestroy'].includes(name)) return undefined;
        // The step is noted during the call itself, before the promise settles, so the list keeps
        // the order of the calls. The promise gives undefined.
        return async (...values: unknown[]) => void steps.push([name, ...values]);
      },
    });

  beforeEach(() => {
    steps = [];
    platform = 'web';
    isNeedOverride = false;
    typeFromShowCase = null;
    isCatalogueWanted = false;
    isAddressEmpty = false;
    // Reads `isLogged` when called, so a test need only change the field to turn the customer into
    // a guest.
    auth = { isLogged: true, suggestLoginIfUnlogged: async () => auth.isLogged };
    orderService = {
      isCartEmpty: () => false,
      checkEmptyCart: () => false,
      suggestNewOrder: async () => 'continue',
    };
    const deliveryOverride = {
      // A getter, because the cart test changes the variable after the service has been created.
      get isNeedOverride() {
        return isNeedOverride;
      },
      findDeliveryType: async () => {
        // Changes the type for real, as `openShop` compares the type before this call with the
        // type after it.
        if (typeFromShowCase) TestBed.inject(OrderTypeStateService).setType(typeFromShowCase);
        return true;
      },
    };
    const alert = {
      confirm: async (question: object) => {
        steps.push(['confirm', question]);
        return isCatalogueWanted;
      },
    };
    const page = {
      // Catches an assignment to `location.href`, which is where a `tel:` address ends up on the
      // web.
      set href(address: string) {
        steps.push(['for the phone', address]);
      },
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: NavigationService, useFactory: () => recorder() },
        { provide: BrowserPlugin, useFactory: () => recorder({ open: open('in the app') }) },
        { provide: ExternalBrowserPlugin, useFactory: () => recorder({ open: open('in the browser') }) },
        { provide: GlobalWindowToken, useFactory: () => ({ open: open('in a new window'), location: page }) },
        { provide: AuthService, useFactory: () => auth },
        { provide: AlertService, useValue: alert },
        { provide: OrderService, useFactory: () => recorder(orderService) },
        { provide: CartStore, useFactory: () => recorder({ isAddressEmpty }) },
        { provide: DeliveryOverrideService, useValue: deliveryOverride },
        {
          provide: PlatformService,
          // The two flags are fixed when the service is first injected, whereas `isNativePlatform`
          // looks at the variable on each call.
          useFactory: () => ({
            isAndroid: platform === 'android',
            isIos: platform === 'ios',
            isNativePlatform: () => platform !== 'web',
          }),
        },
      ],
    });
  });

  // Names the place first and takes the call's arguments later. `beforeEach` may use it although
  // it stands above, since its callback runs only after the whole `describe` body.
  const open =
    (place: string) =>
    (...values: unknown[]) =>
      void steps.push([place, ...values]);

  const configure = (settings: Partial<AppSettings>) =>
    TestBed.inject(AppSettingsStateService).setData(settings);

  // Returns the list itself and not a copy: a second run in the same test adds to it, unless the
  // test sets `steps` anew.
  async function run(request: NavigationActionRequest | string): Promise<unknown[][]> {
    TestBed.inject(NavigationActionService).doAction(
      typeof request === 'string' ? { action: request } : request,
    );
    // `doAction` gives no promise to wait for. A timer fires only after the pending promise
    // callbacks, and by then the recorded calls have been made.
    await new Promise((resolve) => setTimeout(resolve));
    return steps;
  }

  // Each row has a request, the settings and the one step expected. `main_page_type: 2` turns
  // `home` into the catalogue, and `menu_type: 2` turns `shop_group` into `shop`, which keeps the
  // parameter '5'. The number 7 arrives as the text '7'.
  it.each<[NavigationActionRequest, Partial<AppSettings>, unknown[]]>([
    [{ action: 'home' }, { main_page_type: 1 }, ['main']],
    [{ action: 'home' }, { main_page_type: 2 }, ['shopCategoryList']],
    [{ action: 'sale_point_map' }, {}, ['salePointList', { isShowList: false }]],
    [{ action: 'content_item', action_param: 7 }, {}, ['contentShow', '7']],
    [{ action: 'shop_group', action_param: '5' }, { menu_type: 1 }, ['shopProductList', '5']],
    [{ action: 'shop_group', action_param: '5' }, { menu_type: 2 }, ['shopCategoryList', '5']],
    [
      { action: 'shop_product', action_param: '9', showCaseId: '3' },
      {},
      ['openShopProductViewModal', { productId: '9', showCaseId: '3', cartAddSource: 1 }],
    ],
    [
      { action: 'shop_product', action_param: { productId: '9', cartAddSource: 6 } },
      {},
      ['openShopProductViewModal', { productId: '9', cartAddSource: 6 }],
    ],
  ])('%o with settings %o opens what was asked for', async (request, settings, step) => {
    configure(settings);
    expect(await run(request)).toEqual([step]);
  });

  it('opens the payment code with the common code of the organisation', async () => {
    configure({ common_code_type: 3 });
    // The setting is the number 3, and the sheet gets the text '3'.
    const [[name, props]] = await run('ident_code');
    expect(name).toBe('openOrderCodeModal');
    expect(props).toMatchObject({ codeTypeCommon: '3', cardPaymentEnabled: false });
  });

  it('lets guests in only after a finished login', async () => {
    auth.isLogged = false;
    expect(await run('purchase_history')).toEqual([]);
    // `social_list` is open to guests. The refused `purchase_history` has left no step, so this is
    // the only one.
    expect(await run('social_list')).toEqual([['socialList']]);
    // The assignment both logs the customer in and gives `true` as the answer.
    auth.suggestLoginIfUnlogged = async () => (auth.isLogged = true);
    expect(await run('purchase_history')).toContainEqual(['purchaseList']);
  });

  it('reloads the main page that is seen', async () => {
    TestBed.inject(MainPageUpdateStateService).updateMainPageEvent$.subscribe(() => steps.push(['reload']));
    // The order matters: the event is sent only once the navigation to the main page is over.
    expect(await run('home_and_reload')).toEqual([['main'], ['reload']]);
  });

  it('only logs what it does not know', async () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    expect(await run({ action: 'tavik_widget', action_param: 'hash' })).toEqual([]);
    // Every plain object inherits a `constructor`, so a simple lookup in the map would find a
    // function here.
    expect(await run('constructor')).toEqual([]);
    expect(log).toHaveBeenCalledWith('NavigationActionService: action not found:', 'tavik_widget', 'hash');
  });

  describe('pages of others', () => {
    // Half encoded on purpose: the Cyrillic path must be encoded, while `%2F` must not become
    // `%252F`.
    const page = 'https://example.test/меню?back=%2Fstart';
    // The capitals show that the ending is compared without regard to case.
    const pdf = 'https://example.test/menu.PDF';

    // The columns are action, platform, address and step. The PDF goes to the sheet on Android and
    // to the in-app browser on iOS. Only the sheet gets the title.
    it.each<[string, PlatformName, string, unknown[]]>([
      ['url_internal', 'web', page, ['openUrlInternalModal', { url: page, title: 'Меню' }]],
      [
        'url_internal',
        'ios',
        page,
        ['in the app', { url: 'https://example.test/%D0%BC%D0%B5%D0%BD%D1%8E?back=%2Fstart' }],
      ],
      ['url_internal', 'ios', pdf, ['in the app', { url: pdf }]],
      ['url_internal', 'android', pdf, ['openUrlInternalModal', { url: pdf, title: 'Меню' }]],
      ['url_external', 'ios', page, ['in the browser', { url: page }]],
      ['url_external', 'android', page, ['in a new window', page, '_system', 'noopener']],
      ['url_external', 'web', 'tel:+79001234567', ['for the phone', 'tel:+79001234567']],
    ])('%s on %s opens %s', async (action, name, address, step) => {
      // Has to come before `run`, which creates the services that read it.
      platform = name;
      expect(await run({ action, action_param: address, title: 'Меню' })).toEqual([step]);
    });

    it.each(['javascript:alert(1)', ' JavaScript:alert(1)', 'java\nscript:alert(1)', 'data:text/html,x', ''])(
      'never opens %j',
      async (address) => {
        vi.spyOn(console, 'error').mockReturnValue();
        // The steps of this run stay in the list, so the empty list expected below speaks for both
        // actions.
        await run({ action: 'url_internal', action_param: address });
        expect(await run({ action: 'url_external', action_param: address })).toEqual([]);
      },
    );
  });

  describe('into the shop', () => {
    const enter = () => run({ action: 'shop', action_param: '4' });

    // Gives the order a type to begin with, so that `takeAway` from a showcase is a change and
    // `delivery` is none.
    beforeEach(() => TestBed.inject(OrderTypeStateService).setType(delivery));

    it('remembers the showcase for the brand', async () => {
      expect(await enter()).toEqual([['shopCategoryList', '4']]);
      expect(TestBed.inject(CartStateService)).toMatchObject({
        showCaseIdFromBtn: '4',
        actionFromBtn: 'shop',
      });
    });

    it.each<[NewOrderAnswer, string[]]>([
      ['new', ['clear', 'shopCategoryList']],
      ['continue', ['shopCategoryList']],
      ['', []],
    ])('asks when the showcase changes the type of a begun order: %j', async (answer, names) => {
      // The type changes from delivery to take-away while the cart has products, which is the one
      // case with a question. 'new' clears the cart before the catalogue opens, 'continue' leaves
      // it, and an empty answer opens nothing.
      typeFromShowCase = takeAway;
      orderService.suggestNewOrder = async () => answer;
      expect((await enter()).map(([name]) => name)).toEqual(names);
    });

    it.each([
      [true, [['clear'], ['shopCategoryList', '4']]],
      [false, [['shopCategoryList', '4']]],
    ])('starts anew without an address only when the cart is empty: %s', async (isCartEmpty, expected) => {
      // Copied into the store when that is created, so it has to be set before `enter`.
      isAddressEmpty = true;
      orderService.isCartEmpty = () => isCartEmpty;
      expect(await enter()).toEqual(expected);
    });

    it('does not ask when there is nothing to lose', async () => {
      typeFromShowCase = takeAway;
      // The type changes here too, but an empty cart makes the question needless.
      orderService.checkEmptyCart = () => true;
      orderService.suggestNewOrder = vi.fn();
      expect(await enter()).toEqual([['shopCategoryList', '4']]);
      expect(orderService.suggestNewOrder).not.toHaveBeenCalled();
    });
  });

  it('leads from an empty cart to the catalogue', async () => {
    expect(await run('cart')).toEqual([['shopCart']]);
    orderService.isCartEmpty = () => true;
    isCatalogueWanted = true;
    // The recorders look the variable up at each call, so a new array is enough to forget the
    // earlier steps.
    steps = [];
    expect(await run('cart')).toMatchObject([
      ['confirm', { header: 'Корзина пуста', yesText: 'В каталог' }],
      ['shop'],
    ]);
    // Now the question has a single button, 'Ok', and the answer `false` leads nowhere.
    isNeedOverride = true;
    isCatalogueWanted = false;
    steps = [];
    expect(await run('cart')).toMatchObject([['confirm', { noText: 'Ok', yesText: '' }]]);
  });

  // Without a table the customer registers one first. With a table the cart opens only when it has
  // products and more may be ordered; if either is lacking, the catalogue opens.
  it.each([
    ['', 1, true, 'openRegistrationDeskModal'],
    ['table', 0, true, 'shopCategoryList'],
    ['table', 1, false, 'shopCategoryList'],
    ['table', 1, true, 'shopCart'],
  ])('at table %j with %i products, adding allowed: %s, opens %s', async (table, count, isAllowed, name) => {
    TestBed.inject(OrderStateService).setQrUrlDesk(table);
    TestBed.inject(OrderStateService).setIsAddOrderAllow(isAllowed);
    TestBed.inject(OrderCartStateService).setCart({ count, sum: 0, products: {} });
    expect(await run('register_desk')).toEqual([[name]]);
  });
});
