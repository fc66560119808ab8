import { DestroyRef, Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { OrderCodeStateService } from '../../balance-card/order-code/order-code-state.service';
import { PushService } from '../../content/push.service';
import { AnswerCacheService } from '../../core/api/answer-cache.service';
import { ApiCachedService } from '../../core/api/api-cached.service';
import { ApiService } from '../../core/api/api.service';
import { startRequest } from '../../core/api/start-request';
import { untilDone } from '../../core/api/until-done';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { NetworkStatus } from '../../core/codes/app-codes';
import { IntegrationSettingsStateService } from '../../core/integration-settings/integration-settings-state.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { NetworkStateService } from '../../core/network/network-state.service';
import { PlatformService } from '../../core/platform/platform.service';
import { SafeAreaService } from '../../core/platform/safe-area.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { StartProgressService } from '../../core/start/start-progress.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { StyleStateService } from '../../core/style/style-state.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AcceptNotificationsService } from '../../login/accept-notifications/accept-notifications.service';
import { LoginSettings } from '../../login/login-settings';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { VkIdService } from '../../login/vk-id/vk-id.service';
import { RegisteredDeskLogoutService } from '../../order-options/table/registered-desk-logout.service';
import { OfflineStageService } from '../../state/acquiring-cards/offline-stage.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { MainMenuService } from '../../state/menus/main-menu.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { SignupSettingsStateService } from '../../state/signup-settings/signup-settings-state.service';
import { OfflineService } from '../offline-page/offline.service';
import { HardwareBackService } from '../root/hardware-back.service';
import { AppStartResponse } from './app-start.records';
import { LangsService } from './langs.service';
import { LastStartService } from './last-start.service';
import { isUpdateRequired } from './major-version';

/** How long the first screen of a new customer may wait for the organisation's own words. */
const TEXTS_MS = 3000;

/** Fetches the organisation's configuration, spreads it over the app and settles what depends on it. */
@Injectable({ providedIn: 'root' })
export class AppStartService extends ReadyServiceBase {
  protected readonly serviceName = 'AppStartService';
  private readonly window = inject(GlobalWindowToken);
  private readonly destroyRef = inject(DestroyRef);
  private readonly platform = inject(PlatformService);
  private readonly auth = inject(AuthService);
  private readonly api = inject(ApiService);
  private readonly apiCached = inject(ApiCachedService);
  private readonly answerCache = inject(AnswerCacheService);
  private readonly appState = inject(AppStateService);
  private readonly safeArea = inject(SafeAreaService);
  private readonly hardwareBack = inject(HardwareBackService);
  private readonly navigation = inject(NavigationService);
  private readonly network = inject(NetworkStateService);
  private readonly langs = inject(LangsService);
  private readonly style = inject(StyleStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly appSettings = inject(AppSettingsStateService);
  private readonly signupSettings = inject(SignupSettingsStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly integrationSettings = inject(IntegrationSettingsStateService);
  private readonly serverState = inject(ServerStateService);
  private readonly orderSalePoint = inject(OrderSalePointStateService);
  private readonly orderState = inject(OrderStateService);
  private readonly mainMenu = inject(MainMenuService);
  private readonly offline = inject(OfflineService);
  private readonly offlineStage = inject(OfflineStageService);
  private readonly orderCode = inject(OrderCodeStateService);
  private readonly telegram = inject(TelegramMiniAppService);
  private readonly vkId = inject(VkIdService);
  private readonly acceptNotifications = inject(AcceptNotificationsService);
  private readonly deskWatch = inject(RegisteredDeskLogoutService);
  private readonly push = inject(PushService);
  private readonly progress = inject(StartProgressService);
  private readonly lastStart = inject(LastStartService);

  constructor() {
    super([inject(PlatformService), inject(AuthService), inject(OfflineStageService)]);
  }

  async getNewOfflineOrderCode(): Promise<void> {
    if (this.auth.isLogged) await this.orderCode.getNewOfflineOrderCode(this.destroyRef);
  }

  protected override async doInit(): Promise<void> {
    void this.safeArea.initSafeAreaChangedSub();
    await this.appState.init();
    this.telegram.initSettings();
    this.hardwareBack.enable();
    await firstValueFrom(this.appState.readyToLoad());

    await this.start();
    if (this.isUpdateRequired) return;
    // For the city of the last start, which is nearly always still the right one. Nobody has to wait for it.
    void this.attempt('main menu', () => this.mainMenu.callApiMainMenu(null, true));
    await this.attempt('VK ID sign-in', () => this.finishVkIdSignIn());
    await this.attempt('city', () => this.settleCity());
    void this.attempt('menu of the city', () => this.followCity());
    void this.attempt('offline till code', () => this.getNewOfflineOrderCode());
    await this.telegram.auth();
    this.progress.asked.reach();
    if ((await firstValueFrom(this.orderState.getOrderState$())).deskNumber) this.deskWatch.startWatching();
    this.shopSettings.updateOrderTypes();
    void this.attempt('login hand-over', () => this.handOverLogin());
  }

  private get isWithoutNetwork(): boolean {
    return this.network.status === NetworkStatus.Error;
  }

  private get isUpdateRequired(): boolean {
    return isUpdateRequired(this.window.APP_VERSION, this.appSettings.major_app_version);
  }

  /** Runs a step that the app can do without. A customer is never kept out because one of them failed. */
  private async attempt(name: string, step: () => Promise<unknown>): Promise<void> {
    try {
      await step();
    } catch (error) {
      console.error(`[AppStartService] ${name}`, error);
    }
  }

  private async start(): Promise<void> {
    this.appState.setLoadingState();
    try {
      const [answer] = await Promise.all([
        this.request(),
        this.attempt('last start', () => this.recallLastStart()),
      ]);
      await this.configure(answer);
      this.lastStart.mainPage = null;
      // The start ends here: whatever waits for it could lead the customer past the page.
      if (this.isUpdateRequired) return await this.navigation.redirectUpdate();
      if (this.auth.isLogged) {
        // Copies for later, which the first screen need not wait for.
        void this.attempt('offline data', () => this.offlineStage.cacheOfflineData());
      }
      this.initResolve();
      this.progress.configured.reach();
    } catch (error) {
      this.appState.setLoadingErrorState();
      this.initReject(error);
    }
  }

  /** Shows the customer what he saw last, while the backend is still being asked. */
  private async recallLastStart(): Promise<void> {
    try {
      const last = await this.lastStart.read();
      if (!last) return;
      if (last.start.app_settings.use_kestrune_variables) this.texts.setKestruneVariables(last.texts);
      else this.texts.setVariables(last.start.app_variables);
      this.spread(last.start);
      if (last.menus) this.mainMenu.setSideAndBottomMenu(last.menus);
    } finally {
      this.progress.recalled.reach();
    }
  }

  private async request(): Promise<AppStartResponse> {
    const isConnected = !this.isWithoutNetwork;
    try {
      const answer = await this.api.appStart<AppStartResponse>(
        startRequest(this.window, this.platform, this.auth.getToken(), this.push.supportCommandAlive()),
      );
      // Then it comes from the device. Settings of another day are good for his till code.
      if (!isConnected) this.offline.isStartLost.set(true);
      return answer;
    } catch (failure) {
      if (isConnected && (await this.offline.isBackSoon())) return this.request();
      // Out of reach, silent or unwilling: with the settings of the last start most of the app still works.
      const lastAnswer = await this.apiCached.appStart<AppStartResponse>();
      if (!lastAnswer) throw failure;
      if (this.isWithoutNetwork) this.offline.isStartLost.set(true);
      return lastAnswer;
    }
  }

  private async configure(answer: AppStartResponse): Promise<void> {
    if (answer.app_settings.use_kestrune_variables) await this.fetchTexts();
    else this.texts.setVariables(answer.app_variables);
    this.spread(answer);
  }

  /**
   * The texts of the last start are good until the new ones come, however late. A first start waits for them a moment,
   * so that no words change under the customer's eyes; without any, the app still has its own.
   */
  private async fetchTexts(): Promise<void> {
    const lastTexts = await this.langs.findLast();
    if (lastTexts) this.texts.setKestruneVariables(lastTexts);
    const fetch = async () => {
      const { data } = await firstValueFrom(this.langs.findOne(this.window.ORGANIZATION_ID));
      this.texts.setKestruneVariables(data.data);
    };
    const arrival = fetch().catch((error: unknown) => {
      console.error('[AppStartService] texts', error);
      void untilDone(fetch);
    });
    if (!lastTexts) await Promise.race([arrival, new Promise((resolve) => setTimeout(resolve, TEXTS_MS))]);
  }

  private spread(answer: AppStartResponse): void {
    this.style.setStyle(answer.style);
    if (answer.signup_settings) this.signupSettings.setData(answer.signup_settings);
    this.appSettings.setData(answer.app_settings);
    this.answerCache.timeToLive = this.appSettings.cache_ttl;
    this.shopSettings.setSettings(answer.shop_settings);
    this.integrationSettings.setSettings(answer.integration_settings);
  }

  /** Goes on with a sign-in that left the app for its provider's page and has come back. */
  private async finishVkIdSignIn(): Promise<void> {
    if (!this.vkId.isReturning) return;
    // He has just come from there. Without an answer it is still the backend that takes his code or not.
    const settings = await this.api.getLoginSettings<LoginSettings>().catch(() => null);
    if (settings && !settings.login_vk_enabled) return;
    this.vkId.checkSearchParams();
    const vkIdAuthPayload = this.vkId.getPayload();
    if (!vkIdAuthPayload) return;
    if (!this.auth.isLogged) await this.navigation.openLoginConfirmModal({ vkIdAuthPayload });
    this.vkId.forgetPayload();
  }

  private async settleCity(): Promise<void> {
    const cityId = await this.lastCity();
    if (cityId && !this.orderSalePoint.cityId) this.orderSalePoint.setCityId(cityId);
    if (this.orderSalePoint.cityId || this.offline.isStartLost()) return;
    if (this.shopSettings.$settings().isMultiCitiesEnabled) {
      await this.navigation.openCitiesListModal({ isMultiCitiesEnabled: true });
    }
  }

  /** The backend keeps it with the order. Should it not answer, the device knows whose menus it has loaded. */
  private async lastCity(): Promise<string | null | undefined> {
    try {
      return (await this.serverState.get()).city_id;
    } catch (error) {
      console.error('[AppStartService] city', error);
      return this.mainMenu.prepareCityId();
    }
  }

  private async followCity(): Promise<void> {
    const { cityId } = this.orderSalePoint;
    if (cityId && cityId !== (await this.mainMenu.prepareCityId())) {
      await this.mainMenu.callApiMainMenu(cityId, true);
    }
  }

  private async handOverLogin(): Promise<void> {
    if (!this.auth.isLogged) return;
    await this.auth.passLoginToTavik(this.api);
    await this.acceptNotifications.openModal();
  }
}
