import { Injectable, Injector, inject } from '@angular/core';
import { Subject } from 'rxjs';
import type { ApiService } from '../api/api.service';
import { OPERATIONS } from '../api/operations';
import { ApiResponseEnvelope } from '../api/records/api-response-envelope';
import { BuyerInfo } from '../api/records/buyer-info';
import { AppStateService } from '../app-state/app-state.service';
import { MarketingEventsService } from '../marketing/marketing-events.service';
import { NavigationService } from '../navigation/navigation.service';
import { AlertService } from '../overlay/alert.service';
import { PreviewContextService } from '../start/preview-context.service';
import { ReadyServiceBase } from '../start/ready-service.base';
import { GlobalWindowToken, StoragePrefixToken } from '../start/tokens';
import { GuidService } from '../storage/guid.service';
import { SettingsService } from '../storage/settings.service';
import { StorageService } from '../storage/storage.service';

const loginFlag = 'isClientBuyerLogin';
/** The codes that the offline page shows for the till. */
const tillCodesKey = 'codeTemplateHtml';
/** Leaves an error alert the time to close before the page goes. */
const reloadDelayMs = 500;

/** Who the backend talks to: the device by its token, and whether its customer has logged in. */
@Injectable({ providedIn: 'root' })
export class AuthService extends ReadyServiceBase {
  protected readonly serviceName = 'AuthService';

  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly settings = inject(SettingsService);
  private readonly storage = inject(StorageService);
  private readonly storagePrefix = inject(StoragePrefixToken);
  private readonly appStateService = inject(AppStateService);
  private readonly previewContext = inject(PreviewContextService);
  private readonly guidService = inject(GuidService);
  private readonly alertService = inject(AlertService);
  // Fetched when needed: pages and sheets need this service in their turn.
  private readonly injector = inject(Injector);

  /** Tells of each finished login and logout. */
  readonly loginChanged$ = new Subject<void>();
  /** The customer's data, fresh from the backend after each login and each start. */
  readonly customerLoaded$ = new Subject<BuyerInfo>();

  private token = '';
  private loggedIn = false;
  private reloadStarted = false;
  private handOver?: Promise<void>;

  constructor() {
    super([inject(SettingsService)]);
  }

  protected override async doInit(): Promise<void> {
    await this.appStateService.init();
    const previewToken = this.previewContext.envParams.t;
    const tokenSetting = `token${this.globalWindow.ORGANIZATION_ID}`;
    if (previewToken) void this.settings.set(loginFlag, 'true');
    const storedToken = (this.settings.get(tokenSetting) || this.settings.get('token')) as string | null;
    const token = previewToken || storedToken;
    if (token) {
      this.token = token;
      this.loggedIn = String(this.settings.get(loginFlag)) === 'true';
    } else {
      this.token = this.globalWindow.FIRST_START?.token ?? this.guidService.random();
      void this.settings.set(loginFlag, 'false');
      void this.settings.set(tokenSetting, this.token);
    }
    this.initResolve();
  }

  get isLogged(): boolean {
    return this.loggedIn;
  }

  getToken(): string {
    return this.token;
  }

  async login(): Promise<void> {
    this.loggedIn = true;
    this.handOver = undefined;
    await this.settings.set(loginFlag, 'true');
    this.loginChanged$.next();
  }

  logout(): void {
    void this.forgetCustomer().then(() => this.loginChanged$.next());
  }

  /**
   * Logs out and starts the app again, once per run, however many failures ask for it. It resolves
   * before the reload, so that a change of region can store its choice in between.
   */
  async logoutWithReload(errorText?: string): Promise<void> {
    if (this.reloadStarted) return;
    this.reloadStarted = true;
    const forgotten = this.forgetCustomer();
    if (errorText) await this.alertService.error(errorText);
    await forgotten;
    this.loginChanged$.next();
    setTimeout(() => void this.navigationService.mainWithReload(), reloadDelayMs);
  }

  /** For pages that only make sense for a customer. Tells whether he was logged in when they asked. */
  async redirectMainUnlogged(): Promise<boolean> {
    const wasLogged = this.isLogged;
    if (!wasLogged) {
      await this.navigationService.main();
      await this.navigationService.openLoginModal({ isFromOrder: false });
    }
    return wasLogged;
  }

  /** True when the customer is logged in, before or through the sheet that this opens. */
  async suggestLoginIfUnlogged(isMainFirst = false): Promise<boolean> {
    if (this.isLogged) return true;
    if (isMainFirst) await this.navigationService.main();
    // A sheet that is open already answers with an empty record, which is not a login.
    return (await this.navigationService.openLoginModal({ isFromOrder: false })) === true;
  }

  /**
   * Once per login, although a start in which the customer logs in asks for it as well. The backend's client is handed
   * in, because it needs this service itself.
   */
  passLoginToTavik(apiService: ApiService): Promise<void> {
    return (this.handOver ??= this.handOverCustomer(apiService));
  }

  private async handOverCustomer(apiService: ApiService): Promise<void> {
    try {
      const buyer = await apiService.buyerInfo<ApiResponseEnvelope & BuyerInfo>(true);
      this.customerLoaded$.next(buyer);
      this.injector
        .get(MarketingEventsService)
        .getEvents()
        .authorize({
          phone: buyer.phone,
          email: buyer.email || null,
          firstName: buyer.name || null,
          lastName: buyer.surname || null,
          secondName: buyer.middle_name || null,
          userId: buyer.id || null,
        });
    } catch (error) {
      // The customer is logged in all the same.
      console.error('[AuthService] login hand-over', error);
    }
  }

  private async forgetCustomer(): Promise<void> {
    this.loggedIn = false;
    this.previewContext.removeToken();
    await Promise.all([
      this.settings.remove('cart'),
      // The next customer's order must not go to the last one's home.
      this.settings.remove('lastDeliveryAddresses'),
      this.settings.remove('unsentOrderState'),
      this.settings.remove('openOrder'),
      this.settings.remove('sentGift'),
      this.removeStoredAnswers().catch((error: unknown) =>
        console.error('[AuthService] the stored answers could not be removed', error),
      ),
    ]);
    // Only now: an app killed in between starts as the same customer's, not as a guest's with his remains.
    await Promise.all([this.settings.remove('token'), this.settings.set(loginFlag, 'false')]);
  }

  /** What the backend told about this customer must not greet the next one. */
  private async removeStoredAnswers(): Promise<void> {
    const personalKeys = Object.entries(OPERATIONS)
      .filter(([, { personal }]) => personal)
      .map(([operation]) => this.storagePrefix + operation);
    const { keys } = await this.storage.keys();
    const ownKeys = keys.filter(
      (key) =>
        key === tillCodesKey || personalKeys.some((start) => key === start || key.startsWith(`${start}_`)),
    );
    await Promise.all(ownKeys.map((key) => this.storage.remove(key)));
  }

  private get navigationService(): NavigationService {
    return this.injector.get(NavigationService);
  }
}
