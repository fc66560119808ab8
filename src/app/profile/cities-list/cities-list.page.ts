/*
 * Lets the customer mark a city and applies it only when he confirms. The mark lives in $cityId,
 * apart from the city in OrderSalePointStateService, so marking alone changes nothing outside the
 * page. Confirming runs in a fixed order: ask about a filled cart, drop what belongs to the old
 * city, store the new one while the cart is cleared, fetch its menus, close. A failure on the way
 * leaves the list open with the mark in place.
 */
import { Component, ElementRef, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { ChoiceComponent } from '../../core/field/choice.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { CacheStateService } from '../../core/screen-state/cache-state.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { MainMenuService } from '../../state/menus/main-menu.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import type { City } from '../../state/shop-settings/shop-settings';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

/** The city decides menus, places and prices; a change of it starts the order anew. */
@MarketingPageVisit('cities-list-modal')
@Component({
  selector: 'app-cities-list-page',
  imports: [ChoiceComponent, RadioGroupDirective, SheetComponent, VarTextPipe],
  templateUrl: './cities-list.page.html',
})
export class CitiesListPage implements ViewWillEnter {
  private readonly alertService = inject(AlertService);
  private readonly cacheStateService = inject(CacheStateService);
  private readonly cartStore = inject(CartStore);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly mainMenuService = inject(MainMenuService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly $cities = computed(() => this.shopSettingsStateService.$settings().cities);
  /**
   * Starts at the current city, so confirming without a new mark applies the same city again and
   * still begins a new order.
   */
  protected readonly $cityId = signal(this.orderSalePointStateService.cityId);
  /**
   * Read once at creation and not updated afterwards, unlike the check in canDismiss.
   */
  protected readonly canLeave = !!this.orderSalePointStateService.cityId;
  protected readonly $isSaving = signal(false);
  /**
   * Filled by markCity alone: it stays null when the customer confirms the city that was marked
   * from the start.
   */
  private cityName: string | null = null;

  ionViewWillEnter(): void {
    // Outside an Ionic modal there is no such element, and the guard is skipped. The function is
    // asked at every attempt to close, so it lets the sheet go as soon as a city is stored.
    const sheet = this.host.closest('ion-modal');
    // Without a city there are no menus, places and prices to go back to.
    if (sheet) sheet.canDismiss = async () => !!this.orderSalePointStateService.cityId;
    void this.metricaService.trackOpenCityModal();
  }

  protected markCity({ id, name }: City): void {
    this.$cityId.set(id);
    this.cityName = name;
  }

  protected async chooseCity(): Promise<void> {
    // An empty cart, with a count of 0, needs no question. A refusal, or undefined when no answer
    // was given, ends here before anything has changed.
    if (this.orderCartStateService.count && !(await this.mayEmptyCart())) return;
    this.$isSaving.set(true);
    try {
      await this.changeCity(this.$cityId());
      // Reached only after the menus have loaded. By then the city is stored, so canDismiss
      // agrees.
      await this.navigationService.closeModal();
    } catch (error) {
      console.error('[CitiesListPage]', error);
      // The list stays open, so that the customer can press again.
      void this.alertService.error(error);
    } finally {
      // Runs after success and failure alike; otherwise a failed attempt would leave the page in
      // its saving state.
      this.$isSaving.set(false);
    }
  }

  /** Asks first, since another city empties the cart. */
  private mayEmptyCart(): Promise<boolean | undefined> {
    return this.alertService.confirm({
      message: this.variablesStateService.getVariable('showCartPage.clearCartMessage'),
      noText: this.variablesStateService.getVariable('global.cancelLabel'),
      yesText: this.variablesStateService.getVariable('global.clearLabel'),
    });
  }

  /**
   * Rejects when the city, the cart or the menus fail, and leaves the message to chooseCity. Steps
   * already done are not undone: if '2' was stored and its menus failed, a second press finds the
   * id equal, skips forgetPlaces and fetches the menus again.
   */
  private async changeCity(cityId: string | null): Promise<void> {
    this.cacheStateService.clearCacheWhenCityChanged();
    if (cityId !== this.orderSalePointStateService.cityId) this.forgetPlaces();
    void this.metricaService.trackSelectedCity(this.cityName);
    // Both without waiting for the backend: without a connection, the old order must not stay with the new city.
    await Promise.all([this.cartStore.setCityId(cityId), this.cartStore.clear(false)]);
    // Comes after the city is set, so a rejected setCityId ends the change before any menus are
    // asked for.
    await this.mainMenuService.callApiMainMenu(cityId, true);
  }

  /** To be called before the city changes: the last places are stored under the current one. */
  private forgetPlaces(): void {
    this.orderSalePointStateService.setDeliveryAddressId(null);
    this.orderSalePointStateService.setDeliverySalePointId(null);
    this.chooseAddressService.setStoragePoint('lastDeliveryAddresses', null);
    this.chooseAddressService.setStoragePoint('lastSalePoints', null);
  }
}
