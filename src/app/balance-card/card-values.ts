import { numberText } from '../core/texts/numbers';

/** A sum of balances without the crumbs of binary fractions; nothing when the card has none of them. */
export function amount(...balances: (number | string | null | undefined)[]): number | '' {
  const known = balances.filter((balance) => balance !== undefined && balance !== null);
  if (!known.length) return '';
  return Math.round(known.reduce<number>((sum, balance) => sum + Number(balance), 0) * 100) / 100;
}

/** The same as customers read it. */
export function amountText(balance: number | string | null | undefined): string {
  const known = amount(balance);
  return known === '' ? '' : numberText(known);
}

/** Leaves only the last digits of a phone that is written in the way of its country. */
export function getPhoneWithWildCards(phone: string): string {
  const digits = phone.replace(/\D/g, '');
  return /^[78]\d{10}/.test(digits) ? `+7 (***) ***-${digits.slice(-4, -2)}-${digits.slice(-2)}` : phone;
}

export const splitWord = (text: string): string[] => text.split(/\s+/);

export function capitalizeFirstLetter(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
}
