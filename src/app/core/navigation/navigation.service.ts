/*
 * Moves the user between pages and opens sheets on behalf of the screens. Page methods turn their
 * arguments into an address and pass it to Ionic's controller, mostly through `forward`, or
 * through `interrupt` when the address must not be kept. Sheet methods choose a name, a height
 * class and a closing rule, then meet in `openSheet`, which finds the loader in the registry and
 * gives it to the inherited `openModal`. Whether a payment sheet may close is a value kept behind
 * inherited accessors: `setModalIsCanDismissValue` writes it and `whileUnlocked` reads it.
 */
import { Injectable, inject } from '@angular/core';
import { Params } from '@angular/router';
import { NavController, NavigationOptions } from '@ionic/angular/nav-controller';
import { ModalService, SheetOptions, SheetProps, SheetResult } from '../overlay/modal.service';
import { AppLauncherPlugin } from '../platform/browser.plugin';
import { RestartService } from '../start/restart.service';
import { CodeLoaderService } from './code-loader.service';
import { MODAL_REGISTRY } from './modal-registry';
import { isSafeAddress } from '../../../markup/safe-address';

/**
 * Each value ends up as the fragment of the profile page's address, so renaming one here also
 * changes the address that the page receives.
 */
export type ProfileSection = 'info' | 'cards' | 'addresses' | 'history';

/** The only way to pages and sheets: they are reached by name, so no screen imports another one. */
@Injectable({ providedIn: 'root' })
export class NavigationService extends ModalService {
  private readonly navController = inject(NavController);
  /**
   * Loaders by component name. A name that has no entry gives undefined, which `openSheet` turns
   * into an error.
   */
  private readonly modalRegistry = inject(MODAL_REGISTRY);
  private readonly codeLoaderService = inject(CodeLoaderService);
  private readonly appLauncher = inject(AppLauncherPlugin);
  private readonly restartService = inject(RestartService);

  /**
   * A root navigation starts a new page stack, so there is nothing to go back to from the main
   * page. The explicit direction makes it look like a return; an animated root change would
   * otherwise play as a step forward. The controller's answer is dropped, so callers don't learn
   * of a refused navigation.
   */
  async main(): Promise<void> {
    await this.navController.navigateRoot('/main', { animated: true, animationDirection: 'back' });
  }

  /** Tells whether the page has opened. */
  navigateRoot(path: string, options?: NavigationOptions): Promise<boolean> {
    // The controller's answer goes back untouched, while `forward`, `backTo` and `main` drop it. A
    // caller that must react to a refused navigation needs this method.
    return this.navController.navigateRoot(path, options);
  }

  /** To a page that is known by its address alone. */
  async forward(path: string, queryParams?: Params): Promise<void> {
    // The path is parsed as a whole address, so a fragment in it survives next to the query
    // parameters. `profileEditAndScrollBottom` relies on this.
    await this.navController.navigateForward(path, { queryParams });
  }

  /** To a page that this one was opened from. It leaves the browser's history, too. */
  async backTo(path: string): Promise<void> {
    await this.navController.navigateBack(path, { replaceUrl: true });
  }

  /**
   * The id is put into the path as it stands, here and in the other methods that take one. A `/`,
   * `?` or `#` inside it would be read as a part of the address.
   */
  contentList(categoryId: string): Promise<void> {
    return this.forward(`/content/list/${categoryId}`);
  }

  contentShow(itemId: string): Promise<void> {
    return this.forward(`/content/show/${itemId}`);
  }

  profileView(section?: ProfileSection): Promise<void> {
    return this.forward(profilePath(section));
  }

  /**
   * There is no separate address for editing: this opens the same page as `profileView('info')`,
   * which is `/profile/view#info`.
   */
  profileEdit(): Promise<void> {
    return this.forward(profilePath('info'));
  }

  /**
   * Sends the section as the fragment and the mode as a query parameter. For 'cards' and true the
   * address is `/profile/view?isEditProfile=true#cards`. A missing flag is sent as false rather
   * than left out.
   */
  profileEditAndScrollBottom(section?: ProfileSection, isEditProfile?: boolean): Promise<void> {
    return this.forward(profilePath(section), { isEditProfile: !!isEditProfile });
  }

  brandsList(): Promise<void> {
    return this.forward('/brands/list');
  }

  recipesList(): Promise<void> {
    return this.forward('/recipes/list');
  }

  purchaseList(): Promise<void> {
    return this.forward('/purchase/list');
  }

  inviteFriend(): Promise<void> {
    return this.forward('/invite_friend/code');
  }

