import { Injectable, Injector, inject } from '@angular/core';
import { filter, firstValueFrom } from 'rxjs';
import { PushService } from '../../content/push.service';
import { DeparturesService } from '../../core/auth/departures.service';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { untilDone } from '../../core/api/until-done';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { PlatformService } from '../../core/platform/platform.service';
import { idle } from '../../core/start/idle';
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
import { AppStartService } from '../app-start/app-start.service';
import { SettlingService } from '../app-start/settling.service';
import { PlatformConfigService } from './platform-config.service';

/** What some shells put on the page; none of them has all of it. */
interface ShellKeyboard {
  disableScrollingInShrinkView?(isDisabled: boolean): void;
  setResizeMode?(mode: string): void;
}

/** Brings the app up, and offers a way out when that fails. */
@Injectable({ providedIn: 'root' })
export class BootstrapService extends ReadyServiceBase {
  protected readonly serviceName = 'BootstrapService';
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly injector = inject(Injector);
  private readonly platformService = inject(PlatformService);
  private readonly platformConfigService = inject(PlatformConfigService);
  private readonly metricaService = inject(MetricaService);
  private readonly appStartService = inject(AppStartService);
  private readonly pushService = inject(PushService);
  private readonly alertService = inject(AlertService);
  private readonly cartStorageService = inject(CartStorageService);
  private readonly departuresService = inject(DeparturesService);
  private readonly orderService = inject(OrderService);
  private readonly navigationService = inject(NavigationService);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly unreadMessagesService = inject(UnreadMessagesService);
  private readonly orgService = inject(OrgService);
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly settingsService = inject(SettingsService);
  private readonly settlingService = inject(SettlingService);
  private readonly styleStateService = inject(StyleStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly startProgressService = inject(StartProgressService);

  constructor() {
    super();
  }

  /** Behind the phone's clock lies the header: on a dark one nobody could read black figures. */
  get isLightStatusBarBackground(): boolean {
    const { isVaskeline, isPomvery, isMiravelle, isKorvedun, isNebrisk } = this.orgService;
    const header = this.styleStateService.getNavBackgroundColor();
    const isHeaderDark = !!header && isDarkColor(header);
    return !(isHeaderDark || isVaskeline || isPomvery || isMiravelle || isKorvedun || isNebrisk);
  }

  /** The splash has a colour of its own. On a slow phone it may be gone by the time this is asked. */
  private get statusBarColor(): string {
    const elementColor = this.styleStateService.getElementBackgroundColor();
    return this.appLoadingStateService.$isSplashScreenVisible()
      ? elementColor
      : (this.styleStateService.getNavBackgroundColor() ?? elementColor);
  }

  /**
   * The start in its order. Each service that it needs has waited for those below it: first come the phone and what it
   * has stored, then the organisation and the customer (`AuthService`), then the way to the backend (`ApiHelperService`).
   * `StartProgressService` tells everybody else how far it has come.
   */
  protected override async doInit(): Promise<void> {
    this.platformConfigService.configure();
    await this.platformConfigService.configurePlugins();
    try {
      // What the customer saw last, if there was a last time, and then today's settings.
      await this.appStartService.ready();
    } catch {
      // The cause has been reported. The question waits for open sheets: one may show the till code of the last start.
      await this.navigationService.allClosed();
      return this.updateAndRestart();
    }
    // What is there for the first screen gets drawn first: on a cheap phone the rest would hold it back.
    await idle(this.globalWindow);
    let orderRestored: Promise<void>;
    try {
      orderRestored = this.cartStorageService.init();
      this.orderService.init();
    } catch (error) {
      return this.initReject(error);
    }
    this.initResolve();
    this.startProgressService.started.reach();
    this.startWhatRunsBeside();

    await Promise.all([orderRestored, this.settlingService.settle()]);
    this.startProgressService.settled.reach();
    await this.resumeOrder();
  }

  /** Asks the customer whether to try again. When the phone's back button closes the question, it comes again. */
  async updateAndRestart(): Promise<void> {
    const again = await this.alertService.confirm({
      header: this.variablesStateService.getVariable('bootstrapLoadError.header'),
      message: this.variablesStateService.getVariable('bootstrapLoadError.message'),
    });
    if (again === undefined) return this.updateAndRestart();
    if (again) await this.navigationService.mainWithReload();
    else await this.platformService.exitApp();
  }

  /** Nobody waits for any of it, and a phone that refuses some of it can sell food all the same. */
  private startWhatRunsBeside(): void {
    void this.attempt('analytics', () => this.metricaService.trackStart('icon'));
    void this.attempt('status bar', () =>
      this.platformService.fixStatusBar(this.statusBarColor, this.isLightStatusBarBackground),
    );
    setTimeout(() => this.keepPageStillUnderKeyboard(), 2500);
    void this.pushService.init();
    this.departuresService.tellAll();
    void this.attempt('marketing', () => this.startMarketing());
    void this.unreadMessagesService.init();
  }

  /** Begins only when the first screen shows, so as not to slow it down. */
  private async startMarketing(): Promise<void> {
    await firstValueFrom(
      this.appLoadingStateService.isSplashScreenVisible$.pipe(filter((isVisible) => !isVisible)),
    );
    await this.marketingEventsService.init();
  }

  /** The app may have been killed while an order was on its way. Only then the start needs the code for orders. */
  private async resumeOrder(): Promise<void> {
    if (!this.settingsService.get('openOrder')) return;
    const { OrderPlacingService } = await untilDone(
      () => import('../../cart/order-placing/order-placing.service'),
    );
    await this.injector.get(OrderPlacingService).resume();
  }

  private keepPageStillUnderKeyboard(): void {
    const { Keyboard } = this.globalWindow as { Keyboard?: ShellKeyboard };
    Keyboard?.disableScrollingInShrinkView?.(true);
    Keyboard?.setResizeMode?.('body');
  }
}
