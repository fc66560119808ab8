import type { MaskitoOptions, MaskitoPreprocessor } from '@maskito/core';
import { maskitoCaretGuard, maskitoPrefixPostprocessorGenerator } from '@maskito/kit';

/** Digits of the shortest number: with fewer somebody is still typing. */
const SHORTEST_NUMBER = 8;
/** Digits of the shortest number with its country's code, or with what people dial before it. */
const SHORTEST_WHOLE_NUMBER = 11;
/** In Ivory Coast and Tajikistan numbers may begin with 0. Elsewhere that is only dialled inside the country. */
const hasZeros = (code: string) => ['225', '992'].includes(code);
const caretAfter = (value: string) => ({ value, selection: [value.length, value.length] as const });

/** All digits of a number, its country's code first, whatever people dial before it inside their country. */
export function wholeNumber(text: string, code: string): string {
  const digits = text.replace(/\D/g, '');
  if (text.trim().startsWith('+')) return digits;
  if (digits.startsWith(code) && digits.length >= SHORTEST_WHOLE_NUMBER) return digits;
  return code + (hasZeros(code) ? digits : digits.replace(/^(?=\d{11}$)80?|^0+/, ''));
}

/** A number that is pasted, or filled in by the phone, takes the place of what was there. */
const takeWhole =
  (code: () => string, write: (digits: string) => string): MaskitoPreprocessor =>
  ({ elementState, data }, action) => {
    const text = action === 'insert' ? data : action === 'validation' ? elementState.value : '';
    if (text.replace(/\D/g, '').length < SHORTEST_NUMBER) return { elementState, data };
    const number = write(wholeNumber(text, code()));
    // After a corrected digit the caret stays where it is.
    const isCorrected = action === 'validation' && number === text.replace(/[^+\d]/g, '');
    if (isCorrected) return { elementState, data };
    return action === 'insert'
      ? { elementState: caretAfter(''), data: number }
      : { elementState: caretAfter(number), data };
  };

/** Keeps the caret behind the country's code, wherever the finger has put it. */
const keepBehind = (start: () => string) =>
  maskitoCaretGuard((value) => [value.startsWith(start()) ? start().length : 0, value.length]);

const russianNumber = takeWhole(
  () => '7',
  // Another country's number isn't taken: with +7 it would be a stranger's.
  (digits) => (digits.startsWith('7') ? `+${digits}` : ''),
);

/** An 8 or a 7 may be the beginning of a number or dialled before it, which only an eleventh digit tells. */
const dropDialled: MaskitoPreprocessor = ({ elementState, data }, action) => {
  const { value, selection } = elementState;
  const number = value.replace(/\D/g, '').slice(1);
  if (action !== 'insert' || !/^\d/.test(data)) return { elementState, data };
  if (!value) return { elementState, data: `+7${data}` };
  const isMore = /^[78]\d{9}$/.test(number) && selection[0] === value.length;
  return isMore
    ? { elementState: caretAfter(''), data: `+7${number.slice(1)}${data}` }
    : { elementState, data };
};
const preprocessors = [russianNumber, dropDialled];
const places = (count: number) => Array<RegExp>(count).fill(/\d/);

/** "+7 (903) 123 - 45 - 67" */
export const readableMask: MaskitoOptions = {
  mask: [...'+7 (', ...places(3), ...') ', ...places(3), ...' - ', ...places(2), ...' - ', ...places(2)],
  preprocessors,
  plugins: [keepBehind(() => '+7 (')],
};

/** "+79031234567", with the country's code always in its place */
export const homelandMask: MaskitoOptions = {
  mask: [...'+7', ...places(10)],
  preprocessors,
  postprocessors: [maskitoPrefixPostprocessorGenerator('+7')],
  plugins: [keepBehind(() => '+7')],
};

/** A plus and the digits of any country. An emptied field begins with the code of the one that was chosen. */
export function internationalMask(code: () => string): MaskitoOptions {
  const start = () => `+${code()}`;
  return {
    mask: /^\+?\d{0,15}$/,
    preprocessors: [
      takeWhole(code, (digits) => `+${digits}`),
      ({ elementState, data }) => ({
        elementState,
        data: elementState.value === start() && !hasZeros(code()) ? data.replace(/^0+/, '') : data,
      }),
    ],
    postprocessors: [
      ({ value, selection }) => {
        // When all is deleted, the code comes back.
        if (start().startsWith(value)) return caretAfter(start());
        if (!value.startsWith('+')) return caretAfter(start() + value);
        const national = value.startsWith(start()) ? value.slice(start().length) : '';
        // A whole number was typed behind the code, with its own code or the prefix that is dialled for it.
        if (national.length >= SHORTEST_WHOLE_NUMBER) return caretAfter(`+${wholeNumber(national, code())}`);
        return { value, selection };
      },
    ],
    plugins: [keepBehind(start)],
  };
}
