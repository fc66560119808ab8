import { type ReadBy, flag, number, optionalFlag, optionalText, record, text } from '../../core/api/read';
import type { AppWindow } from '../../core/start/app-window';

export const CloudPaymentsSchema = { SINGLE: 'Single', DUAL: 'Dual' } as const;
export const CloudPaymentsMethod = { TINKOFF_PAY: 'TinkoffPay', SBER_PAY: 'SberPay' } as const;
export const CloudPaymentsResultStatus = { SUCCESS: 'success' } as const;

/** How the backend wants an order to be paid in the widget. */
export const readPaymentOptions = record({
  publicId: text,
  amount: number,
  currency: text,
  /** The money is held first, and taken once the order is ready. */
  auth: flag,
  Description: text,
  invoiceId: text,
  skin: optionalText,
  retryPayment: optionalFlag,
  email: optionalText,
  configuration: record({
    common: record({ successRedirectUrl: optionalText, failRedirectUrl: optionalText }),
  }),
});
export type PaymentOptions = ReadBy<typeof readPaymentOptions>;

/** What the app uses of the payment script that the host page may load. */
interface PaymentScript {
  CloudPayments: new () => { start(options: object): Promise<{ status?: string }> };
}

export const paymentScript = (page: AppWindow): PaymentScript | undefined =>
  (page as { cp?: PaymentScript }).cp;
