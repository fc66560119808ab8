/*
 * Gets the content of a table's code and has `MobileOrderService` register it, then closes the
 * sheet if that worked. The code comes from Telegram's scanner in a mini app, from the barcode
 * plugin in a native app, and elsewhere from the configured test code. Where none of these is at
 * hand, the button is left out and the sheet shows just its picture and text. A camera scan that
 * fails or isn't permitted ends without a code, and the sheet stays open for another try.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { BarcodeScannerPlugin } from '../../core/platform/barcode-scanner.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { MobileOrderService } from './mobile-order.service';

/** Seats the guest at the table whose code he scans. */
@Component({
  selector: 'app-registration-desk-modal',
  imports: [SheetComponent, VarTextPipe],
  template: `
    <app-sheet>
      <div class="empty-state">
        <span class="app-icon app-icon-qr_1" aria-hidden="true"></span>
        <h2>{{ 'modal.registrationDesk.qrText' | var_text }}</h2>
      </div>
      @if (canScan) {
        <footer>
          <button
            type="button"
            class="button button-main"
            [attr.aria-busy]="$isBusy()"
            (click)="scanAndRegister()"
          >
            {{ 'modal.registrationDesk.btnLabel' | var_text }}
          </button>
        </footer>
      }
    </app-sheet>
  `,
})
export class RegistrationDeskModalComponent {
  private readonly alertService = inject(AlertService);
  private readonly telegramMiniAppService = inject(TelegramMiniAppService);
  private readonly mobileOrderService = inject(MobileOrderService);
  private readonly platformService = inject(PlatformService);
  private readonly scanner = inject(BarcodeScannerPlugin);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly testCode = inject(GlobalWindowToken).TEST_TABLE_CODE;
  private readonly $sheet = viewChild.required(SheetComponent);

  /** On a web page the phone's own camera reads the code, and its link leads back here. */
  protected readonly canScan =
    this.telegramMiniAppService.isMiniApp || this.platformService.isNativePlatform() || !!this.testCode;
  protected readonly $isBusy = signal(false);

  protected async scanAndRegister(): Promise<void> {
    // `aria-busy` only announces the state and doesn't disable the button, so further clicks still
    // arrive and are dropped here.
    if (this.$isBusy()) return;
    this.$isBusy.set(true);
    try {
      const code = await this.scan();
      // A missing or empty code is not sent for registration. If the registration fails, the sheet
      // stays, so that the guest can scan again.
      if (code && (await this.mobileOrderService.registerDesk(code))) await this.$sheet().closeItself();
    } finally {
      // Frees the button after an error too, which `finally` lets through to the caller.
      this.$isBusy.set(false);
    }
  }

  private async scan(): Promise<string | null | undefined> {
    // The mini app is checked first, so it gets Telegram's scanner whatever the platform check
    // would say. The test code comes last and can't replace a real scan.
    if (this.telegramMiniAppService.isMiniApp) return this.telegramMiniAppService.scanQRCode();
    return this.platformService.isNativePlatform() ? this.scanWithCamera() : this.testCode;
  }

  private async scanWithCamera(): Promise<string | undefined> {
    try {
      // Inside the `try`, so that a failing permission request ends like a failed scan, without a
      // code.
      if (!(await this.isCameraAllowed())) {
        const reason = this.variablesStateService.getVariable(
          'modal.registrationDesk.cameraPermissionDeniedAlertText',
        );
        await this.alertService.alert('', reason);
        return undefined;
      }
      const { barcodes } = await this.scanner.scan();
      // If several codes were read, the first one counts. An empty list gives undefined, which the
      // caller takes as no code.
      return barcodes[0]?.rawValue;
    } catch (error) {
      // Mostly the customer has just closed the scanner.
      console.error('QR Scan Error: ', error);
      // Nothing is shown to the guest here; `scanAndRegister` simply stops and he can press the
      // button again.
      return undefined;
    }
  }

  /**
   * Requests the permission only if it isn't granted yet, so a guest who has allowed the camera
   * goes straight to the scanner. Any answer but "granted" counts as a refusal.
   */
  private async isCameraAllowed(): Promise<boolean> {
    const { camera } = await this.scanner.checkPermissions();
    return camera === 'granted' || (await this.scanner.requestPermissions()).camera === 'granted';
  }
}
