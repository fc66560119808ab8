import { Injectable, Injector, inject } from '@angular/core';
import { filter, firstValueFrom } from 'rxjs';
import { PushService } from '../../content/push.service';
import { isConnectionWarning } from '../../core/api/records/api-response-envelope';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { DeparturesService } from '../../core/auth/departures.service';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { PlatformService } from '../../core/platform/platform.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { StartProgressService } from '../../core/start/start-progress.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { SettingsService } from '../../core/storage/settings.service';
import { isDarkColor } from '../../core/style/is-dark-color';
import { StyleStateService } from '../../core/style/style-state.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { OrderService } from '../../state/order/order.service';
import { CartStorageService } from '../../state/shop-cart/cart-storage.service';
import { UnreadMessagesService } from '../../state/unread-messages/unread-messages.service';
import { OfflineService } from '../offline-page/offline.service';
import { AppStartService } from '../app-start/app-start.service';
import { PlatformConfigService } from './platform-config.service';

/** What some shells put on the page; none of them has all of it. */
interface ShellKeyboard {
  disableScrollingInShrinkView?(isDisabled: boolean): void;
  setResizeMode?(mode: string): void;
}

/** Brings the app up once the organisation is known, and offers a way out when that fails. */
@Injectable({ providedIn: 'root' })
export class BootstrapService extends ReadyServiceBase {
  protected readonly serviceName = 'BootstrapService';
  private readonly window = inject(GlobalWindowToken);
  private readonly injector = inject(Injector);
  private readonly platform = inject(PlatformService);
  private readonly platformConfig = inject(PlatformConfigService);
  private readonly metrica = inject(MetricaService);
  private readonly appStart = inject(AppStartService);
  private readonly push = inject(PushService);
  private readonly alerts = inject(AlertService);
  private readonly auth = inject(AuthService);
  private readonly cart = inject(CartStorageService);
  private readonly departures = inject(DeparturesService);
  private readonly order = inject(OrderService);
  private readonly navigation = inject(NavigationService);
  private readonly marketingEvents = inject(MarketingEventsService);
  private readonly unreadMessages = inject(UnreadMessagesService);
  private readonly org = inject(OrgService);
  private readonly appState = inject(AppStateService);
  private readonly appLoading = inject(AppLoadingStateService);
  private readonly settings = inject(SettingsService);
  private readonly style = inject(StyleStateService);
  private readonly offline = inject(OfflineService);
  private readonly texts = inject(VariablesStateService);
  private readonly progress = inject(StartProgressService);

  constructor() {
    super();
  }

  /** Behind the phone's clock lies the header: on a dark one nobody could read black figures. */
  get isLightStatusBarBackground(): boolean {
    const { isVaskeline, isPomvery, isMiravelle, isKorvedun, isNebrisk } = this.org;
    const header = this.style.getNavBackgroundColor();
    const isHeaderDark = !!header && isDarkColor(header);
    return !(isHeaderDark || isVaskeline || isPomvery || isMiravelle || isKorvedun || isNebrisk);
  }

  /** A slow phone may have left the splash by now, and with it the splash's colour. */
  private get statusBarColor(): string {
    const elementColor = this.style.getElementBackgroundColor();
    return this.appLoading.$isSplashScreenVisible()
      ? elementColor
      : (this.style.getNavBackgroundColor() ?? elementColor);
  }

  protected override async doInit(): Promise<void> {
    await firstValueFrom(this.appState.readyToLoad());
    this.platformConfig.configure();
    await this.platformConfig.configurePlugins();
    try {
      await this.appStart.ready();
    } catch (failure) {
      // App start has reported the cause; here only the customer's next step matters. Where no answer came at all he
      // may still show his till code, which a question would cover.
      if (isConnectionWarning(failure)) this.offline.isStartLost.set(true);
      else await this.updateAndRestart();
      return;
    }
    try {
      await this.metrica.trackStart('icon');
      await this.platform.fixStatusBar(this.statusBarColor, this.isLightStatusBarBackground);
    } catch (error) {
      // A phone that refuses either can sell food all the same.
      console.error('[BootstrapService]', error);
    }
    setTimeout(() => this.keepPageStillUnderKeyboard(), 2500);
    await this.startServices();
  }

  /** Asks whether to try again. Only a pressed "No" leaves the app: something else may remove the question. */
  async updateAndRestart(): Promise<void> {
    const again = await this.alerts.confirm({
      header: this.texts.getVariable('bootstrapLoadError.header'),
      message: this.texts.getVariable('bootstrapLoadError.message'),
    });
    if (again === true) await this.navigation.mainWithReload();
    if (again === false) await this.platform.exitApp();
  }

  private async startServices(): Promise<void> {
    try {
      this.cart.init();
      this.order.init();
      this.initResolve();
      this.progress.started.reach();
      void this.push.init();
      void this.departures.tellAll(this.auth);
      this.startMarketing().catch((error: unknown) => console.error('[BootstrapService] Marketing', error));
      void this.unreadMessages.init();
      this.resumeOrder().catch((error: unknown) => console.error('[BootstrapService] An open order', error));
    } catch (error) {
      this.initReject(error);
    }
  }

  /** The customer sees his first screen before anybody is told of it. */
  private async startMarketing(): Promise<void> {
    await firstValueFrom(this.appLoading.isSplashScreenVisible$.pipe(filter((isVisible) => !isVisible)));
    await this.marketingEvents.init();
  }

  /** The app may have been killed while an order was on its way. Only then the start needs the code for orders. */
  private async resumeOrder(): Promise<void> {
    if (!this.settings.get('openOrder')) return;
    await Promise.all([this.progress.orderRestored.ready(), this.progress.asked.ready()]);
    const { OrderPlacingService } = await import('../../cart/order-placing/order-placing.service');
    await this.injector.get(OrderPlacingService).resume();
  }

  private keepPageStillUnderKeyboard(): void {
    const { Keyboard } = this.window as { Keyboard?: ShellKeyboard };
    Keyboard?.disableScrollingInShrinkView?.(true);
    Keyboard?.setResizeMode?.('body');
  }
}
