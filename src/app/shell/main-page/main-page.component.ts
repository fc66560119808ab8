import { Component, DestroyRef, OnInit, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons/components';
import { chevronDownOutline } from 'ionicons/icons';
import { Subject, filter } from 'rxjs';
import { MainPageBlockCard } from '../../balance-card/main-page-block-card.component';
import { FlexiblePaymentFlowStateService } from '../../cart/flexible-payment-flow/flexible-payment-flow-state.service';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { NavigationStateService } from '../../state/menus/navigation-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { BottomMenuComponent } from '../bottom-menu/bottom-menu.component';
import { ErrorPageComponent } from '../error-page/error-page.component';
import { MessagesButtonComponent } from '../messages-button/messages-button.component';
import { RefresherComponent } from '../refresher/refresher.component';
import { ActiveOrdersStateService } from './active-orders/active-orders-state.service';
import { ActiveOrdersWidgetComponent } from './active-orders/active-orders-widget.component';
import { CanShowActiveOrdersWidgetPipe } from './active-orders/can-show-active-orders-widget.pipe';
import { MainPageBlockWithButtonsComponent } from './block-with-buttons/main-page-block-with-buttons.component';
import { MainPageBlockFillProfileComponent } from './fill-profile/main-page-block-fill-profile.component';
import { MainPageBlockImageSliderComponent } from './image-slider/main-page-block-image-slider.component';
import { MainPageBlockImageWithButtonsComponent } from './image-with-buttons/main-page-block-image-with-buttons.component';
import { MainPageSkeletonComponent } from './main-page-skeleton.component';
import { MainPageStateService } from './main-page-state.service';
import { MainPageUpdateStateService } from './main-page-update-state.service';
import type { MainPageBlock } from './main-page.records';
import { MainPageMapComponent } from './map/main-page-map.component';
import { MainPageBlockShtampsComponent } from './stamps/main-page-block-shtamps.component';
import { MainPageBlockTextComponent } from './text-block/main-page-block-text.component';
import { MainPageBlockWidgetComponent } from './widget-block/main-page-block-widget.component';

/** The first screen: the customer's card and whatever the organisation has put under it. */
@Component({
  selector: 'app-main',
  imports: [
    ActiveOrdersWidgetComponent,
    BottomMenuComponent,
    CanShowActiveOrdersWidgetPipe,
    ErrorPageComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonMenuButton,
    IonTitle,
    IonToolbar,
    MainPageBlockCard,
    MainPageBlockFillProfileComponent,
    MainPageBlockImageSliderComponent,
    MainPageBlockImageWithButtonsComponent,
    MainPageBlockShtampsComponent,
    MainPageBlockTextComponent,
    MainPageBlockWidgetComponent,
    MainPageBlockWithButtonsComponent,
    MainPageMapComponent,
    MainPageSkeletonComponent,
    MessagesButtonComponent,
    RefresherComponent,
  ],
  providers: [MainPageStateService],
  templateUrl: './main-page.component.html',
  styleUrl: './main-page.component.scss',
})
export class MainPageComponent implements OnInit, ViewWillEnter {
  protected readonly state = inject(MainPageStateService);
  protected readonly activeOrders = inject(ActiveOrdersStateService);
  protected readonly navigationState = inject(NavigationStateService);
  private readonly appLoading = inject(AppLoadingStateService);
  private readonly appSettings = inject(AppSettingsStateService);
  private readonly appState = inject(AppStateService);
  private readonly auth = inject(AuthService);
  private readonly cartStore = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  private readonly flexiblePaymentFlow = inject(FlexiblePaymentFlowStateService);
  private readonly mainPageUpdate = inject(MainPageUpdateStateService);
  private readonly navigation = inject(NavigationService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);

  // The start request tells the type, so it can still change while the page is on screen.
  private readonly $type = toSignal(this.appSettings.main_page_type$);
  protected readonly $isBlocks = computed(() => this.$type() === 1);
  protected readonly $isMap = computed(() => this.$type() === 3);

  protected readonly $title = toSignal(
    inject(VariablesStateService).getReactiveVariable('organization.header.title'),
  );
  protected readonly $organization = toSignal(this.appState.currentOrganization());
  private readonly $organizations = toSignal(this.appState.organizations(), { initialValue: [] });
  protected readonly $hasSeveralOrganizations = computed(() => this.$organizations().length > 1);
  private readonly $cityId = toSignal(this.salePoint.cityId$);
  protected readonly $hasCity = computed(
    () => this.shopSettings.$settings().isMultiCitiesEnabled && !!this.$cityId(),
  );
  protected readonly $cityName = computed(() => this.$cityId() && this.cartStore.cityName);
  protected readonly $changedBurgerIcon = signal(false);

  protected readonly $isAllowRefresher = signal(true);
  protected readonly $updateMainMap = signal(false);
  protected readonly updateMap$ = new Subject<boolean>();

  protected readonly $balanceBlock = computed(() =>
    this.state.$data()?.blocks.find(({ type }) => type === 'balance'),
  );
  protected readonly $isShowShtampsOnMain = computed(
    () => !this.state.$data()?.blocks.some(({ data }) => data?.some((stamps) => stamps.hide_block_on_main)),
  );

  constructor() {
    addIcons({ chevronDownOutline });
  }

  ngOnInit(): void {
    void this.getMainPage();
    this.salePoint.cityId$
      .pipe(filter(Boolean), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.getMainPage(true));
    this.mainPageUpdate.updateMainPageEvent$
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.getMainPage(true));
  }

  ionViewWillEnter(): void {
    if (this.$isMap()) this.updateMap$.next(true);
  }

  protected async doRefresh(event?: { target: RefresherComponent }): Promise<void> {
    await this.getMainPage(true);
    event?.target.hideRefresher();
  }

  protected async scroll({ target }: Event): Promise<void> {
    const { scrollTop } = await (target as HTMLIonContentElement).getScrollElement();
    this.$isAllowRefresher.set(scrollTop === 0);
  }

  protected onCountryNameClick(): void {
    void this.navigation.openSetCountryModal();
  }

  protected async onCityNameClick(): Promise<void> {
    this.$updateMainMap.set(false);
    await this.navigation.openCitiesListModal();
    if (this.$cityId() && this.$isMap()) this.$updateMainMap.set(true);
  }

  protected checkSliderShowMode({ slider_options }: MainPageBlock): boolean {
    return slider_options?.show_slider_mode === 'all' || slider_options?.show_slider_mode === 'main';
  }

  private async getMainPage(isForceCache = false): Promise<void> {
    try {
      await this.state.fetchMainPage(true, isForceCache, this.destroyRef);
    } catch (error) {
      console.error('[MainPageComponent]', error);
      this.appLoading.setIsSplashScreenVisible(false);
      return;
    }
    this.appLoading.setIsSplashScreenVisible(false);
    this.appLoading.setIsMainPageLoaded();
    if (!this.auth.isLogged) return;
    for (const { code } of this.cartStore.correctOrderTypes) {
      this.flexiblePaymentFlow
        .fetchFlexiblePaymentFlowSupported({ orderTypeCode: code, destroyRef: this.destroyRef })
        .catch((error: unknown) => console.error('[MainPageComponent]', error));
    }
  }
}
