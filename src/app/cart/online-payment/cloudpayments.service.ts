import { Injectable, inject } from '@angular/core';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { KeyboardHelperService } from '../keyboard-helper.service';
import {
  CloudPaymentsMethod,
  CloudPaymentsResultStatus,
  CloudPaymentsSchema,
  PaymentOptions,
  paymentScript,
} from './cloudpayments-widget';

/** Pays an order in the widget of the payment service, which draws itself over the app. */
@Injectable({ providedIn: 'root' })
export class CloudpaymentsService {
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly keyboardHelperService = inject(KeyboardHelperService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly telegramMiniAppService = inject(TelegramMiniAppService);

  /**
   * Ends when the backend may know the result, which has to be asked for then. Gives true when the widget says that he
   * has paid.
   */
  async createWidget(order: { payment_options: PaymentOptions; payment_id: string }): Promise<boolean> {
    try {
      const script = paymentScript(this.globalWindow);
      if (!script) throw new Error('The page has no payment script');
      const { status } = await new script.CloudPayments().start(this.describe(order.payment_options));
      this.keyboardHelperService.hideKeyboard();
      const isPaid = status === CloudPaymentsResultStatus.SUCCESS;
      if (isPaid) await this.openCpCheckStatusModalComponent(order.payment_id);
      return isPaid;
    } catch (error) {
      console.error('[CloudpaymentsService] ERROR:', error);
      void this.metricaService.reportError('[CloudpaymentsService]', String(error));
      throw error;
    }
  }

  async openCpCheckStatusModalComponent(paymentId: string): Promise<void> {
    await this.navigationService.openCpCheckStatusModalComponent({ paymentId });
  }

  private describe(options: PaymentOptions): object {
    const { successRedirectUrl, failRedirectUrl } = options.configuration.common;
    return {
      publicTerminalId: options.publicId,
      description: options.Description,
      externalId: options.invoiceId,
      paymentSchema: options.auth ? CloudPaymentsSchema.DUAL : CloudPaymentsSchema.SINGLE,
      currency: options.currency,
      amount: options.amount,
      receiptEmail: options.email,
      skin: options.skin,
      successRedirectUrl,
      failRedirectUrl,
      retryPayment: options.retryPayment,
      // A mini app can't open the apps of banks, so these ways to pay are left out.
      restrictedPaymentMethods: this.telegramMiniAppService.isMiniApp
        ? Object.values(CloudPaymentsMethod)
        : [],
    };
  }
}
