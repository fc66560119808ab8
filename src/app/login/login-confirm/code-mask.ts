import type { MaskitoOptions } from '@maskito/core';
import { maskitoWithPlaceholder } from '@maskito/kit';

export const codePlaceholder = (length: number): string => Array<string>(length).fill('_').join(' ');

/**
 * Spaced digits in one field: the phone fills in a whole code, which separate cells would break. Of a code without a
 * known length any number of digits.
 */
export function codeMask(length: number): MaskitoOptions {
  if (!length) return { mask: /^\d*$/ };
  return {
    mask: Array.from(codePlaceholder(length), (place) => (place === '_' ? /\d/ : place)),
    ...maskitoWithPlaceholder(codePlaceholder(length)),
  };
}
