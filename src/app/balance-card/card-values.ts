import type { CardData } from './card-view';

/** A sum of balances without the crumbs of binary fractions; nothing when the card has none of them. */
export function amount(...balances: (number | string | null | undefined)[]): number | '' {
  const known = balances.filter((balance) => balance !== undefined && balance !== null);
  if (!known.length) return '';
  return Math.round(known.reduce<number>((sum, balance) => sum + Number(balance), 0) * 100) / 100;
}

/** The form of a word that follows a number: "1 балл", "2 балла", "5 баллов". */
export function num2str(count: number, [one, few, many]: readonly [string, string, string]): string {
  const lastTwo = Math.abs(count) % 100;
  const last = lastTwo % 10;
  if (lastTwo > 10 && lastTwo < 20) return many;
  if (last > 1 && last < 5) return few;
  return last === 1 ? one : many;
}

export const plusPhone = ({ phone }: Pick<CardData, 'phone'>): string => `+${phone}`;

/** A phone as "+7  900 111 22 33", whatever its country. */
export function phone2({ phone }: Pick<CardData, 'phone'>): string {
  return phone.replace(/^(.)(...)(...)(..)(..).*$/, '+$1  $2 $3 $4 $5');
}

/** Leaves only the last digits of a phone that is written in the way of its country. */
export function getPhoneWithWildCards(phone: string): string {
  const digits = phone.replace(/\D/g, '');
  return /^[78]\d{10}/.test(digits) ? `+7 *** ***-${digits.slice(-4, -2)}-${digits.slice(-2)}` : phone;
}

export const splitWord = (text: string): string[] => text.split(/\s+/);

export function capitalizeFirstLetter(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
}
