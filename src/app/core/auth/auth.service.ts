import { Injectable, Injector, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { type BuyerInfo, readBuyer } from '../api/records/buyer-info';
import { AppStateService } from '../app-state/app-state.service';
import { MarketingEventsService } from '../marketing/marketing-events.service';
import { NavigationService } from '../navigation/navigation.service';
import { AlertService } from '../overlay/alert.service';
import { PreviewContextService } from '../start/preview-context.service';
import { ReadyServiceBase } from '../start/ready-service.base';
import { GlobalWindowToken } from '../start/tokens';
import { GuidService } from '../storage/guid.service';
import type { SettingName } from '../storage/setting-names';
import { SettingsService } from '../storage/settings.service';
import { SharedCustomerService } from '../storage/shared-customer.service';
import { CustomerTracesService } from './customer-traces.service';
import { type Departure, DeparturesService } from './departures.service';

const loginFlag = 'isClientBuyerLogin';
/** Pause before the page is loaded anew, in which an error alert can close. */
const reloadDelayMs = 500;
/** How long a logout waits for the backend to let the last customer go. */
const farewellMs = 3000;

/** What this service asks of the backend's client, which needs it in its turn. */
interface CustomerSource {
  buyerInfo(force: boolean): Promise<object>;
}

/** Who the backend talks to: the device by its token, and whether its customer has logged in. */
@Injectable({ providedIn: 'root' })
export class AuthService extends ReadyServiceBase {
  protected readonly serviceName = 'AuthService';

  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly settingsService = inject(SettingsService);
  private readonly sharedCustomerService = inject(SharedCustomerService);
  private readonly departuresService = inject(DeparturesService);
  private readonly customerTracesService = inject(CustomerTracesService);
  private readonly appStateService = inject(AppStateService);
  private readonly previewContextService = inject(PreviewContextService);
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
  private leaving?: Promise<void>;

  constructor() {
    super([inject(SettingsService)]);
  }

  protected override async doInit(): Promise<void> {
    await this.appStateService.init();
    const previewToken = this.previewContextService.envParams.t;
    let token = (previewToken ||
      this.settingsService.get(this.tokenSetting) ||
      this.settingsService.get('token')) as string | null;
    if (token && this.departuresService.has(token)) {
      // The app was killed while its customer was leaving.
      await this.forgetCustomer();
      token = null;
    } else if (previewToken) {
      void this.settingsService.set(loginFlag, 'true');
    }
    if (token) {
      this.token = token;
      this.loggedIn = String(this.settingsService.get(loginFlag)) === 'true';
    } else {
      void this.settingsService.set(loginFlag, 'false');
      void this.renewToken(this.globalWindow.FIRST_START?.token);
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
    const wasLogged = this.loggedIn;
    this.loggedIn = true;
    this.handOver = this.leaving = undefined;
    // Two tabs that were first opened together have a token each: this is the one that he has logged in by.
    if (!this.previewContextService.envParams.t) void this.keepToken();
    await this.settingsService.set(loginFlag, 'true');
    if (!wasLogged) this.sharedCustomerService.endChange();
    this.loginChanged$.next();
  }

  /**
   * Takes all that is the customer's off the device, and then tells the backend. Neither its "no" nor its silence holds
   * him back, or whoever comes next.
   */
  logout(): Promise<void> {
    return (this.leaving ??= this.leaveDevice().then((departure) =>
      this.makeRoom(departure, this.departuresService.tell(departure)),
    ));
  }

  /**
   * Each region has customers of its own, so whoever goes to another one leaves this. The app is to be started anew
   * then, and tells the backend.
   */
  async changeRegion(organizationId: string): Promise<void> {
    if (this.appStateService.getOrganizationId()) await this.leaveDevice();
    await this.appStateService.setOrganizationId(organizationId);
    this.sharedCustomerService.endChange();
  }

  /** Logs out and starts the app again, once per run, however many failures ask for it. */
  async logoutWithReload(errorText?: string): Promise<void> {
    if (this.reloadStarted) return;
    this.reloadStarted = true;
    const left = this.logout();
    if (errorText) await this.alertService.error(errorText);
    await left;
    setTimeout(() => void this.navigationService.mainWithReload(), reloadDelayMs);
  }

  /** For pages that only make sense for a customer. Tells whether he was logged in when they asked. */
  async redirectMainUnlogged(): Promise<boolean> {
    const wasLogged = this.isLogged;
    if (!wasLogged) {
      await this.navigationService.main();
      await this.navigationService.openLoginModal();
    }
    return wasLogged;
  }

  /** True when the customer is logged in, before or through the sheet that this opens. */
  async suggestLoginIfUnlogged(isMainFirst = false): Promise<boolean> {
    if (this.isLogged) return true;
    if (isMainFirst) await this.navigationService.main();
    // A sheet that is open already answers with an empty record, which is not a login.
    return (await this.navigationService.openLoginModal()) === true;
  }

  /** Once per login, although a start in which the customer logs in asks for it as well. */
  passLoginToTavik(apiService: CustomerSource): Promise<void> {
    return (this.handOver ??= this.handOverCustomer(apiService));
  }

  private async handOverCustomer(apiService: CustomerSource): Promise<void> {
    try {
      const buyer = readBuyer(await apiService.buyerInfo(true));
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

  private async leaveDevice(): Promise<Departure> {
    this.loggedIn = false;
    const departure = { token: this.token, organizationId: this.globalWindow.ORGANIZATION_ID };
    this.sharedCustomerService.beginChange();
    // One write, and the customer has left: whatever an app that is killed leaves undone, its next start does.
    await this.departuresService.note(departure);
    await this.forgetCustomer();
    return departure;
  }

  /** Takes a new token where the backend may still connect the present one with the customer who has left. */
  private async makeRoom(departure: Departure, answer: Promise<boolean>): Promise<void> {
    const isFree = await Promise.race([
      answer.catch(() => false),
      new Promise<false>((resolve) => setTimeout(() => resolve(false), farewellMs)),
    ]);
    // Once more, for what was still being written when he left.
    await this.forgetCustomer();
    await (isFree ? this.departuresService.strike(departure) : this.renewToken());
    this.sharedCustomerService.endChange();
    this.loginChanged$.next();
  }

  private async forgetCustomer(): Promise<void> {
    this.loggedIn = false;
    this.previewContextService.removeToken();
    await Promise.all([
      this.customerTracesService.remove(),
      this.settingsService.remove('token'),
      this.settingsService.set(loginFlag, 'false'),
    ]);
  }

  private renewToken(token = this.guidService.random()): Promise<void> {
    this.token = token;
    return this.keepToken();
  }

  private keepToken(): Promise<void> {
    return this.settingsService.set(this.tokenSetting, this.token);
  }

  private get tokenSetting(): SettingName {
    return `token${this.globalWindow.ORGANIZATION_ID}`;
  }

  private get navigationService(): NavigationService {
    return this.injector.get(NavigationService);
  }
}
