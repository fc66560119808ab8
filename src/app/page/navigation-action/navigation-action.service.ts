/*
 * Looks up the code of a requested action in a map of handlers and runs the one it finds. Settings
 * may first swap the code for another, and many handlers are wrapped so that they run only for a
 * logged-in customer. Simple handlers open a page or sheet at once; the shop, the cart and the
 * table first look at the state of the order. Parameters come untyped from outside, so they are
 * turned into text or checked as addresses before use.
 */
import { Injectable, Injector, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { AuthService } from '../../core/auth/auth.service';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { CodeLoaderService } from '../../core/navigation/code-loader.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { isSafeAddress } from '../../../markup/safe-address';
import { SiteWindowService } from '../../core/navigation/site-window.service';
import { AlertService } from '../../core/overlay/alert.service';
import { BrowserPlugin, ExternalBrowserPlugin } from '../../core/platform/browser.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { DeliveryOverrideService } from '../../state/delivery-override/delivery-override.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { OrderService } from '../../state/order/order.service';
import { MenuAction } from './menu-action';
import { NavigationActionRequest } from './navigation-action-request';

/**
 * `param` is unknown because it comes with the request: each handler that uses it has to narrow
 * it. The result is dropped by `doAction`.
 */
type ActionHandler = (param: unknown, title: string, showCaseId: string | null) => unknown;

/** Turns what menus, blocks, messages and links ask for into a page, a sheet, a link or a small flow. */
@Injectable({ providedIn: 'root' })
export class NavigationActionService {
  private readonly alertService = inject(AlertService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly authService = inject(AuthService);
  private readonly browser = inject(BrowserPlugin);
  private readonly cartStateService = inject(CartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly codeLoaderService = inject(CodeLoaderService);
  private readonly deliveryOverrideService = inject(DeliveryOverrideService);
  private readonly externalBrowser = inject(ExternalBrowserPlugin);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly injector = inject(Injector);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly menu = inject(MenuController);
  private readonly navigationService = inject(NavigationService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly orderService = inject(OrderService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly platformService = inject(PlatformService);
  private readonly siteWindowService = inject(SiteWindowService);
  private readonly variablesStateService = inject(VariablesStateService);

  /**
   * The `Record` type makes the compiler ask for a handler for every `MenuAction`. Handlers in
   * `withLogin` receive only the parameter, not the title or the showcase. The wrapping happens
   * while the service is created, but the login is asked for only when an action runs.
   */
  private readonly map: Readonly<Record<MenuAction, ActionHandler>> = {
    menu: () => this.menu.open('left'),
    home: () => this.navigationService.main(),
    home_and_reload: () => this.openMainPageAnew(),
    catalog: () => this.navigationService.shopCategoryList(),
    feedback: this.withLogin(() => this.navigationService.feedbackList()),
    give_feedback: this.withLogin(() => this.navigationService.openFeedbackAddModal()),
    purchase_history: this.withLogin(() => this.navigationService.purchaseList()),
    sale_point_list: () => this.navigationService.salePointList({ isShowList: true }),
    sale_point_map: () => this.navigationService.salePointList({ isShowList: false }),
    invite_friend_code: this.withLogin(() => this.navigationService.inviteFriend()),
    present_bonus: this.withLogin(() => this.navigationService.presentBonus()),
    promocode: this.withLogin(() => this.navigationService.promocode()),
    shop: this.withLogin((showCaseId) => this.openShop(textOf(showCaseId))),
    profile_change: this.withLogin(() => this.navigationService.profileEditAndScrollBottom(undefined, true)),
    profile: this.withLogin(() => this.navigationService.profileView()),
    signup: this.withLogin(() => this.navigationService.openSignupModal()),
    messages: this.withLogin(() => this.navigationService.openMessagesListModal()),
    kiosk_recipes: this.withLogin(() => this.navigationService.recipesList()),
    social_list: () => this.navigationService.socialList(),
    social_earn_bonus: this.withLogin(() => this.navigationService.socialEarnBonusList()),
    url_internal: (address, title) => this.openInside(address, title),
    url_external: (address) => this.openOutside(address),
    content_category: (categoryId) => this.navigationService.contentList(textOf(categoryId)),
    content_item: (itemId) => this.navigationService.contentShow(textOf(itemId)),
    shop_group: (categoryId) => this.navigationService.shopProductList(textOf(categoryId)),
    // An object goes on as it is, and the request's showcase is not added to it. A bare id is made
    // into one: '9' with showcase '3' gives `{ productId: '9', showCaseId: '3' }` and the default
    // source.
    shop_product: (product, _title, showCaseId) =>
      this.navigationService.openShopProductViewModal(
        typeof product === 'object' && product
          ? product
          : { productId: textOf(product), showCaseId, cartAddSource: CartAddSource.MAIN_DEFAULT },
      ),
    cross: this.withLogin(() => this.navigationService.openCrossModal()),
    register_desk: this.withLogin(() => this.openTable()),
    register_desk_from_deeplink: this.withLogin((table) => this.registerDesk(textOf(table))),
    call_waiter: this.withLogin(() => this.callWaiter()),
    ident_code: this.withLogin(() =>
      this.navigationService.openOrderCodeModal({
        cardPaymentEnabled: false,
        cardPaymentSelected: false,
        codeTypeCommon: String(this.appSettingsStateService.common_code_type),
        codeTypePayment: 1,
        commonCodeEnabled: true,
      }),
    ),
    cart: this.withLogin(() => this.openCart()),
  };

  /** Doesn't wait for what it starts. */
  doAction({ action, action_param, title = '', showCaseId = null }: NavigationActionRequest): void {
    // Swapped before the lookup, so the login rule of the new action applies.
    const code = this.replaceAction(action);
    // The code can be any text. `hasOwn` leaves out what objects inherit, such as `constructor`,
    // and so makes the cast below hold.
    if (Object.hasOwn(this.map, code)) {
      void this.map[code as MenuAction](action_param, title, showCaseId);
    } else {
      console.error('NavigationActionService: action not found:', code, action_param);
    }
  }

  /** Only a finished login lets a guest through: a second tap meets the sheet that is open already. */
  withLogin(handler: (param: unknown) => unknown): (param: unknown) => Promise<void> {
    return async (param) => {
      // `isLogged` is read after the wait and only when the answer is no, so a login that was
      // finished meanwhile still counts.
      if ((await this.authService.suggestLoginIfUnlogged()) || this.authService.isLogged)
        await handler(param);
    };
  }

  /** Such a page has no viewer of its own in the phone's in-app browser. */
  isPdfLinkAndroid(address: string): boolean {
    // Compares what follows the last dot, in small letters: `menu.PDF` gives 'pdf'.
    return this.platformService.isAndroid && address.split('.').at(-1)?.toLowerCase() === 'pdf';
  }

  /**
   * Only the code changes, the parameter stays. With the slider setting `shop_group` with '5'
   * becomes `shop` with '5', which is then read as a showcase and asks for a login, as
   * `shop_group` alone does not.
   */
  private replaceAction(action: string): string {
    if (action === MenuAction.HOME && this.appSettingsStateService.mainPageTypeCatalog)
      return MenuAction.CATALOG;
    if (action === MenuAction.SHOP_GROUP && this.appSettingsStateService.categoriesTypeSlider)
      return MenuAction.SHOP;
    return action;
  }

  private async openMainPageAnew(): Promise<void> {
    // Awaited, so that the event comes after the navigation and not during it.
    await this.navigationService.main();
    // The main page holds its own data, and loads them anew when it hears this.
    this.mainPageUpdateStateService.updateMainPageEvent$.next();
  }

  /**
   * The order of steps counts: the old type is noted, the showcase may change it, and only then
   * can the two be compared. The catalogue opens last, when no step has stopped the way.
   */
  private async openShop(showCaseId: string): Promise<void> {
    // With products in the cart the address is asked for again; after a restart it may be missing.
    if (this.cartStore.isAddressEmpty && this.orderService.isCartEmpty()) void this.cartStore.clear();
    // Has to be read before `findDeliveryType`, which may set another type.
    const typeBefore = this.orderTypeCode;
    const isAllowed = await this.deliveryOverrideService.findDeliveryType(
      showCaseId,
      MenuAction.SHOP,
      typeBefore,
      this.orderService,
      this.cartStore,
    );
    // Leaves before anything is remembered about a showcase that cannot be entered.
    if (!isAllowed) return;
    // Without a showcase, when the parameter was no text or number, the brand stays as it is.
    if (this.deliveryOverrideService.isNeedOverride && showCaseId) {
      this.orderService.setBrandIdByShowCaseId(showCaseId);
    }
    this.cartStateService.setShowCaseIdFromBtn(showCaseId);
    this.cartStateService.setActionFromBtn(MenuAction.SHOP);

    // A question makes sense only when there are products to lose and the app has more than one
    // showcase.
    const isCartKept = !this.orderService.checkEmptyCart() && !this.appSettingsStateService.isMonoShowCase;
    if (isCartKept && this.orderTypeCode !== typeBefore) {
      // An empty answer ends the way here, with the cart untouched. 'new' clears the cart, and any
      // other answer keeps it; both go on to the catalogue.
      const answer = await this.orderService.suggestNewOrder();
      if (!answer) return;
      if (answer === 'new') void this.cartStore.clear();
    }
    await this.navigationService.shopCategoryList(showCaseId);
  }

  private get orderTypeCode(): number {
    // 0 when no type has been chosen, so the comparison in `openShop` needs no case for null.
    return this.orderTypeStateService.type?.code ?? 0;
  }

  /**
   * No table: register one. A table, products and leave to add to the order: the cart. Otherwise
   * the catalogue, to choose something first.
   */
  private async openTable(): Promise<void> {
    const { deskQrUrl, isAddOrderAllow } = this.orderStateService.getOrderState();
    if (!deskQrUrl) await this.navigationService.openRegistrationDeskModal();
    else if (this.orderCartStateService.count > 0 && isAddOrderAllow) await this.navigationService.shopCart();
    else await this.navigationService.shopCategoryList();
  }

  /**
   * The code for tables is loaded only when it is needed. When the loader gives nothing, the
   * action ends quietly.
   */
  private async registerDesk(table: string): Promise<void> {
    const mobileOrder = await this.codeLoaderService.load(
      () => import('../../order-options/table/mobile-order.service'),
    );
    // Taken from the injector because `inject()` does not work after an `await`, outside an
    // injection context.
    if (mobileOrder) await this.injector.get(mobileOrder.MobileOrderService).registerDesk(table, true);
  }

  /**
   * Loaded on demand in the same way as in `registerDesk`, and likewise does nothing without the
   * code.
   */
  private async callWaiter(): Promise<void> {
    const waiterCall = await this.codeLoaderService.load(
      () => import('../../order-options/table/waiter-call.service'),
    );
    if (waiterCall) await this.injector.get(waiterCall.WaiterCallService).callWaiter();
  }

  private async openCart(): Promise<void> {
    if (!this.orderService.isCartEmpty()) return this.navigationService.shopCart();
    // With the override the customer gets a mere notice: 'Ok' stands in the place of "no", and the
    // text for "yes" is empty.
    const isOkOnly = this.deliveryOverrideService.isNeedOverride;
    const isCatalogueWanted = await this.alertService.confirm({
      header: this.variablesStateService.getVariable('shop.cart.emptyCartError.header'),
      message: '',
      noText: isOkOnly ? 'Ok' : this.variablesStateService.getVariable('global.cancelLabel'),
      yesText: isOkOnly ? '' : this.variablesStateService.getVariable('shop.cart.emptyCartError.acceptLabel'),
    });
    if (isCatalogueWanted) await this.navigationService.shop();
  }

  /**
   * The sheet serves the web and PDF links on Android; other pages on a phone open in the in-app
   * browser. Only the latter gets the address encoded.
   */
  private async openInside(address: unknown, title: string): Promise<void> {
    if (!isAllowed(address)) return;
    if (!this.platformService.isNativePlatform() || this.isPdfLinkAndroid(address)) {
      await this.navigationService.openUrlInternalModal({ url: address, title });
      return;
    }
    // Catches two failures: `encodeOnce` throws on a stray "%", and the plugin may reject. Either
    // way the address is logged and no page opens.
    try {
      await this.browser.open({ url: encodeOnce(address) });
    } catch (error) {
      console.error('NavigationActionService: page not opened:', address, error);
    }
  }

  /**
   * Has no `await` before the window opens, and must not get one: browsers allow a new window only
   * straight from the tap.
   */
  private openOutside(address: unknown): void {
    if (!isAllowed(address)) return;
    if (this.platformService.isIos) void this.externalBrowser.open({ url: address });
    else if (this.platformService.isAndroid) this.globalWindow.open(address, '_system', 'noopener');
    else this.siteWindowService.open(address);
  }
}

/**
 * Both ways to open an address pass through here first. As a type guard it also turns the unknown
 * parameter into a string for the code that follows, and a refusal is logged.
 */
function isAllowed(address: unknown): address is string {
  const isSafe = isSafeAddress(address);
  if (!isSafe) console.error('NavigationActionService: address refused:', address);
  return isSafe;
}

/** Addresses come encoded or not. Throws when the address holds a "%" that encodes nothing. */
function encodeOnce(address: string): string {
  // Called only for its exception, the result is dropped. An address ending in `100%` throws here;
  // without this line the stray "%" would pass through the next one unchanged.
  decodeURI(address);
  // `encodeURI` also encodes each "%", which the replacement takes back: `%2F` becomes `%252F` and
  // then `%2F` again, while "м" becomes `%D0%BC` and stays so.
  return encodeURI(address).replaceAll('%25', '%');
}

/**
 * The number 7 becomes '7' and 0 becomes '0'. Null, undefined and objects give an empty text,
 * which `openShop` takes as no showcase.
 */
function textOf(param: unknown): string {
  return typeof param === 'string' || typeof param === 'number' ? String(param) : '';
}
