import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { OrderCodeStateService } from '../../balance-card/order-code/order-code-state.service';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NetworkStatus } from '../../core/codes/app-codes';
import { NavigationService } from '../../core/navigation/navigation.service';
import { NetworkStateService } from '../../core/network/network-state.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { AcceptNotificationsService } from '../../login/accept-notifications/accept-notifications.service';
import { LoginRegistrationUtilsService } from '../../login/login-registration-utils.service';
import { readLoginSettings } from '../../login/login-settings';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { VkIdService } from '../../login/vk-id/vk-id.service';
import { RegisteredDeskLogoutService } from '../../order-options/table/registered-desk-logout.service';
import { OfflineStageService } from '../../state/acquiring-cards/offline-stage.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { MainMenuService } from '../../state/menus/main-menu.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

/**
 * What follows the start: finds out who the customer is and in which city he orders, and asks him what nobody else
 * knows.
 */
@Injectable({ providedIn: 'root' })
export class SettlingService extends ReadyServiceBase {
  protected readonly serviceName = 'SettlingService';
  private readonly authService = inject(AuthService);
  private readonly apiService = inject(ApiService);
  private readonly navigationService = inject(NavigationService);
  private readonly networkStateService = inject(NetworkStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly cartStore = inject(CartStore);
  private readonly orderStateService = inject(OrderStateService);
  private readonly mainMenuService = inject(MainMenuService);
  private readonly offlineStageService = inject(OfflineStageService);
  private readonly orderCodeStateService = inject(OrderCodeStateService);
  private readonly loginRegistrationUtilsService = inject(LoginRegistrationUtilsService);
  private readonly telegramMiniAppService = inject(TelegramMiniAppService);
  private readonly vkIdService = inject(VkIdService);
  private readonly acceptNotificationsService = inject(AcceptNotificationsService);
  private readonly registeredDeskLogoutService = inject(RegisteredDeskLogoutService);

  constructor() {
    super([]);
  }

  async settle(): Promise<void> {
    // Copies for later, which the first screen need not wait for.
    if (this.authService.isLogged) {
      void this.attempt('offline data', () => this.offlineStageService.cacheOfflineData());
    }
    // For the city of the last start, which is nearly always still the right one. Nobody has to wait for it.
    void this.attempt('main menu', () => this.mainMenuService.callApiMainMenu(null, true));
    await this.attempt('VK ID sign-in', () => this.finishVkIdSignIn());
    await this.attempt('city', () => this.settleCity());
    void this.attempt('menu of the city', () => this.followCity());
    void this.attempt('offline till code', () => this.getNewOfflineOrderCode());
    await this.telegramMiniAppService.auth();
    void this.attempt('last login', () => this.loginRegistrationUtilsService.finishLastLogin());
    if ((await firstValueFrom(this.orderStateService.getOrderState$())).deskNumber)
      this.registeredDeskLogoutService.startWatching();
    this.shopSettingsStateService.updateOrderTypes();
    void this.attempt('login hand-over', () => this.handOverLogin());
  }

  async getNewOfflineOrderCode(): Promise<void> {
    if (this.authService.isLogged) await this.orderCodeStateService.getNewOfflineOrderCode();
  }

  /** Goes on with a sign-in that left the app for its provider's page and has come back. */
  private async finishVkIdSignIn(): Promise<void> {
    if (!this.vkIdService.isReturning) return;
    // Only a clear "no" ends the login here. Without an answer it goes on, and the backend decides about his code.
    const settings = await this.apiService.getLoginSettings().catch(() => null);
    if (settings && !readLoginSettings(settings).login_vk_enabled) return;
    this.vkIdService.checkSearchParams();
    const vkIdAuthPayload = this.vkIdService.getPayload();
    if (!vkIdAuthPayload) return;
    if (!this.authService.isLogged) await this.navigationService.openLoginConfirmModal({ vkIdAuthPayload });
    this.vkIdService.forgetPayload();
  }

  private async settleCity(): Promise<void> {
    const cityId = await this.lastCity();
    if (cityId && !this.orderSalePointStateService.cityId) this.orderSalePointStateService.setCityId(cityId);
    const { cities, isMultiCitiesEnabled } = this.shopSettingsStateService.$settings();
    const { cityId: chosenId } = this.orderSalePointStateService;
    if (!isMultiCitiesEnabled) return;
    if (cities.some(({ id }) => id === chosenId)) return;
    if (!chosenId && cities.length === 1) return void this.cartStore.setCityId(cities[0].id);
    // The shop is no longer in his city.
    if (chosenId) void this.cartStore.setCityId(null);
    await this.navigationService.openCitiesListModal({ isMultiCitiesEnabled: true });
  }

  /** The city of the order in the backend. Without an answer, the one whose menus the device has loaded last. */
  private async lastCity(): Promise<string | null | undefined> {
    try {
      return (await this.serverStateService.get()).city_id;
    } catch (error) {
      // Waits for the network instead of asking the customer for his city.
      if (this.networkStateService.status === NetworkStatus.Error) {
        await this.networkStateService.connected();
        return this.lastCity();
      }
      console.error('[SettlingService] city', error);
      return this.mainMenuService.prepareCityId();
    }
  }

  private async followCity(): Promise<void> {
    const { cityId } = this.orderSalePointStateService;
    if (cityId && cityId !== (await this.mainMenuService.prepareCityId())) {
      await this.mainMenuService.callApiMainMenu(cityId, true);
    }
  }

  private async handOverLogin(): Promise<void> {
    if (!this.authService.isLogged) return;
    await this.authService.passLoginToTavik(this.apiService);
    await this.acceptNotificationsService.openModal();
  }
}
