import { HttpContext, HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { AuthService } from '../auth/auth.service';
import { NetworkStatus } from '../codes/app-codes';
import { NetworkStateService } from '../network/network-state.service';
import { AlertService } from '../overlay/alert.service';
import { ToastControllerService } from '../overlay/toast-controller.service';
import { PlatformService } from '../platform/platform.service';
import { CacheStateService } from '../screen-state/cache-state.service';
import { ReadyServiceBase } from '../start/ready-service.base';
import { GlobalWindowToken } from '../start/tokens';
import { StorageService } from '../storage/storage.service';
import { VariablesStateService } from '../texts/variables-state.service';
import { AnswerCacheService } from './answer-cache.service';
import { ApiSettingsService } from './api-settings.service';
import { CacheService } from './cache.service';
import { HttpRequestRecord, HttpService } from './http.service';
import { idsToNumbers, idsToTexts } from './ids';
import { mayRestartOver } from './may-restart-over';
import { IN_BACKGROUND, NetworkStatusInterceptor } from './network-status.interceptor';
import { OPERATIONS, Operation } from './operations';
import { ApiResponseEnvelope, ConnectionWarning, isAnswer } from './records/api-response-envelope';
import { RequestBody } from './records/request-records';
import { requestHeaders } from './start-request';
import { YandexDeliveryFlagService } from './yandex-delivery-flag.service';

export interface CachedRequest {
  url: Operation;
  requestData?: RequestBody | string;
  /** Ask the backend even when a fresh answer is on the device. */
  force?: boolean;
  /** Keep the answer for screens that must work without a connection, and for the next start. */
  setForOffline?: boolean;
  /** Nobody waits for this one, although customers do wait for others of its kind. */
  inBackground?: boolean;
  /** Without this member an answer is of no use, and counts as none: a good one on the device stays. */
  essential?: string;
}

const autoReloadMs = 5000;
/** When old answers are cleared from the device: by then the first screen stands. */
const cleanUpDelayMs = 30_000;

/** Never settles, for requests that end with a reload of the app: it ends whoever waits for them, too. */
const unsettled = new Promise<never>(() => undefined);

/** Callers show what they get, so it is the answer itself and no `Error`. */
function reject(failure: ApiResponseEnvelope | ConnectionWarning): Promise<never> {
  // eslint-disable-next-line @typescript-eslint/prefer-promise-reject-errors
  return Promise.reject(failure);
}

/** Sends the app's requests to its backend. */
@Injectable({ providedIn: 'root' })
export class ApiHelperService extends ReadyServiceBase {
  protected readonly serviceName = 'ApiHelperService';

  private readonly alertService = inject(AlertService);
  private readonly answerCacheService = inject(AnswerCacheService);
  private readonly apiSettingsService = inject(ApiSettingsService);
  private readonly authService = inject(AuthService);
  private readonly cacheService = inject(CacheService);
  private readonly cacheStateService = inject(CacheStateService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly httpService = inject(HttpService);
  private readonly networkStateService = inject(NetworkStateService);
  private readonly networkStatusInterceptor = inject(NetworkStatusInterceptor);
  private readonly platformService = inject(PlatformService);
  private readonly storageService = inject(StorageService);
  private readonly toastControllerService = inject(ToastControllerService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexDeliveryFlagService = inject(YandexDeliveryFlagService);

  private apiUrl: string | null = null;
  private defaultApiUrl: string | null = null;
  /** A backend with typed fields wants its ids back as it has sent them. */
  private areIdsNumbers = false;
  private isAlreadyReloading = false;

  constructor() {
    super([inject(AuthService), inject(PlatformService)]);
  }

  getApiUrl(): string | null {
    return this.apiUrl;
  }

  getHttpHeaders(): Record<string, string> {
    return requestHeaders(this.globalWindow, this.platformService, this.authService.getToken());
  }

  /** Resolves with a successful answer and rejects with a failed one or with a connection warning. */
  async post(
    operation: Operation,
    data?: RequestBody | string,
    useDefaultAddress = false,
    inBackground = !!OPERATIONS[operation].inBackground,
  ): Promise<ApiResponseEnvelope> {
    await this.ready();
    const url = `${useDefaultAddress ? this.defaultApiUrl : this.apiUrl}${operation}`;
    const request = this.httpService.post({
      url,
      data: typeof data === 'object' && this.areIdsNumbers ? idsToNumbers(data) : data,
      ...this.describe(inBackground),
    });
    return this.settle(operation, request, inBackground);
  }

  async get(operation: Operation): Promise<ApiResponseEnvelope> {
    await this.ready();
    const inBackground = !!OPERATIONS[operation].inBackground;
    const url = this.apiUrl + operation;
    const request = this.httpService.get({ url, ...this.describe(inBackground) });
    return this.settle(operation, request, inBackground);
  }

  async postCached(request: CachedRequest): Promise<ApiResponseEnvelope> {
    const { url, requestData, force, inBackground, essential } = request;
    await this.ready();
    if (!force || this.networkStateService.status === NetworkStatus.Error) {
      const entry = await this.answerCacheService.find(url, requestData);
      if (entry) return (entry.response ?? null) as ApiResponseEnvelope;
    }
    const wasLogged = this.authService.isLogged;
    const answer = await this.post(url, requestData, false, inBackground);
    if (essential && !(answer as object as Record<string, unknown>)[essential]) {
      return reject(this.connectionWarning(url));
    }
    // The customer may have logged out meanwhile: whoever comes next must not find his answer.
    if (!OPERATIONS[url].personal || wasLogged === this.authService.isLogged) {
      this.keep(request, answer);
    }
    if (url === 'app-start') this.scheduleCleanUp();
    return answer;
  }

  async logoutReloadApp(clearStorage = false, showAlert = false, autoReload = false): Promise<void> {
    if (this.isAlreadyReloading) return;
    this.isAlreadyReloading = true;
    // Before the notice: if the app is closed while it shows, the next start must not find the customer's till code.
    const left = this.authService.logout();
    if (showAlert) await this.announceReload(autoReload);
    if (clearStorage) {
      await left;
      try {
        await this.storageService.clear();
      } catch (error) {
        // The reload must come all the same: requests without an answer are waiting for it.
        console.error('[ApiHelperService] The storage could not be cleared', error);
      }
    }
    void this.authService.logoutWithReload();
  }

  protected override async doInit(): Promise<void> {
    this.apiSettingsService.prepareApiSettings();
    // A start without a connection must know it before the first request, to use stored answers.
    await this.networkStatusInterceptor.updateStatus();
    this.apiUrl = this.apiSettingsService.getUrl();
    this.defaultApiUrl = this.apiSettingsService.getDefaultUrl();
    this.networkStateService.networkStatus().subscribe(() => this.reportNetworkStatus());
    this.initResolve();
  }

  private describe(inBackground: boolean): Omit<HttpRequestRecord, 'url'> {
    return {
      headers: this.getHttpHeaders(),
      context: new HttpContext().set(IN_BACKGROUND, inBackground),
    };
  }

  private async settle(
    operation: Operation,
    request: Promise<unknown>,
    inBackground: boolean,
  ): Promise<ApiResponseEnvelope> {
    const wasLogged = this.authService.isLogged;
    // Also after a lost answer, since the backend may have done it.
    request = request.finally(() => this.forgetOutdated(operation));
    let answer: unknown;
    try {
      answer = await request;
    } catch (error) {
      // The customer sees one text for all of these, so the cause is told here.
      console.warn(`[ApiHelperService] ${operation} failed`, error);
      if (!inBackground) this.reportNetworkStatus();
      const status = error instanceof HttpErrorResponse && error.status;
      const warning: ConnectionWarning = {
        ...this.connectionWarning(operation),
        ...(status === 500 && { hasEnded: true }),
      };
      const isLoginRefused = status === 401 && (this.authService.isLogged || this.isAlreadyReloading);
      return isLoginRefused ? this.restartOver('401', warning, false) : reject(warning);
    }
    if (!inBackground) this.reportNetworkStatus();
    if (!isAnswer(answer)) return reject(this.connectionWarning(operation));
    if (idsToTexts(answer)) this.areIdsNumbers = true;
    return answer.success === true ? answer : this.handleRefusal(operation, answer, wasLogged);
  }

  private handleRefusal(
    operation: Operation,
    answer: ApiResponseEnvelope,
    wasLogged: boolean,
  ): Promise<ApiResponseEnvelope> {
    switch (answer.error_description) {
      case 'Организация не найдена':
        void this.authService.logoutWithReload(
          this.variablesStateService.getVariable('apiHelper.organizationNotExistErrorMessage'),
        );
        return unsettled;
      case 'Ошибка авторизации':
      case 'Требуется очистка кеша':
      case 'Покупатель организации не найден':
        // To a guest's question this is the usual answer. He may have logged in since, so it is no reason to restart.
        if (operation === 'buyer-info' && !wasLogged) break;
        return this.restartOver(answer.error_description, answer, true);
      case 'В данный момент по вашему адресу доставка не осуществляется':
        // The courier service decides on its own where it delivers.
        if (this.yandexDeliveryFlagService.$isYaDeliveryEnabled()) return Promise.resolve(answer);
    }
    // Whoever shows the failure shows this text, so there must be one.
    const error_description =
      (typeof answer.error_description === 'string' && answer.error_description) ||
      this.variablesStateService.getVariable('global.baseErrorText');
    return reject({ ...answer, error_description });
  }

  /** A restart forgets what the backend does not accept. When that has not helped, only another login can. */
  private restartOver(
    reason: string,
    failure: ApiResponseEnvelope | ConnectionWarning,
    clearStorage: boolean,
  ): Promise<never> {
    if (this.isAlreadyReloading) return unsettled;
    if (mayRestartOver(reason, this.globalWindow)) {
      void this.logoutReloadApp(clearStorage, true, true);
      return unsettled;
    }
    if (!this.authService.isLogged) return reject(failure);
    void this.authService.logoutWithReload(failure.error_description);
    return unsettled;
  }

  private connectionWarning(operation: Operation): ConnectionWarning {
    return {
      error_description: this.variablesStateService.getVariable('apiHelper.checkConnectionWarning'),
      url: `${this.apiUrl}${operation}`,
    };
  }

  /**
   * The customer is told that the connection is slow. That there is none he hears from the screen that wanted something,
   * and soon from the offline page.
   */
  private reportNetworkStatus(): void {
    const { status } = this.networkStateService;
    if (status === NetworkStatus.Slow) this.toastControllerService.apiErrMessage$.next(status);
  }

  /** Nobody waits for the device: the next call asks the backend again. */
  private keep({ url, requestData, setForOffline }: CachedRequest, answer: ApiResponseEnvelope): void {
    void this.answerCacheService.store(url, requestData, answer);
    if (setForOffline) void this.cacheService.set(url, answer);
  }

  private async forgetOutdated(operation: Operation): Promise<void> {
    for (const name of OPERATIONS[operation].outdates ?? []) {
      this.cacheStateService.clearCacheByCacheId(name);
      if (name in OPERATIONS) await this.answerCacheService.remove(name as Operation);
    }
  }

  private scheduleCleanUp(): void {
    setTimeout(() => {
      this.answerCacheService
        .removeTimedOutAnswers()
        .catch((error: unknown) =>
          console.warn('[ApiHelperService] Old answers could not be removed', error),
        );
    }, cleanUpDelayMs);
  }

  /** Ends with the customer's OK, or by itself when nobody looks at the screen. */
  private async announceReload(autoReload: boolean): Promise<void> {
    const text = (name: string) => this.variablesStateService.getVariable(`apiHelper.errorLoad.${name}`);
    const confirmation = this.alertService.alert(
      text('header'),
      text(autoReload ? 'messageAutoReload' : 'message'),
    );
    if (!autoReload) return void (await confirmation);

    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeout = new Promise<false>((resolve) => {
      timer = setTimeout(() => resolve(false), autoReloadMs);
    });
    // An alert that somebody else removed was not answered.
    const isConfirmed = await Promise.race([confirmation.then((ok) => ok || timeout), timeout]);
    if (isConfirmed) clearTimeout(timer);
    else await this.alertService.removeAllAlerts();
  }
}
