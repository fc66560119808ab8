/** A sum of balances without the crumbs of binary fractions; nothing when the card has none of them. */
export function amount(...balances: (number | string | null | undefined)[]): number | '' {
  const known = balances.filter((balance) => balance !== undefined && balance !== null);
  if (!known.length) return '';
  return Math.round(known.reduce<number>((sum, balance) => sum + Number(balance), 0) * 100) / 100;
}

/** Leaves only the last digits of a phone that is written in the way of its country. */
export function getPhoneWithWildCards(phone: string): string {
  const digits = phone.replace(/\D/g, '');
  return /^[78]\d{10}/.test(digits) ? `+7 *** ***-${digits.slice(-4, -2)}-${digits.slice(-2)}` : phone;
}

/** How a brand writes the customer's phone: out of its digits, or out of what his country makes of them. */
export const phoneForms = {
  phone: (_: string, formatted: string) => formatted,
  plusPhone: (digits: string) => `+${digits}`,
  spacedPhone: (digits: string) =>
    digits.replace(/^(.)(.{3})(.{3})(..)(..).*/, '+$1\u00a0\u00a0$2\u00a0$3\u00a0$4\u00a0$5'),
  maskedPhone: (_: string, formatted: string) => getPhoneWithWildCards(formatted),
} as const;
export type PhoneForm = keyof typeof phoneForms;

export const splitWord = (text: string): string[] => text.split(/\s+/);

export function capitalizeFirstLetter(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
}
