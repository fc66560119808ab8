import type { AppWindow } from '../../core/start/app-window';

export const CloudPaymentsSchema = { SINGLE: 'Single', DUAL: 'Dual' } as const;
export const CloudPaymentsMethod = { TINKOFF_PAY: 'TinkoffPay', SBER_PAY: 'SberPay' } as const;
export const CloudPaymentsResultStatus = { SUCCESS: 'success' } as const;

/** How the backend wants an order to be paid in the widget. */
export interface PaymentOptions {
  publicId: string;
  amount: number;
  currency: string;
  /** The money is held first, and taken once the order is ready. */
  auth?: boolean;
  Description: string;
  invoiceId: string;
  skin?: string;
  retryPayment?: boolean;
  email?: string;
  configuration?: { common?: { successRedirectUrl?: string; failRedirectUrl?: string } };
}

/** What the app uses of the payment script that the host page may load. */
interface PaymentScript {
  CloudPayments: new () => { start(options: object): Promise<{ status?: string }> };
}

export const paymentScript = (page: AppWindow): PaymentScript | undefined =>
  (page as { cp?: PaymentScript }).cp;
