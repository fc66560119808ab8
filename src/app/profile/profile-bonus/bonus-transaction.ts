import { formatDate } from '@angular/common';
import { type ReadBy, list, optionalText, record, text } from '../../core/api/read';
import { readMoment } from '../../core/texts/backend-date';

/** One change of the balance, as the backend tells it. */
const readPackage = record({
  /** Begins with a minus where bonuses were spent. */
  transactions_sum: text,
  datetime_local: optionalText,
  expire_at: optionalText,
});
type TransactionPackage = ReadBy<typeof readPackage>;

export interface BonusTransaction {
  readonly amount: string;
  readonly writeOffBonus: boolean;
  readonly date: string;
  readonly expiresAt: string;
}

export function readTransactions(answer: unknown): BonusTransaction[] {
  return record({ list: list(readPackage) })(answer).list.map(readTransaction);
}

function readTransaction(entry: TransactionPackage): BonusTransaction {
  const sum = entry.transactions_sum;
  const writeOffBonus = sum.startsWith('-');
  return {
    amount: writeOffBonus ? sum : `+ ${sum}`,
    writeOffBonus,
    date: localDay(entry.datetime_local),
    expiresAt: localDay(entry.expire_at),
  };
}

/** The day there and then, wherever the phone is now: what the text says of its time zone is left out. */
function localDay(text?: string): string {
  const day = readMoment(text?.split('+')[0]);
  return day ? formatDate(day, 'dd.MM.yyyy', 'en') : '';
}
