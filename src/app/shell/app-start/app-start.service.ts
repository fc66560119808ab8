import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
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
import { RestartService } from '../../core/start/restart.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { StyleStateService } from '../../core/style/style-state.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { OfflineStageService } from '../../state/acquiring-cards/offline-stage.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { MainMenuService } from '../../state/menus/main-menu.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { SignupSettingsStateService } from '../../state/signup-settings/signup-settings-state.service';
import { OfflineService } from '../offline-page/offline.service';
import { HardwareBackService } from '../root/hardware-back.service';
import { type AppStart, readAppStart } from './app-start.records';
import { LangsService } from './langs.service';
import { LastStartService } from './last-start.service';

/** How long the first screen of a new customer may wait for the organisation's own words. */
const TEXTS_MS = 3000;

/** Fetches the organisation's configuration and spreads it over the app. */
@Injectable({ providedIn: 'root' })
export class AppStartService extends ReadyServiceBase {
  protected readonly serviceName = 'AppStartService';
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly platformService = inject(PlatformService);
  private readonly authService = inject(AuthService);
  private readonly apiService = inject(ApiService);
  private readonly apiCachedService = inject(ApiCachedService);
  private readonly answerCacheService = inject(AnswerCacheService);
  private readonly appStateService = inject(AppStateService);
  private readonly safeAreaService = inject(SafeAreaService);
  private readonly hardwareBackService = inject(HardwareBackService);
  private readonly navigationService = inject(NavigationService);
  private readonly networkStateService = inject(NetworkStateService);
  private readonly restartService = inject(RestartService);
  private readonly langsService = inject(LangsService);
  private readonly styleStateService = inject(StyleStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly signupSettingsStateService = inject(SignupSettingsStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly integrationSettingsStateService = inject(IntegrationSettingsStateService);
  private readonly mainMenuService = inject(MainMenuService);
  private readonly offlineService = inject(OfflineService);
  private readonly telegramMiniAppService = inject(TelegramMiniAppService);
  private readonly pushService = inject(PushService);
  private readonly startProgressService = inject(StartProgressService);
  private readonly lastStartService = inject(LastStartService);

  constructor() {
    super([inject(PlatformService), inject(AuthService), inject(OfflineStageService)]);
  }

  protected override async doInit(): Promise<void> {
    void this.safeAreaService.initSafeAreaChangedSub();
    await this.appStateService.init();
    this.telegramMiniAppService.initSettings();
    this.hardwareBackService.enable();
    // Never resolves while the customer has to choose a region: the app starts anew with his choice.
    await firstValueFrom(this.appStateService.readyToLoad());
    this.appStateService.setLoadingState();
    try {
      const [answer] = await Promise.all([
        this.request(),
        this.attempt('last start', () => this.recallLastStart()),
      ]);
      await this.configure(answer);
      this.lastStartService.mainPage = null;
      // Not `ready`: what waits for the start could lead the customer away from this page.
      if (this.isUpdateRequired) return await this.navigationService.redirectUpdate();
      this.initResolve();
    } catch (error) {
      this.appStateService.setLoadingErrorState();
      this.initReject(error);
    }
  }

  /** Whether the backend no longer serves this major version. One without a number is never refused. */
  private get isUpdateRequired(): boolean {
    const lowest = this.appSettingsStateService.major_app_version;
    const major = parseInt(this.globalWindow.APP_VERSION, 10);
    return !!major && lowest !== null && major < lowest;
  }

  /** Shows the customer what he saw last, while the backend is still being asked. */
  private async recallLastStart(): Promise<void> {
    try {
      const last = await this.lastStartService.read();
      if (!last) return;
      if (last.start.hasTextsApart) this.variablesStateService.setKestruneVariables(last.texts);
      else this.variablesStateService.setVariables(last.start.app_variables);
      this.spread(last.start);
      if (last.menus) this.mainMenuService.setSideAndBottomMenu(last.menus);
    } finally {
      this.startProgressService.recalled.reach();
    }
  }

  /** Takes the settings of the last start only where there is no connection. */
  private async request(): Promise<AppStart> {
    const isOffline = this.networkStateService.status === NetworkStatus.Error;
    const lastAnswer = isOffline && (await this.apiCachedService.appStart());
    if (lastAnswer) void this.startAgainWithNetwork();
    return readAppStart(
      lastAnswer ||
        (await this.apiService.appStart(
          startRequest(
            this.globalWindow,
            this.platformService,
            this.authService.getToken(),
            this.pushService.supportCommandAlive(),
          ),
        )),
    );
  }

  /** With the settings of the last start only the till code is shown: the app starts anew once there is a network. */
  private async startAgainWithNetwork(): Promise<void> {
    this.offlineService.isStartLost.set(true);
    await this.networkStateService.connected();
    await this.restartService.restart();
  }

  private async configure(answer: AppStart): Promise<void> {
    if (answer.hasTextsApart) await this.fetchTexts();
    else this.variablesStateService.setVariables(answer.app_variables);
    this.spread(answer);
  }

  /**
   * The texts of the last start are good until the new ones come, however late. A first start waits for them a moment,
   * so that no words change under the customer's eyes; without any, the app still has its own.
   */
  private async fetchTexts(): Promise<void> {
    const lastTexts = await this.langsService.findLast();
    if (lastTexts) this.variablesStateService.setKestruneVariables(lastTexts);
    const arrival = untilDone(async () => {
      const { data } = await firstValueFrom(this.langsService.findOne(this.globalWindow.ORGANIZATION_ID));
      this.variablesStateService.setKestruneVariables(data.data);
    });
    if (!lastTexts) await Promise.race([arrival, new Promise((resolve) => setTimeout(resolve, TEXTS_MS))]);
  }

  private spread(answer: AppStart): void {
    this.styleStateService.setStyle(answer.style);
    if (answer.signup_settings) this.signupSettingsStateService.setData(answer.signup_settings);
    this.appSettingsStateService.setData(answer.app_settings);
    this.answerCacheService.timeToLive = this.appSettingsStateService.cache_ttl;
    this.shopSettingsStateService.setSettings(answer.shop_settings);
    this.integrationSettingsStateService.setSettings(answer.integration_settings);
  }
}
