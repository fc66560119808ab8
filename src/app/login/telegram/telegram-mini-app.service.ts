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
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { LoginRegistrationUtilsService } from '../login-registration-utils.service';
import { LoginMode } from '../login-settings';

/** Only a clear "no" means that he is new. */
const readGuest = record({ is_registered: withDefault(optionalFlag, true), phone: text });

/**
 * The app inside the mini-app host, which knows the customer: he logs in without a code. Each account of the messenger
 * has a store, and so a token, of its own here: nobody meets another customer.
 */
@Injectable({ providedIn: 'root' })
export class TelegramMiniAppService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly appStateService = inject(AppStateService);
  private readonly authService = inject(AuthService);
  private readonly injector = inject(Injector);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly webApp = telegramWebApp(inject(GlobalWindowToken));

  get isMiniApp(): boolean {
    return !!this.initData;
  }

  initSettings(): void {
    if (!this.isMiniApp) return;
    this.appStateService.setLoginActiveMode(LoginMode.TgMiniApp);
    try {
      this.webApp?.disableVerticalSwipes?.();
      this.webApp?.expand?.();
    } catch (error) {
      // The messenger keeps its frame as it was.
      console.warn('[TelegramMiniAppService]', error);
    }
  }

  /** At each start, so that the backend goes on knowing him. Whoever is known already need not wait for it. */
  async auth(): Promise<void> {
    if (!this.isMiniApp) return;
    const signingIn = this.signIn();
    if (!this.authService.isLogged) await signingIn;
  }

  private async signIn(): Promise<void> {
    try {
      const { is_registered, phone } = readGuest(
        await this.apiService.appLoginMiniApp({ initData: this.initData }),
      );
      if (!is_registered) {
        // The form logs the customer in itself. Without it he stays a guest, and the form closes the app.
        await this.injector.get(NavigationService).openRegistrationModal({ phone, code: '', codeId: '' });
      } else if (!this.authService.isLogged) {
        await this.injector.get(LoginRegistrationUtilsService).onLoginSuccess();
      }
    } catch (error) {
      console.error('[TelegramMiniAppService]', error);
      // The customer is logged in already, and hasn't waited for this.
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