  /**
   * The outer default allows a call with no argument at all, the inner ones a call with only one
   * of the fields. `salePointList()` leads to `/sale_point/list?openList=false&mode=default`. Note
   * that `isShowList` travels under the name `openList`.
   */
  salePointList({ mode = 'default', isShowList = false } = {}): Promise<void> {
    return this.forward('/sale_point/list', { openList: isShowList, mode });
  }

  /**
   * Goes through `interrupt`, as `setCountry` does, so the address bar keeps showing the page that
   * was open before.
   */
  redirectUpdate(): Promise<void> {
    return this.interrupt('/redirect_update_page');
  }

  shop(): Promise<void> {
    return this.shopCategoryList();
  }

  shopCategoryList(categoryId?: string): Promise<void> {
    // An empty id counts as none: spreading a falsy value adds no key, so `categoryId` is left out
    // instead of being sent empty. For '7' the parameters are `isScrollToCategory=true` and
    // `categoryId=7`; without an id only `isScrollToCategory=false` is sent.
    return this.forward('/shop/category-list', {
      isScrollToCategory: !!categoryId,
      ...(categoryId && { categoryId }),
    });
  }

  shopProductList(categoryId: string): Promise<void> {
    return this.forward(`/shop/product-list/${categoryId}`);
  }

  shopCart(): Promise<void> {
    return this.forward('/shop/cart');
  }

  shopOrder(): Promise<void> {
    return this.forward('/shop/order');
  }

  presentBonus(): Promise<void> {
    return this.forward('/present_bonus');
  }

  promocode(): Promise<void> {
    return this.forward('/promocode');
  }

  feedbackList(): Promise<void> {
    return this.forward('/feedback/list');
  }

  socialList(): Promise<void> {
    return this.forward('/social/list');
  }

  socialEarnBonusList(): Promise<void> {
    return this.forward('/social/earn_bonus_list');
  }

  /**
   * Both arguments are strings, so the compiler won't notice if they are swapped. The type comes
   * first: 'video' and '5' give `/social/earn_bonus_item/video/5`.
   */
  socialEarnBonusItem(type: string, id: string): Promise<void> {
    return this.forward(`/social/earn_bonus_item/${type}/${id}`);
  }

  setCountry(): Promise<void> {
    return this.interrupt('/set_country_page');
  }

  /** Back to the main page, then the whole app starts again. */
  async mainWithReload(): Promise<void> {
    // Awaited, so that the restart is asked for only after the navigation has ended. If the
    // navigation throws, there is no restart; if it is merely refused, `main` hides that and the
    // restart follows.
    await this.main();
    await this.restartService.restart();
  }

  /**
   * Returns before the restart is done, and callers have nothing to wait for. Code after this call
   * must not count on the app having restarted, nor on it still being there for long.
   */
  urlWithReload(address: string): void {
    void this.restartService.restart(address);
  }

  /** Pages, calls and routes alike. */
  async externalUrl(address: string): Promise<void> {
    // Most of them come from the backend, and a browser would run some as a part of this page.
    if (!isSafeAddress(address)) {
      // A refusal ends the call like a success does: the promise resolves, and only the console
      // tells the difference.
      console.error('[NavigationService] address refused', address);
      return;
    }
    // Failures stop here. `TextLinksService` calls this from a click handler that lets its promise
    // go, so an error passed on would end as an unhandled rejection.
    try {
      await this.appLauncher.openUrl({ url: address });
    } catch (error) {
      console.error('[NavigationService] externalUrl', error);
    }
  }

  isModalOpen(): boolean {
    return this.getIsOpenStatus();
  }

  /**
   * False holds the sheets that were opened with `whileUnlocked`, true lets them go. The other
   * sheets are given no such check by this class. Whoever locks a sheet has to unlock it, or the
   * customer can't close it.
   */
  setModalIsCanDismissValue(isCanDismiss: boolean): void {
    this.setIsCanDismissValue(isCanDismiss);
  }

