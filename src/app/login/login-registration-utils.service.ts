/*
 * Keeps the stored record of when a code was last asked for, builds the bodies of the code and
 * login requests, and runs the steps that follow a successful login. The login mode in the app
 * state selects the waiting time and the record's field for the stamp. The record is written when
 * a wait starts and removed once a login succeeds, whether that login is finished at once or at
 * the next start.
 */
import { Injectable, inject } from '@angular/core';
import { OrderCodeStateService } from '../balance-card/order-code/order-code-state.service';
import { ApiService } from '../core/api/api.service';
import { AppStateService } from '../core/app-state/app-state.service';
import { AuthService } from '../core/auth/auth.service';
import { ClockService } from '../core/clock/clock.service';
import { StorageService } from '../core/storage/storage.service';
import { OfflineStageService } from '../state/acquiring-cards/offline-stage.service';
import { MainMenuService } from '../state/menus/main-menu.service';
import { OrderSalePointStateService } from '../state/order-sale-point/order-sale-point-state.service';
import { UnreadMessagesService } from '../state/unread-messages/unread-messages.service';
import {
  AuthRestrictionRecord,
  AuthTimeField,
  authRestrictionKey,
  authTimeField,
  resendWindow,
} from './auth-restriction';
import { LoginMode } from './login-settings';
import { OneTimeCodeService } from './one-time-code.service';

export interface SendLoginConfirmationCodeRequest {
  captchaToken: string;
  type: string | null;
  phone?: string;
  email?: string;
}

/**
 * The type and both addresses are missing when no login mode is set.
 */
export interface ConfirmationRequest {
  codeId?: string;
  code: string;
  type?: LoginMode;
  phone?: string;
  email?: string;
}

/** What all ways to log in share. */
@Injectable({ providedIn: 'root' })
export class LoginRegistrationUtilsService {
  private readonly apiService = inject(ApiService);
  private readonly appStateService = inject(AppStateService);
  private readonly authService = inject(AuthService);
  private readonly clockService = inject(ClockService);
  private readonly mainMenuService = inject(MainMenuService);
  private readonly offlineStageService = inject(OfflineStageService);
  private readonly oneTimeCodeService = inject(OneTimeCodeService);
  private readonly orderCodeStateService = inject(OrderCodeStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly storageService = inject(StorageService);
  private readonly unreadMessagesService = inject(UnreadMessagesService);

  /**
   * Counted in seconds: the confirm sheet subtracts the elapsed seconds from it and multiplies the
   * rest by 1000. It is read anew each time, so it follows a change of mode.
   */
  get cacheTimeAuthRestriction(): number {
    return resendWindow(this.appStateService.loginActiveMode);
  }

  get authRestrictionTimerByActiveMode(): AuthTimeField {
    return authTimeField(this.appStateService.loginActiveMode);
  }

  /**
   * Gives null both when nothing is stored and when the text is not valid JSON, so callers have a
   * single empty case to handle.
   */
  async readAuthRestriction(): Promise<AuthRestrictionRecord | null> {
    const { value } = await this.storageService.get(authRestrictionKey);
    if (typeof value !== 'string') return null;
    try {
      return JSON.parse(value) as AuthRestrictionRecord;
    } catch {
      // A lock that cannot be read locks nobody out.
      return null;
    }
  }

  /** Gives the moment from which the customer waits for the next code. */
  async startAuthRestrictionTimer(phone: string, email: string): Promise<string> {
    // Taken before the storage is touched, so slow reads and writes count as part of the wait.
    const stamp = String(this.clockService.now());
    const previous = await this.readAuthRestriction();
    // The old record is spread first, so its other fields survive while the addresses and the
    // current mode's stamp are replaced. With no old record, spreading null adds nothing.
    await this.storageService.set(authRestrictionKey, {
      ...previous,
      phone,
      email,
      [this.authRestrictionTimerByActiveMode]: stamp,
    });
    return stamp;
  }

  getPayloadSendLoginConfirmationCode({
    activeMode,
    phone,
    email,
    captchaToken,
  }: {
    activeMode: string | null;
    phone: string;
    email: string;
    captchaToken: string;
  }): SendLoginConfirmationCodeRequest {
    // Any mode other than Phone, null included, sends the email.
    const address = activeMode === LoginMode.Phone ? { phone } : { email };
    return { captchaToken, type: activeMode, ...address };
  }

  getPayloadRegistration({
    codeId,
    code,
    phone,
    email,
  }: Omit<ConfirmationRequest, 'type'>): ConfirmationRequest {
    const mode = this.appStateService.loginActiveMode as LoginMode | null;
    // Unlike the request for a code, this one carries no address at all without a mode.
    if (!mode) return { codeId, code };
    // In Phone mode, code '123' with both addresses gives the code, the type and the phone; the
    // email is left out.
    return { codeId, code, type: mode, ...(mode === LoginMode.Phone ? { phone } : { email }) };
  }

  /** Logs the customer in at once. The requests after it may fail without taking the login back. */
  async onLoginSuccess(): Promise<void> {
    // Awaited before the login, so a failing removal rejects here and the login is not reached.
    await this.storageService.remove(authRestrictionKey);
    await this.authService.login();
    // Starts only after the login has resolved. allSettled absorbs rejections, and since nothing
    // awaits it, the caller goes on while these are still running.
    void Promise.allSettled([
      this.authService.passLoginToTavik(this.apiService),
      this.setSideAndBottomMenu(),
      this.orderCodeStateService.getNewOfflineOrderCode(),
      this.unreadMessagesService.setUnreadMessages(),
      this.offlineStageService.cacheOfflineData(),
    ]);
  }

  /** For the start: the last run may have been closed while the customer was logging in. */
  async finishLastLogin(): Promise<void> {
    // The login state is tested first, so a customer who is already logged in never causes the
    // second check.
    if (this.authService.isLogged || !(await this.oneTimeCodeService.hasWorkedUnheard())) return;
    // Asked again, since another code may have logged him in meanwhile.
    if (!this.authService.isLogged) await this.onLoginSuccess();
  }

  setSideAndBottomMenu(): Promise<void> {
    return this.mainMenuService.callApiMainMenu(this.orderSalePointStateService.cityId, true);
  }
}
