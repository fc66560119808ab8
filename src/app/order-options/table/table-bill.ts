import { type ReadBy, list, number, record, text } from '../../core/api/read';

/** What the guests of a table have ordered so far. */
export const readTableBill = record({ items: list(record({ name: text, quantity: number, price: number })) });
export type TableBill = ReadBy<typeof readTableBill>;