  /**
   * The pattern for the sheet methods below: the string is both the sheet's name and its key in
   * the registry, the class sets the height, and `props` go to the sheet. `Result` is only the
   * caller's word about what the sheet returns; nothing checks it at run time.
   */
  openLoginModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('LoginModal', { cssClass: 'large-height' }, props);
  }

  openLoginConfirmModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('LoginConfirmModal', { cssClass: 'large-height' }, props);
  }

  /**
   * The key needn't resemble the method's name, nor end in `Modal`. It has to match the registry
   * letter for letter, and a mismatch shows only when the sheet is opened.
   */
  openRegistrationModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('RegistrationPage', { cssClass: 'large-height' }, props);
  }

  openMessagesListModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('MessagesListModal', { cssClass: 'large-height' }, props);
  }

  /**
   * Takes no `props`, like several methods below, so a screen has no way to hand this sheet any
   * data through here.
   */
  openAgreementModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('AgreementPage', { cssClass: 'large-height' });
  }

  openAgreementTextModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('AgreementTextModalComponent', { cssClass: 'large-height' }, props);
  }

  openSalePointListModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('SalePointListModal', { cssClass: 'large-height' }, props);
  }

  openOrderSalePointListModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('OrderSalePointListModal', { cssClass: 'large-height' }, props);
  }

  openSalePointAllInfoModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('SalePointAllInfoModal', { cssClass: 'large-height' }, props);
  }

  openSalePointFullInfoModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('SalePointFullInfoModal', { cssClass: 'large-height' }, props);
  }

  openShopProductViewComboModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ShopProductViewComboModal', { cssClass: 'large-height' }, props);
  }

  openShopProductKitSelectModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ShopProductKitSelectModalComponent', { cssClass: 'large-height' }, props);
  }

  openRegistrationDeskModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('RegistrationDeskModalComponent', { cssClass: 'large-height' });
  }

  openOrderCodeModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('OrderCodePage', { cssClass: 'large-height' }, props);
  }

  openUrlInternalModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('UrlInternalModal', { cssClass: 'large-height' }, props);
  }

  /** Its argument changes the sheet itself; the list takes no inputs. */
  openCitiesListModal<Result = unknown>(
    options?: SheetOptions & { isMultiCitiesEnabled?: boolean },
  ): Promise<SheetResult<Result>> {
    // The caller's options are spread last, so they win: `{ cssClass: 'auto-height' }` replaces
    // the large height. Without options nothing is spread and the default stays.
    // `isMultiCitiesEnabled` travels on to `openModal` among the options, not among the inputs.
    return this.openSheet<Result>('CitiesListPage', { cssClass: 'large-height', ...options });
  }

  openSetCountryModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('SetCountryModalComponent', { cssClass: 'large-height' });
  }

  openPresentModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ProfilePresentModal', { cssClass: 'large-height' });
  }

  /** Both ways to enter an address share one name, so that only one of them can be open. */
  openDeliveryAddressAddModal<Result = unknown>(isWithMap: boolean): Promise<SheetResult<Result>> {
    // Both names must be in the registry, since the flag decides which one is looked up.
    // `modalWindow` is never looked up there: the fourth argument of `openSheet` takes its place,
    // and the undefined `props` are passed only to reach that argument.
    const componentName = isWithMap ? 'ShopDeliveryAddressMapAddModal' : 'ShopDeliveryAddressAddModal';
    return this.openSheet<Result>('modalWindow', { cssClass: 'large-height' }, undefined, componentName);
  }

  openSetPhoneModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('SetPhoneModalComponent', { cssClass: 'large-height' });
  }

  /**
   * One of three sheets that can be locked, with those of `openCpCheckStatusModalComponent` and
   * `openShopPaymentModal`. `ScrollModalDirective` must not be used inside them, as it would put
   * its own closing rule in place of `whileUnlocked`.
   */
  openAcquiringCardAddModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>(
      'AcquiringCardAddModal',
      { cssClass: 'large-height', canDismiss: this.whileUnlocked },
      props,
    );
  }

  openShopProductViewComboItemModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ShopProductViewComboItemModal', { cssClass: 'large-height' }, props);
  }

  openFeedbackAddModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('FeedbackAddModal', { cssClass: 'auto-height' }, props);
  }

  openPrepaymentListModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('PrepaymentListModalComponent', { cssClass: 'auto-height' }, props);
  }

  openOrderListModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('OrderListModal', { cssClass: 'auto-height' }, props);
  }

  openShopProductViewModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ShopProductViewModal', { cssClass: 'auto-height' }, props);
  }

  openShopOrderResultModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ShopOrderResultModal', { cssClass: 'auto-height' }, props);
  }

  openOrderParamsModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('OrderParamsModal', { cssClass: 'auto-height' }, props);
  }

  openPurchaseShowModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('PurchaseShowModal', { cssClass: 'auto-height' }, props);
  }

  /**
   * Takes the bare string and wraps it into `props` itself. The key has to stay equal to the name
   * that the sheet's component expects, so rename both together.
   */
  openDeliveryInformationModal<Result = unknown>(
    deliveryInformationVariable: string,
  ): Promise<SheetResult<Result>> {
    return this.openSheet<Result>(
      'DeliveryInformationModalComponent',
      { cssClass: 'auto-height' },
      { deliveryInformationVariable },
    );
  }

  openOrderCodeTypePage<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('OrderCodeTypePage', { cssClass: 'auto-height' }, props);
  }

  openAcceptNotificationsModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('AcceptNotificationsModalComponent', { cssClass: 'auto-height' });
  }

  openShopPaymentTypeModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ShopPaymentTypeModal', { cssClass: 'auto-height' });
  }

  openAcquiringCardListModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('AcquiringCardListModal', { cssClass: 'auto-height' }, props);
  }

  openDeliveryAddressListModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('DeliveryAddressListModal', { cssClass: 'auto-height' }, props);
  }

  openShopCustomerInfoModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ShopCustomerInfoModal', { cssClass: 'auto-height' });
  }

  openChangeOrderTimeModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ChangeOrderTimeModalComponent', { cssClass: 'auto-height' });
  }

  openCutleryModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('CutleryModal', { cssClass: 'auto-height' });
  }

  openSalePointShortInfoModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('SalePointShortInfoModal', { cssClass: 'auto-height' }, props);
  }

  openAddChildrenModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('AddChildrenModalComponent', { cssClass: 'auto-height' });
  }

  openProfileStatusModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ProfileStatusModal', { cssClass: 'auto-height' }, props);
  }

  openProfileBonusModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ProfileBonusModalComponent', { cssClass: 'auto-height' }, props);
  }

  openContentShowModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ContentShowModal', { cssClass: 'auto-height' }, props);
  }

  /**
   * Registered as `ShtampsMoreModal`. Look for the string, not for the method's name, when tracing
   * a sheet to its component; `openPresentModal` and `openSetCountryModal` differ from their keys,
   * too.
   */
  openShtampsModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ShtampsMoreModal', { cssClass: 'auto-height' }, props);
  }

  openCpCheckStatusModalComponent<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>(
      'CpCheckStatusModalComponent',
      { cssClass: 'auto-height', canDismiss: this.whileUnlocked },
      props,
    );
  }

  openProfilePresentItemModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ProfilePresentItemModal', { cssClass: 'medium-height' }, props);
  }

  openSignupModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('SignupModal', { cssClass: 'medium-height' });
  }

  openContentShowModalVaskeline<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ContentShowModalVaskeline', { cssClass: 'medium-height' }, props);
  }

  openSignupServiceListModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('SignupServiceListModal', { cssClass: 'auto-height' }, props);
  }

  /**
   * Sets the closing rule but no height class, unlike the other lockable sheets, so the height is
   * not decided here.
   */
  openShopPaymentModal<Result = unknown>(props?: SheetProps): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('ShopPaymentModal', { canDismiss: this.whileUnlocked }, props);
  }

  /**
   * The empty object is needed because `openSheet` requires options. This sheet gets neither a
   * height class nor a closing rule from here.
   */
  openCrossModal<Result = unknown>(): Promise<SheetResult<Result>> {
    return this.openSheet<Result>('CrossModal', {});
  }

  /** Asked at each attempt: payment screens lock and unlock their sheet while it is open. */
  private readonly whileUnlocked = async () => this.getIsCanDismissValue();

  /** Such a page stays out of the address: the next start would open it again, needed or not. */
  private async interrupt(path: string): Promise<void> {
    await this.navController.navigateForward(path, { skipLocationChange: true });
  }

  /**
   * Every sheet method ends here. `name` identifies the sheet to `openModal`, while
   * `componentName` finds its code; they are the same unless the caller separates them, as
   * `openDeliveryAddressAddModal` does. Because the method is async, an unknown name reaches the
   * caller as a rejected promise and not as an immediate throw.
   */
  private async openSheet<Result>(
    name: string,
    options: SheetOptions,
    props?: SheetProps,
    componentName = name,
  ): Promise<SheetResult<Result>> {
    // Only the loader is fetched from the registry, not the component, so the check below costs no
    // download and comes before anything is shown.
    const load = this.modalRegistry[componentName];
    // Without this error, a wrong name would look like a lost connection.
    if (!load) throw new Error(`The list of sheets has no ${componentName}`);
    // A function and not a promise: nothing is loaded on this line. Loading begins when the
    // receiver of `component` calls it.
    const component = () => this.codeLoaderService.load(load);
    return this.openModal(name, { component, ...options }, props);
  }
}

/**
 * All sections share one page and differ only in the fragment: 'cards' gives
 * `/profile/view#cards`, and no section gives the plain path without a trailing `#`.
 */
function profilePath(section?: ProfileSection): string {
  return section ? `/profile/view#${section}` : '/profile/view';
}
