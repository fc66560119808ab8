import { type ReadBy, list, number, optionalText, record, text } from '../../core/api/read';

/** How the till reads a code. */
export const CodeType = { NUMBERING: 1, EAN13: 2, QR: 3 } as const;
export type CodeType = (typeof CodeType)[keyof typeof CodeType];

/** A code that tells the till who the customer is. */
const readOrderCode = record({ order_code: text, type: number, expired_at: optionalText });
export type OrderCode = ReadBy<typeof readOrderCode>;

/** One code for each type that the organisation issues, or a single one without a type. */
export const readOrderCodes = record({ list: list(readOrderCode), order_code: optionalText });

/** What to show for a code, by its type. */
export type OrderCodeMap = Readonly<Record<number, string>>;

/** What the organisation lets its customers show at the till, and what they asked for. */
export interface PaymentCodeOptions {
  commonCodeEnabled?: boolean;
  cardPaymentEnabled?: boolean;
  cardPaymentSelected?: boolean;
  codeTypeCommon?: number | string;
  codeTypePayment?: number | string | null;
}
