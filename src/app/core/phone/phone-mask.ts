import { type MaskitoOptions, type MaskitoPreprocessor, maskitoUpdateElement } from '@maskito/core';
import {
  maskitoCaretGuard,
  maskitoEventHandler,
  maskitoPrefixPostprocessorGenerator,
  maskitoWithPlaceholder,
} from '@maskito/kit';
import type { CountryInfo } from '../validation/country-info';
import {
  type PhoneForm,
  firstDigitOf,
  mayBeginWithZero,
  placesOf,
  shortestNumber,
  wholeNumber,
} from './phone-number';

/**
 * The number without its country's code. Nothing while the text is less than a number; an empty text, when it is the
 * number of another country.
 */
function nationalNumber(text: string, country: PhoneForm): string | undefined {
  const number = wholeNumber(text, country, []);
  const digits = text.replace(/\D/g, '');
  if (!number) return digits.length < (placesOf(country) || shortestNumber) ? undefined : '';
  const national = number.slice(country.phone_code.length);
  return firstDigitOf(country).test(national) ? national : '';
}

/**
 * Keeps a number in its country's form while it is typed, pasted or filled in by the phone. What belongs to another
 * country is left out, as part of it would fit and be the number of a stranger, and handed on.
 */
export function phoneMaskOptions(
  country: CountryInfo,
  handOn: (text: string) => void = () => undefined,
): MaskitoOptions {
  return country.mask ? fixedMask(country, handOn) : freeMask(country);
}

const caretAfter = (value: string) => ({ value, selection: [value.length, value.length] as const });

/** For countries whose numbers come in any length. */
function freeMask(country: CountryInfo): MaskitoOptions {
  const { phone_code } = country;
  const prefix = `+${phone_code} `;
  const addCode = (text: string): string => {
    const number = text.startsWith(prefix) ? text.slice(prefix.length) : text;
    if (!number || number.startsWith('+')) return text;
    const national = number.replace(mayBeginWithZero(country) ? /^ +/ : /^[0 ]+/, '');
    const hasCode = national.startsWith(phone_code) && national.length >= phone_code.length + shortestNumber;
    return national && prefix + (hasCode ? national.slice(phone_code.length).trimStart() : national);
  };
  return {
    mask: /^\+?[\d ]*$/,
    preprocessors: [
      // A whole number takes the place of what was there.
      ({ elementState, data }) => ({
        elementState: data.replace(/\D/g, '').length < shortestNumber ? elementState : caretAfter(''),
        data,
      }),
    ],
    postprocessors: [
      ({ value, selection: [from, to] }) => {
        const text = addCode(value);
        const shift = text.length - value.length;
        return { value: text, selection: [Math.max(0, from + shift), Math.max(0, to + shift)] };
      },
    ],
  };
}

function fixedMask(country: CountryInfo, handOn: (text: string) => void): MaskitoOptions {
  const { mask, phone_code } = country;
  const visibleMask = mask.replaceAll('*', '_');
  const prefix = mask.slice(0, mask.indexOf('*'));
  // The prefix is no placeholder: were it removed with the marks, the first digit typed could pass for the code.
  const placeholder = maskitoWithPlaceholder('\0'.repeat(prefix.length) + visibleMask.slice(prefix.length));

  /** What has been typed since a plus, until it is clear whose code that is. */
  let dialled: string | null = null;

  /** Gives what the field takes of a character that is typed into it while it is empty. */
  const typeFirst = (character: string): string => {
    if (character === '+') dialled = '';
    if (dialled === null) return character;
    dialled += character.replace(/\D/g, '');
    if (phone_code.startsWith(dialled)) return '';
    const national = dialled.startsWith(phone_code) ? dialled.slice(phone_code.length) : '';
    if (firstDigitOf(country).test(national)) return national;
    handOn(`+${dialled}`);
    return '';
  };

  const readNumber: MaskitoPreprocessor = ({ elementState, data }, action) => {
    const { value, selection } = elementState;
    if (action === 'insert') {
      const number = nationalNumber(data, country);
      if (number === '') handOn(data);
      // A whole number takes the place of what was there.
      if (number !== undefined) return { elementState: caretAfter(prefix), data: number };
      const typed = value.slice(prefix.length).replace(/\D/g, '');
      if (!typed) return { elementState: caretAfter(prefix), data: typeFirst(data) };
      dialled = null;
      if (typed.length < placesOf(country) || selection[0] < selection[1]) return { elementState, data };
      // One digit more than a number has: the first ones were the code. Elsewhere it would push out the last one.
      const isLonger = selection[0] === value.length && /^\d$/.test(data);
      const rest = typed.startsWith(phone_code) ? typed.slice(phone_code.length) : '';
      return isLonger && firstDigitOf(country).test(rest)
        ? { elementState: caretAfter(prefix + rest), data }
        : { elementState, data: '' };
    }
    dialled = null;
    const isFilledIn = action === 'validation' && !value.startsWith(prefix);
    const number = isFilledIn ? nationalNumber(value, country) : undefined;
    if (number === '') handOn(value);
    return { elementState: number === undefined ? elementState : caretAfter(prefix + number), data };
  };

  return {
    mask: pattern(country),
    preprocessors: [readNumber, ...placeholder.preprocessors],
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

function pattern(country: CountryInfo): (string | RegExp)[] {
  const first = country.mask.indexOf('*');
  return Array.from(country.mask, (place, i) => {
    if (place !== '*') return place;
    return i === first ? firstDigitOf(country) : /\d/;
  });
}
