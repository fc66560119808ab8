import { type MaskitoOptions, type MaskitoPreprocessor, maskitoUpdateElement } from '@maskito/core';
import {
  maskitoCaretGuard,
  maskitoEventHandler,
  maskitoPrefixPostprocessorGenerator,
  maskitoWithPlaceholder,
} from '@maskito/kit';
import type { CountryInfo } from '../validation/country-info';

/** What people put in front of a number inside their country, or when they call it from abroad. */
const trunkPrefixes = ['', '0', '8', '80'];

/**
 * What a number may begin with after its country's code. Whoever types something else begins with what people dial
 * inside their country, or a Russian with the 7 of "+7".
 */
const firstDigits: Partial<Record<string, RegExp>> = { RU: /[1-69]/, KZ: /[1-79]/, BY: /[1-79]/ };
const firstDigitElsewhere = /[1-9]/;

/** How a country writes its numbers. */
export type PhoneForm = Pick<CountryInfo, 'code' | 'mask' | 'phone_code'>;

/** Where the length is not fixed, so many digits after the country's code are a number of their own. */
const shortestNumber = 9;

/**
 * The number without its country's code, however somebody wrote it. Nothing, when the text is less than a
 * number; an empty text, when it is the number of another country.
 */
export function nationalNumber(text: string, { mask, phone_code }: PhoneForm): string | undefined {
  const digits = text.replace(/\D/g, '');
  const places = mask.replace(/[^*]/g, '').length;
  if (digits.length < places) return undefined;
  const start = digits.slice(0, -places);
  const isOwn = text.trim().startsWith('+')
    ? start === phone_code
    : [...trunkPrefixes, phone_code, `00${phone_code}`, `810${phone_code}`].includes(start);
  return isOwn ? digits.slice(-places) : '';
}

/** All digits of a number, its country's code first, as soon as the text holds a whole one. */
export function wholeNumber(text: string, country: PhoneForm): string | undefined {
  const national = nationalNumber(text, country);
  if (!national) return undefined;
  const hasStart = text.replace(/\D/g, '').length > national.length;
  // Without anything in front of it, such digits are the beginning of a longer number.
  const first = (!hasStart && firstDigits[country.code]) || firstDigitElsewhere;
  return first.test(national[0]) ? country.phone_code + national : undefined;
}

/** Keeps a number in its country's form while it is typed, pasted or filled in by the phone. */
export function phoneMaskOptions(country: CountryInfo): MaskitoOptions {
  return country.mask ? fixedMask(country) : freeMask(country);
}

/** For countries whose numbers come in any length. */
function freeMask({ phone_code }: CountryInfo): MaskitoOptions {
  const prefix = `+${phone_code} `;
  const addCode = (text: string): string => {
    const number = text.startsWith(prefix) ? text.slice(prefix.length) : text;
    if (!number || number.startsWith('+')) return text;
    const national = number.replace(/^[0 ]+/, '');
    const hasCode = national.startsWith(phone_code) && national.length >= phone_code.length + shortestNumber;
    return national && prefix + (hasCode ? national.slice(phone_code.length).trimStart() : national);
  };
  return {
    mask: /^[+\d ]*$/,
    postprocessors: [
      ({ value, selection: [from, to] }) => {
        const text = addCode(value);
        const shift = text.length - value.length;
        return { value: text, selection: [Math.max(0, from + shift), Math.max(0, to + shift)] };
      },
    ],
  };
}

function fixedMask(country: CountryInfo): MaskitoOptions {
  const { mask, phone_code } = country;
  const visibleMask = mask.replaceAll('*', '_');
  const prefix = mask.slice(0, mask.indexOf('*'));
  // The prefix is no placeholder: were it removed with the marks, the first digit typed could pass for the code.
  const placeholder = maskitoWithPlaceholder('\0'.repeat(prefix.length) + visibleMask.slice(prefix.length));

  const caretAfter = (value: string) => ({ value, selection: [value.length, value.length] as const });
  const places = mask.replace(/[^*]/g, '').length;
  /** What is still to come of the country's code, when somebody types it once more after a plus. */
  let codeLeft = '';

  const readWholeNumber: MaskitoPreprocessor = ({ elementState, data }, action) => {
    const { value } = elementState;
    if (action === 'insert') {
      const number = nationalNumber(data, country);
      // A whole number takes the place of what was there.
      if (number !== undefined) return { elementState: caretAfter(prefix), data: number };
      const typed = value.slice(prefix.length).replace(/\D/g, '');
      if (!typed && data === '+') {
        codeLeft = phone_code;
      } else if (!typed && data && codeLeft.startsWith(data)) {
        codeLeft = codeLeft.slice(data.length);
        return { elementState: caretAfter(prefix), data: '' };
      } else {
        codeLeft = '';
      }
      // One digit more than a number has: the first ones were the code.
      if (typed.length === places && phone_code.length > 1 && typed.startsWith(phone_code)) {
        return { elementState: caretAfter(prefix + typed.slice(phone_code.length)), data };
      }
      return { elementState: value ? elementState : caretAfter(prefix), data };
    }
    const isFilledIn = action === 'validation' && !value.startsWith(prefix);
    const number = isFilledIn ? nationalNumber(value, country) : undefined;
    return { elementState: number === undefined ? elementState : caretAfter(prefix + number), data };
  };

  return {
    mask: pattern(country),
    preprocessors: [readWholeNumber, ...placeholder.preprocessors],
    postprocessors: [maskitoPrefixPostprocessorGenerator(prefix), ...placeholder.postprocessors],
    plugins: [
      maskitoCaretGuard((value) => [
        prefix.length,
        Math.max(prefix.length, placeholder.removePlaceholder(value).length),
      ]),
      maskitoEventHandler('focus', (element) => {
        if (element.value && element.value !== prefix) return;
        const start = { value: visibleMask, selection: [prefix.length, prefix.length] as const };
        maskitoUpdateElement(element, start);
        // Once more after the tap, which puts the caret where the finger was.
        requestAnimationFrame(() => {
          if (element.value === visibleMask) element.setSelectionRange(...start.selection);
        });
      }),
      maskitoEventHandler('blur', (element) => {
        if ([prefix, visibleMask].includes(element.value)) maskitoUpdateElement(element, '');
      }),
    ],
  };
}

function pattern({ code, mask }: CountryInfo): (string | RegExp)[] {
  const first = mask.indexOf('*');
  return Array.from(mask, (place, i) => {
    if (place !== '*') return place;
    return i === first ? (firstDigits[code] ?? firstDigitElsewhere) : /\d/;
  });
}
