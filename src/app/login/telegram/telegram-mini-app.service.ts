import { Injectable, Injector, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { optionalFlag, record, text, withDefault } from '../../core/api/read';
import { isConnectionWarning } from '../../core/api/records/api-response-envelope';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { telegramWebApp } from '../../core/platform/telegram-web-app';
import { GlobalWindowToken } from '../../core/start/tokens';
import { SettingsService } from '../../core/storage/settings.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { LoginRegistrationUtilsService } from '../login-registration-utils.service';
import { LoginMode } from '../login-settings';

/** By whose account in the messenger the customer has logged in. */
const guestKey = 'miniAppGuest';
/** Who uses the customer's account here, although in the messenger he is somebody else. */
const visitorKey = 'miniAppVisitor';

/** Only a clear "no" means that he is new. */
const readGuest = record({ is_registered: withDefault(optionalFlag, true), phone: text });

/** Whom the host has signed for. Its data are new at each start, but not this id. */
function guestOf(initData: string): string {
  return /"id":(\d+)/.exec(new URLSearchParams(initData).get('user') ?? '')?.[1] ?? '';
}

/** The app inside the mini-app host, which knows the customer: he logs in without a code. */
@Injectable({ providedIn: 'root' })
export class TelegramMiniAppService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly appStateService = inject(AppStateService);
  private readonly authService = inject(AuthService);
  private readonly injector = inject(Injector);
  private readonly settingsService = inject(SettingsService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly webApp = telegramWebApp(inject(GlobalWindowToken));

  get isMiniApp(): boolean {
    return !!this.initData;
  }

  /** The messenger knows its user, but he may go on as somebody else. Then he needs a way back. */
  get isVisitor(): boolean {
    return this.isMiniApp && this.settingsService.get(visitorKey) === this.guest;
  }

  initSettings(): void {
    if (!this.isMiniApp) return;
    this.webApp?.disableVerticalSwipes?.();
    this.webApp?.expand?.();
    const isCustomerOfMiniApp = this.appStateService.loginActiveMode === LoginMode.TgMiniApp;
    // At once: were this start closed before it has asked him, the next one would take the guest's word for his.
    if (this.authService.isLogged && !isCustomerOfMiniApp && !this.settingsService.get(guestKey)) {
      void this.settingsService.set(guestKey, 'nobody');
    }
    this.appStateService.setLoginActiveMode(LoginMode.TgMiniApp);
  }

  /** A known customer need not wait for it. */
  async auth(): Promise<void> {
    if (!this.isMiniApp || this.isVisitor) return;
    if (!this.authService.isLogged) await this.signIn();
    else if (this.isSameGuest) void this.renewSignIn();
    else await this.offerChange();
  }

  private async signIn(): Promise<void> {
    try {
      const { is_registered, phone } = await this.askBackend();
      // He has logged in himself meanwhile, but the backend now takes him for whom the messenger has named.
      if (this.authService.isLogged) return await this.authService.logoutWithReload();
      if (!is_registered) {
        // He may have begun to log in by his phone.
        this.appStateService.setLoginActiveMode(LoginMode.TgMiniApp);
        // The form logs the customer in itself. Without it he stays a guest, and the form closes the app.
        await this.injector.get(NavigationService).openRegistrationModal({ phone, code: '', codeId: '' });
      } else {
        await this.injector.get(LoginRegistrationUtilsService).onLoginSuccess();
      }
      if (this.authService.isLogged) await this.settingsService.set(guestKey, this.guest);
    } catch (error) {
      console.error('[TelegramMiniAppService]', error);
      // He has not waited for it, and is in.
      if (this.authService.isLogged) return;
      if (!isConnectionWarning(error)) {
        await this.alertService.alert(
          this.variablesStateService.getVariable('global.errorLabel'),
          this.variablesStateService.getVariable('miniApp.error.noPhone.message'),
        );
      } else if ((await this.alertService.error(error, true)) === 'repeat') {
        return this.signIn();
      }
      this.close();
    }
  }

  /** So that the backend goes on knowing him. */
  private async renewSignIn(): Promise<void> {
    try {
      await this.askBackend();
      await this.settingsService.set(guestKey, this.guest);
    } catch (error) {
      console.warn('[TelegramMiniAppService]', error);
    }
  }

  private async askBackend(): Promise<ReturnType<typeof readGuest>> {
    return readGuest(await this.apiService.appLoginMiniApp({ initData: this.initData }));
  }

  /** The phone may hold several accounts of the messenger, and the app that of somebody else. */
  private async offerChange(): Promise<void> {
    const isWanted = await this.alertService.confirm({
      header: 'Сменить аккаунт?',
      message: 'В приложение вошли не через этот аккаунт мессенджера.',
      noText: 'Остаться',
      yesText: 'Сменить',
    });
    // The next start finds a guest, and signs him in.
    if (isWanted) await this.authService.logoutWithReload();
    else if (isWanted === false) await this.settingsService.set(visitorKey, this.guest);
  }

  /** The customers of earlier versions have come by the messenger, too, but it wasn't noted by whose account. */
  private get isSameGuest(): boolean {
    const lastGuest = this.settingsService.get(guestKey);
    return !lastGuest || lastGuest === this.guest;
  }

  private get guest(): string {
    return guestOf(this.initData);
  }

  /** Signed by the host. */
  private get initData(): string {
    return this.webApp?.initData ?? '';
  }

  close(): void {
    this.webApp?.close();
  }

  /** The text of a scanned code, or nothing when the customer closes the scanner. */
  scanQRCode(): Promise<string | null> {
    const { webApp } = this;
    if (!webApp?.initData) return Promise.resolve(null);
    return new Promise((resolve) => {
      const closed = () => {
        webApp.offEvent('scanQrPopupClosed', closed);
        resolve(null);
      };
      webApp.onEvent('scanQrPopupClosed', closed);
      webApp.showScanQrPopup({ text: '' }, (text) => {
        resolve(text);
        // Tells the host to close the scanner.
        return true;
      });
    });
  }
}
