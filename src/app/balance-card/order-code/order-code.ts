/** How the till reads a code. */
export const CodeType = { NUMBERING: 1, EAN13: 2, QR: 3 } as const;
export type CodeType = (typeof CodeType)[keyof typeof CodeType];

/** A code that tells the till who the customer is. */
export interface OrderCode {
  order_code: string;
  type: number;
  expired_at?: string;
}

/** What to show for a code, by its type. */
export type OrderCodeMap = Readonly<Record<number, string>>;
