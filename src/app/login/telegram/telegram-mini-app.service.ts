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

const guestKey = 'miniAppGuest';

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
  /** The customer on this device, if there is one, has come by the messenger, too. */
  private isCustomerOfMiniApp = false;

  get isMiniApp(): boolean {
    return !!this.webApp?.initData;
  }

  initSettings(): void {
    if (!this.isMiniApp) return;
    this.webApp?.disableVerticalSwipes();
    this.webApp?.expand();
    this.isCustomerOfMiniApp = this.appStateService.loginActiveMode === LoginMode.TgMiniApp;
    this.appStateService.setLoginActiveMode(LoginMode.TgMiniApp);
  }

  async auth(): Promise<void> {
    if (!this.webApp?.initData || !(await this.mayReplaceCustomer(this.webApp.initData))) return;
    try {
      const { is_registered, phone } = readGuest(
        await this.apiService.appLoginMiniApp({ initData: this.webApp.initData }),
      );
      if (!is_registered) {
        // The form logs the customer in itself. Without it he stays a guest, and the form closes the app.
        await this.injector.get(NavigationService).openRegistrationModal({ phone, code: '', codeId: '' });
      } else {
        // Also when somebody is logged in already: it may have been another guest's phone until now.
        await this.injector.get(LoginRegistrationUtilsService).onLoginSuccess();
      }
      void this.settingsService.set(guestKey, guestOf(this.webApp.initData));
    } catch (error) {
      console.error('[TelegramMiniAppService]', error);
      if (!isConnectionWarning(error)) {
        await this.alertService.alert(
          this.variablesStateService.getVariable('global.errorLabel'),
          this.variablesStateService.getVariable('miniApp.error.noPhone.message'),
        );
      } else if (this.authService.isLogged) {
        // He goes on as the customer that he was the last time.
        return;
      } else if ((await this.alertService.error(error, true)) === 'repeat') {
        return this.auth();
      }
      this.close();
    }
  }

  /** The phone may hold several accounts of the messenger, and the app that of somebody else. */
  private async mayReplaceCustomer(initData: string): Promise<boolean> {
    const lastGuest = this.settingsService.get(guestKey);
    const isSame = this.isCustomerOfMiniApp && (!lastGuest || lastGuest === guestOf(initData));
    if (!this.authService.isLogged || isSame) return true;
    // Another start must not take an unanswered question for a yes.
    await this.settingsService.set(guestKey, 'somebody else');
    const isWanted = await this.alertService.confirm({
      header: 'Сменить аккаунт?',
      message: 'В приложении открыт другой аккаунт, не тот, который вы используете в мессенджере.',
      noText: 'Остаться',
      yesText: 'Сменить',
    });
    return isWanted === true;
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
