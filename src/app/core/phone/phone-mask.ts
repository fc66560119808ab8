import { type MaskitoOptions, type MaskitoPreprocessor, maskitoUpdateElement } from '@maskito/core';
import {
  maskitoCaretGuard,
  maskitoEventHandler,
  maskitoPrefixPostprocessorGenerator,
  maskitoWithPlaceholder,
} from '@maskito/kit';
import type { CountryInfo } from '../validation/country-info';

/** For countries whose numbers come in any length. */
export const freePhoneMask: MaskitoOptions = { mask: /^[+\d ]*$/ };

/** What people put in front of a number inside their country, or when they call it from abroad. */
const trunkPrefixes = ['', '0', '8', '80'];

/**
 * The number without its country's code, however somebody wrote it. Nothing, when the text is less than a
 * number; an empty text, when it is the number of another country.
 */
export function nationalNumber(text: string, { mask, phone_code }: CountryInfo): string | undefined {
  const digits = text.replace(/\D/g, '');
  const places = mask.replace(/[^*]/g, '').length;
  if (digits.length < places) return undefined;
  const start = digits.slice(0, -places);
  const isOwn = text.trim().startsWith('+')
    ? start === phone_code
    : [...trunkPrefixes, phone_code, `00${phone_code}`, `810${phone_code}`].includes(start);
  return isOwn ? digits.slice(-places) : '';
}

/** Keeps a number in its country's form while it is typed, pasted or filled in by the phone. */
export function phoneMaskOptions(country: CountryInfo, pattern: (string | RegExp)[]): MaskitoOptions {
  const { mask } = country;
  const visibleMask = mask.replaceAll('*', '_');
  const prefix = mask.slice(0, mask.indexOf('*'));
  // The prefix is no placeholder: were it removed with the marks, the first digit typed could pass for the code.
  const placeholder = maskitoWithPlaceholder('\0'.repeat(prefix.length) + visibleMask.slice(prefix.length));

  const caretAfter = (value: string) => ({ value, selection: [value.length, value.length] as const });

  const readWholeNumber: MaskitoPreprocessor = ({ elementState, data }, action) => {
    const { value } = elementState;
    if (action === 'insert') {
      const number = nationalNumber(data, country);
      // A whole number takes the place of what was there.
      if (number !== undefined) return { elementState: caretAfter(prefix), data: number };
      return { elementState: value ? elementState : caretAfter(prefix), data };
    }
    const isFilledIn = action === 'validation' && !value.startsWith(prefix);
    const number = isFilledIn ? nationalNumber(value, country) : undefined;
    return { elementState: number === undefined ? elementState : caretAfter(prefix + number), data };
  };

  return {
    mask: withoutTrunkPrefix(pattern, country),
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

/** No Russian number begins with 7 or 8 after its code: whoever types them means "+7" or the domestic 8. */
function withoutTrunkPrefix(pattern: (string | RegExp)[], { code }: CountryInfo): (string | RegExp)[] {
  if (code !== 'RU') return pattern;
  const first = pattern.findIndex((place) => place instanceof RegExp);
  return pattern.with(first, /[0-69]/);
}
