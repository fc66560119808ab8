import { formatDate } from '@angular/common';
import { readMoment } from '../../core/texts/backend-date';
import { numberText } from '../../core/texts/numbers';

/** One change of the balance, as the backend tells it. */
export interface TransactionPackage {
  /** Begins with a minus where bonuses were spent. */
  transactions_sum: string | number;
  datetime_local?: string | null;
  expire_at?: string | null;
}

export interface BonusTransaction {
  readonly amount: string;
  readonly writeOffBonus: boolean;
  readonly date: string;
  readonly expiresAt: string;
}

export function readTransaction(entry: TransactionPackage): BonusTransaction {
  const sum = Number(entry.transactions_sum);
  const writeOffBonus = sum < 0;
  return {
    amount: `${writeOffBonus ? '' : '+'}${numberText(sum)}`,
    writeOffBonus,
    date: localDay(entry.datetime_local),
    expiresAt: localDay(entry.expire_at),
  };
}

/** The day there and then, wherever the phone is now: what the text says of its time zone is left out. */
function localDay(text?: string | null): string {
  const day = readMoment(text?.split('+')[0]);
  return day ? formatDate(day, 'dd.MM.yyyy', 'en') : '';
}
