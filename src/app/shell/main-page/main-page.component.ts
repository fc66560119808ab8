/*
 * Draws the first screen and keeps what stands on it up to date. On opening, the page remembered
 * from the last start is shown if there is one, while getMainPage asks for the present one. A
 * login, another city, an update event and a pull on the refresher go through getMainPage again,
 * with isForceCache set. Whatever has come is revealed in portions by drawMoreBlocks, which waits
 * until the page has been entered. A page of type 2 leads on to the catalogue instead, and the
 * view hooks keep the flag that allows this only while the page is shown.
 */
import { AsyncPipe } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  ErrorHandler,
  Injector,
  OnInit,
  afterNextRender,
  computed,
  inject,
  inputBinding,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import type { ViewDidEnter, ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { Subject, filter, merge } from 'rxjs';
import { MainPageBlockCard } from '../../balance-card/main-page-block-card.component';
import { reasonOf } from '../../core/api/records/api-response-envelope';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { LateDirective } from '../../core/navigation/late.directive';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { ToastColor, ToastControllerService } from '../../core/overlay/toast-controller.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { readableColorOn } from '../../core/style/contrast';
import { StyleStateService } from '../../core/style/style-state.service';
import { VarTextReactivePipe } from '../../core/texts/var-text-reactive.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { MenuButtonComponent } from '../../page/page-header/menu-button.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { isScrolledToTop } from '../../page/refresher/is-scrolled-to-top';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import type { MainPageBlock } from '../../state/main-page/main-page.records';
import { MainMenuService } from '../../state/menus/main-menu.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { LastStartService } from '../app-start/last-start.service';
import { subjects } from '../subjects';
import { ActiveOrdersStateService } from './active-orders/active-orders-state.service';
import { CanShowActiveOrdersWidgetPipe } from './active-orders/can-show-active-orders-widget.pipe';
import { MainPageBlockWithButtonsComponent } from './block-with-buttons/main-page-block-with-buttons.component';
import { MainPageBlockFillProfileComponent } from './fill-profile/main-page-block-fill-profile.component';
import { MainPageBlockImageSliderComponent } from './image-slider/main-page-block-image-slider.component';
import { MainPageBlockImageWithButtonsComponent } from './image-with-buttons/main-page-block-image-with-buttons.component';
import { EdgeGuardDirective } from './edge-guard.directive';
import { MainPageSkeletonComponent } from './main-page-skeleton.component';
import { MainPageStateService } from './main-page-state.service';
import { MainPageVisitService } from './main-page-visit.service';
import { MainPageBlockShtampsComponent } from '../../page/stamps/main-page-block-shtamps.component';
import { MainPageBlockTextComponent } from './text-block/main-page-block-text.component';
import { MainPageBlockWidgetComponent } from './widget-block/main-page-block-widget.component';

/** Blocks that are drawn first. The others follow while these still fade in. */
const FIRST_BLOCKS = 3;
/**
 * How many blocks each further step adds. With both numbers at 3, a page of eight blocks shows 3,
 * then 6, then a count of 9, where the slice simply ends at the eighth. The step after that finds
 * 9 >= 8 and stops.
 */
const BLOCKS_PER_FRAME = 3;

/** The first screen: the customer's card and whatever the organisation has put under it. */
@Component({
  selector: 'app-main',
  imports: [
    AsyncPipe,
    BottomMenuComponent,
    CanShowActiveOrdersWidgetPipe,
    ErrorPageComponent,
    IonContent,
    LateDirective,
    MainPageBlockCard,
    MainPageBlockFillProfileComponent,
    MainPageBlockImageSliderComponent,
    MainPageBlockImageWithButtonsComponent,
    MainPageBlockShtampsComponent,
    MainPageBlockTextComponent,
    MainPageBlockWidgetComponent,
    MainPageBlockWithButtonsComponent,
    MainPageSkeletonComponent,
    MenuButtonComponent,
    PageHeaderComponent,
    RefresherComponent,
    VarTextPipe,
    VarTextReactivePipe,
  ],
  providers: [MainPageStateService, MainPageVisitService],
  hostDirectives: [EdgeGuardDirective],
  templateUrl: './main-page.component.html',
  styleUrl: './main-page.component.scss',
})
export class MainPageComponent implements OnInit, ViewWillEnter, ViewDidEnter, ViewWillLeave {
  protected readonly mainPageStateService = inject(MainPageStateService);
  protected readonly activeOrdersStateService = inject(ActiveOrdersStateService);
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly appStateService = inject(AppStateService);
  protected readonly authService = inject(AuthService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly errorHandler = inject(ErrorHandler);
  private readonly injector = inject(Injector);
  private readonly lastStartService = inject(LastStartService);
  private readonly mainPageVisitService = inject(MainPageVisitService);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly mainMenuService = inject(MainMenuService);
  private readonly navigationService = inject(NavigationService);
  private readonly orgService = inject(OrgService);
  private readonly startProgressService = inject(StartProgressService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly toastControllerService = inject(ToastControllerService);

  // Signals, since the page is drawn before the start's answer brings these settings.
  private readonly $type = toSignal(this.appSettingsStateService.main_page_type$);
  /**
   * As long as $type has no value, none of these three is true, so code that asks them must cope
   * with a page whose kind isn't known yet.
   */
  protected readonly $isBlocks = computed(() => this.$type() === 1);
  protected readonly $isCatalog = computed(() => this.$type() === 2);
  protected readonly $isMap = computed(() => this.$type() === 3);
  /**
   * With requireSync the signal has no undefined in its type, but creating it throws if
   * styleState$ doesn't emit at once on subscription.
   */
  private readonly $style = toSignal(inject(StyleStateService).styleState$, { requireSync: true });
  protected readonly $isHeaderApart = computed(
    () => this.$style().navBackgroundColor !== this.$style().mainPageBackgroundColor,
  );
  private readonly $pictureColor = toSignal(this.appStateService.mainPageBgImageMainColor$);
  /** Texts stand on the brand's picture, where it has one, and not on the colour under it. */
  protected readonly $textColor = computed(() => {
    // Both the picture and its main colour are needed. With either missing the result is null.
    const color = this.$style().backgroundImage && this.$pictureColor();
    return color ? readableColorOn(color) : null;
  });

  protected readonly $organization = toSignal(this.appStateService.currentOrganization());
  private readonly $organizations = toSignal(this.appStateService.organizations(), { initialValue: [] });
  protected readonly $hasSeveralOrganizations = computed(() => this.$organizations().length > 1);
  /** The city of the last start, until this one has found out the present one. */
  private readonly $cityId = toSignal(
    merge(this.orderSalePointStateService.cityId$, this.mainMenuService.prepareCityId()),
  );
  protected readonly $cityName = computed(() => {
    const { cities, isMultiCitiesEnabled } = this.shopSettingsStateService.$settings();
    // False where several cities aren't enabled, undefined where the id isn't in the list, else
    // the city's name. $hasCity turns the first two, and an empty name, into a plain false.
    return isMultiCitiesEnabled && cities.find(({ id }) => id === this.$cityId())?.name;
  });
  protected readonly $hasCity = computed(() => !!this.$cityName());

  /**
   * How many blocks are drawn, counted from the front of the list. It grows until it is set to
   * Infinity, with which slice returns the whole list, and a load that shows its loading state
   * sets it back.
   */
  private readonly $drawnBlocks = signal(FIRST_BLOCKS);
  protected readonly $blocks = computed(
    () => this.mainPageStateService.$data()?.blocks.slice(0, this.$drawnBlocks()) ?? [],
  );
  /**
   * Looks through the whole list and not through $blocks, so the balance block is found even while
   * it stands behind those drawn so far.
   */
  protected readonly $balanceBlock = computed(() =>
    this.mainPageStateService.$data()?.blocks.find(({ type }) => type === 'balance'),
  );
  /**
   * A single entry with hide_block_on_main, in whichever block, makes this false. Before any data
   * has come it is true, as is the case where no block carries data.
   */
  protected readonly $isShowShtampsOnMain = computed(
    () =>
      !this.mainPageStateService
        .$data()
        ?.blocks.some(({ data }) => data?.some((stamps) => stamps.hide_block_on_main)),
  );
  /**
   * Compared with false strictly: where the field is null or absent, the customer hasn't refused
   * anything and this doesn't hold.
   */
  protected readonly $isReceiptAsked = computed(() => {
    const data = this.mainPageStateService.$data();
    return (
      this.orgService.isBastiloy && data?.isLoggedIn && data.is_agreed_receive_electronic_receipt === false
    );
  });

  /**
   * Read as an element, since a template reference on a component would otherwise give the
   * component's instance. The signal itself is handed on below and not its value, because reading
   * a required query before the view exists throws.
   */
  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  private readonly $isAllowRefresher = isScrolledToTop(this.content);
  /**
   * Pulling is also off during a load, and on the error page.
   */
  protected readonly $canRefresh = computed(
    () =>
      this.$isAllowRefresher() &&
      !this.mainPageStateService.$loading() &&
      !this.mainPageStateService.$isErrorResponse(),
  );
  /**
   * The map loads anew when this changes to true, so it has to go back to false before each
   * further use.
   */
  private readonly $updateMainMap = signal(false);
  private readonly updateMap$ = new Subject<boolean>();
  /**
   * Inputs for a component that is created from code. The first passes the signal, so its later
   * values reach the map. The second is a function that returns the subject itself, to which the
   * map then subscribes.
   */
  protected readonly mapBindings = [
    inputBinding('updateMainMap', this.$updateMainMap),
    inputBinding('updateMap', () => this.updateMap$),
  ];
  protected readonly fetchMap = () =>
    subjects.mainPageMap().then(({ MainPageMapComponent }) => MainPageMapComponent);
  protected readonly fetchActiveOrders = () =>
    subjects.activeOrders().then(({ ActiveOrdersWidgetComponent }) => ActiveOrdersWidgetComponent);
  /**
   * The dynamic import keeps the reminder's code out of this module: it is loaded on the first
   * call.
   */
  protected readonly fetchReceiptReminder = () =>
    import('./receipt-reminder/receipt-reminder.component').then(
      ({ ReceiptReminderComponent }) => ReceiptReminderComponent,
    );
  protected readonly $isCatalogOpening = signal(false);

  /**
   * True from just before the page comes into view until it begins to leave. Toasts and the way to
   * the catalogue depend on it.
   */
  private isShown = false;
  /**
   * Turns true after the first entry and stays so, unlike isShown, which follows each coming and
   * going.
   */
  private isEntered = false;
  /** Set once this page has led to the catalogue: a guest who then wouldn't log in isn't led there again. */
  private catalogOpened?: Promise<boolean>;

  ngOnInit(): void {
    // Comes before the request, so that there may be something to look at while the answer is
    // under way.
    this.showLastPage();
    // Tried again, since the device may not have read the last page yet.
    void this.startProgressService.recalled.ready().then(() => this.showLastPage());
    // Not awaited: the subscriptions below must already be listening if the city or the login
    // changes during this first load.
    void this.getMainPage();
    this.orderSalePointStateService.cityId$
      .pipe(
        // Mostly the start finds out the very city that the page has asked for already.
        filter((cityId) => !!cityId && !this.mainPageStateService.isOfCity(cityId)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => void this.getMainPage(true));
    merge(this.authService.loginChanged$, this.mainPageUpdateStateService.updateMainPageEvent$)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.getMainPage(true));
    // Goes round getMainPage on purpose of being quiet: a failure is logged without a toast, and
    // neither the number of drawn blocks nor the start's progress is touched.
    this.mainPageUpdateStateService.balanceMayHaveChanged$
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        this.mainPageStateService
          .refreshQuietly(this.destroyRef)
          .catch((error: unknown) => console.error('[MainPage] balances', error));
      });
    // Runs once for each instance of the page. Coming back to an instance that was kept begins no
    // further visit.
    this.mainPageVisitService.begin();
  }

  ionViewWillEnter(): void {
    // Has to be set before leadToCatalog is called, which does nothing while the page counts as
    // hidden.
    this.isShown = true;
    // The subject remembers nothing: a map that hasn't subscribed yet misses this value.
    if (this.$isMap()) this.updateMap$.next(true);
    // A guest who has declined to log in is not asked again each time he comes by.
    if (this.authService.isLogged || !this.catalogOpened) this.leadToCatalog();
  }

  ionViewDidEnter(): void {
    // Lets drawMoreBlocks go on, which until now has only been waiting from frame to frame.
    this.isEntered = true;
  }

  ionViewWillLeave(): void {
    // From here on a failed load shows no toast, and a late answer can't open the catalogue over
    // the page that the customer has gone to.
    this.isShown = false;
  }

  protected async doRefresh(event?: { target: RefresherComponent }): Promise<void> {
    // getMainPage deals with a failed fetch itself, so the refresher is hidden after a failure
    // too.
    await this.getMainPage(true);
    event?.target.hideRefresher();
  }

  protected onCountryNameClick(): void {
    void this.navigationService.openSetCountryModal();
  }

  protected async onCityNameClick(): Promise<void> {
    // Setting a signal to the value it already has notifies nobody. Going to false first makes the
    // true after the modal a change that the map can see.
    this.$updateMainMap.set(false);
    await this.navigationService.openCitiesListModal();
    // Stays false without a known city or on a page without the map, where there is nothing to
    // load anew.
    this.$updateMainMap.set(this.$hasCity() && this.$isMap());
  }

  protected async openCatalog(): Promise<boolean> {
    this.$isCatalogOpening.set(true);
    try {
      // Replaces this page in the history: a browser's back button would come here and be led on again.
      return await this.navigationService.navigateRoot('/shop/category-list', { replaceUrl: true });
    } finally {
      // In finally, so that a navigation that fails doesn't leave the page marked as opening the
      // catalogue.
      this.$isCatalogOpening.set(false);
    }
  }

  /**
   * A block without slider_options gives false, since undefined equals neither mode.
   */
  protected checkSliderShowMode({ slider_options }: MainPageBlock): boolean {
    return slider_options?.show_slider_mode === 'all' || slider_options?.show_slider_mode === 'main';
  }

  private showLastPage(): void {
    const { mainPage } = this.lastStartService;
    // Data that is already there may be newer than the remembered page and must not be replaced by
    // it. This also lets ngOnInit call the method twice: the second call does nothing if the first
    // one found a page.
    if (!mainPage || this.mainPageStateService.$data() || this.$isCatalog()) return;
    this.mainPageStateService.showLastPage(mainPage);
    // Told before it is drawn: that happens while the splash fades.
    this.startProgressService.shown.reach();
    this.drawMoreBlocks();
  }

  private async getMainPage(isForceCache = false): Promise<void> {
    // Kept as a promise at first, because $loading is looked at between the start of the request
    // and its end. If the call has set it, drawing begins again with the first three blocks.
    // Otherwise the blocks that are there stay.
    const fetched = this.mainPageStateService.fetchMainPage(true, isForceCache, this.destroyRef);
    if (this.mainPageStateService.$loading()) this.$drawnBlocks.set(FIRST_BLOCKS);
    try {
      await fetched;
    } catch (error) {
      // Reported but not thrown on: the lines after the catch must still run, or the start would
      // never learn that the page has something to show.
      this.errorHandler.handleError(error);
      // The page of the last start stays, so the customer is told that it could not be renewed.
      if (this.isShown && !this.mainPageStateService.$isErrorResponse())
        void this.toastControllerService.showToast(
          reasonOf(error) || this.variablesStateService.getVariable('global.baseErrorText'),
          ToastColor.WARNING,
        );
    }
    // A later load is still under way, and does the rest when it ends.
    if (this.mainPageStateService.$loading()) return;
    // After an error only the last line of the method is of use: the error page, too, is something
    // to show.
    if (!this.mainPageStateService.$isErrorResponse()) {
      this.appLoadingStateService.setIsMainPageLoaded();
      if (this.authService.isLogged) this.mainPageVisitService.fetchPaymentFlows();
      this.drawMoreBlocks();
      // A reload after the catalogue was opened once doesn't lead there again. For a logged-in
      // customer ionViewWillEnter does that at each return.
      if (!this.catalogOpened) this.leadToCatalog();
      // A customer goes from the splash straight to the catalogue. A guest first logs in over this page.
      if (this.authService.isLogged && (await this.catalogOpened)) return;
    }
    // Waits for the next render, so that the content is in the document by then. The injector is
    // passed because no injection context is left after an await.
    afterNextRender(() => this.startProgressService.shown.reach(), { injector: this.injector });
  }

  /** A long page drawn in one go would keep a cheap phone busy for a second before anything shows. */
  private drawMoreBlocks(): void {
    requestAnimationFrame(() => {
      // After the frame, so that the blocks which are there already get painted first.
      setTimeout(() => {
        // Waits while the toolkit still hides the page.
        if (!this.isEntered) return this.drawMoreBlocks();
        // Without data the length counts as 0, so 3 >= 0 ends the loop straight away.
        if (this.$drawnBlocks() >= (this.mainPageStateService.$data()?.blocks.length ?? 0)) {
          // From now on all are drawn at once, also those of a later answer.
          this.$drawnBlocks.set(Infinity);
          return;
        }
        // One portion a round, each after a frame of its own, which leaves the browser time to
        // paint and to answer touches in between.
        this.$drawnBlocks.update((count) => count + BLOCKS_PER_FRAME);
        this.drawMoreBlocks();
      });
    });
  }

  private leadToCatalog(): void {
    // The promise is stored at once and not when the navigation ends, so a second caller already
    // finds catalogOpened set, and getMainPage can await the outcome.
    if (this.$isCatalog() && this.isShown) this.catalogOpened = this.openCatalog();
  }
}
