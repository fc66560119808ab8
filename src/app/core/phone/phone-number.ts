import type { CountryInfo } from '../validation/country-info';

/** How a country writes its numbers. */
export type PhoneForm = Pick<CountryInfo, 'code' | 'mask' | 'phone_code'>;

/** Where the length is not fixed, so many digits after the country's code are a number of their own. */
export const shortestNumber = 9;
const longestNumber = 12;

/**
 * What a number may begin with after its country's code. Whoever types something else begins with what people dial
 * inside their country, or a Russian with the 7 of "+7".
 */
const firstDigits: Partial<Record<string, RegExp>> = {
  RU: /^[1-69]/,
  KZ: /^[1-79]/,
  BY: /^[1-79]/,
  TJ: /^\d/,
  CI: /^\d/,
  BJ: /^\d/,
  CG: /^\d/,
};
export const firstDigitOf = ({ code }: PhoneForm): RegExp => firstDigits[code] ?? /^[1-9]/;
export const mayBeginWithZero = (country: PhoneForm): boolean => firstDigitOf(country).test('0');

/** How many digits follow the country's code; 0 where that is not fixed. */
export const placesOf = ({ mask }: PhoneForm): number => mask.replace(/[^*]/g, '').length;

function isWhole(national: string, country: PhoneForm): boolean {
  const places = placesOf(country);
  const isLongEnough = places ? national.length === places : national.length >= shortestNumber;
  const isZeroDialled = national.startsWith('0') && !mayBeginWithZero(country);
  return isLongEnough && national.length <= longestNumber && !isZeroDialled;
}

/**
 * All digits of a number, its country's code first, as soon as the text holds a whole one, however somebody wrote it.
 * Numbers without such a code are those of his own country.
 */
export function wholeNumber(
  text: string,
  home: PhoneForm,
  countries: readonly PhoneForm[],
): string | undefined {
  const isInternational = text.trim().startsWith('+');
  const digits = text.replace(/\D/g, '');
  // From abroad people dial 00 or 810 in place of the plus, and Russians write 8 for their own +7.
  const number = isInternational
    ? digits
    : digits.replace(/^(?:00|810)(?=\d{10})/, '').replace(/^8(?=[1-9]\d{9}$)/, '7');
  if (countryOf(number, [home, ...countries])) return number;
  if (isInternational) return undefined;
  const national = [digits, digits.replace(/^0/, ''), digits.replace(/^80?/, '')].find(
    (digits) => isWhole(digits, home) && firstDigitOf(home).test(digits),
  );
  return national && home.phone_code + national;
}

/** Whose number this is, its country's code first. */
export function countryOf<Country extends PhoneForm>(
  number: string,
  countries: readonly Country[],
): Country | undefined {
  const possible = countries.filter(
    (country) =>
      number.startsWith(country.phone_code) && isWhole(number.slice(country.phone_code.length), country),
  );
  return countryOfStart(number, possible) ?? possible[0];
}

/** Whose numbers begin with these digits: some countries share a code, and differ in the digit after it. */
export const countryOfStart = <Country extends PhoneForm>(digits: string, countries: readonly Country[]) =>
  countries.find(
    (country) =>
      digits.startsWith(country.phone_code) &&
      firstDigitOf(country).test(digits.slice(country.phone_code.length)),
  );
