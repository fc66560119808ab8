/*
 * Passes whole texts through the mask options, as when the phone fills in a number, and compares
 * the formatted result. No second argument is given to phoneMaskOptions, so a number of another
 * country is dropped without being handed on.
 */
import { maskitoTransform } from '@maskito/core';
import type { CountryInfo } from '../validation/country-info';
import { phoneMaskOptions } from './phone-mask';

const country = (code: string, phone_code: string, mask: string): CountryInfo => ({
  code,
  phone_code,
  mask,
  name: code,
  image_url: '',
});
/**
 * Georgia and Ivory Coast have an empty mask and so take the free form; the others take the fixed
 * one.
 */
const countries = {
  Russia: country('RU', '7', '+7 (***) ***-**-**'),
  Kazakhstan: country('KZ', '7', '+7 (***) ***-**-**'),
  Belarus: country('BY', '375', '+375 (**) ***-**-**'),
  Georgia: country('GE', '995', ''),
  Tajikistan: country('TJ', '992', '+992 (**) ***-**-**'),
  'Ivory Coast': country('CI', '225', ''),
};

// Georgia shows three outcomes: 0599123456 loses its 0 and gains the code, 995599123456 has its
// code set apart, and +995599123456 stays as it is because it begins with a plus.
it.each([
  ['Russia', '+79001112233', '+7 (900) 111-22-33'],
  ['Russia', '89001112233', '+7 (900) 111-22-33'],
  ['Russia', '8 (900) 111-22-33', '+7 (900) 111-22-33'],
  ['Russia', '9001112233', '+7 (900) 111-22-33'],
  ['Russia', '+7 (900) 111-22-33', '+7 (900) 111-22-33'],
  ['Kazakhstan', '8 701 222 33 44', '+7 (701) 222-33-44'],
  ['Kazakhstan', '7012223344', '+7 (701) 222-33-44'],
  ['Belarus', '+375 33 123-45-67', '+375 (33) 123-45-67'],
  ['Belarus', '331234567', '+375 (33) 123-45-67'],
  ['Belarus', '8 033 123-45-67', '+375 (33) 123-45-67'],
  ['Georgia', '599 12 34 56', '+995 599 12 34 56'],
  ['Georgia', '0599123456', '+995 599123456'],
  ['Georgia', '995599123456', '+995 599123456'],
  ['Georgia', '+995599123456', '+995599123456'],
  // There the 0 belongs to the number.
  ['Tajikistan', '001234567', '+992 (00) 123-45-67'],
  ['Tajikistan', '+992001234567', '+992 (00) 123-45-67'],
  ['Ivory Coast', '0712345678', '+225 0712345678'],
  // Part of it would fit, and the code would go to a stranger.
  ['Russia', '+375 33 123-45-67', '+7 (___) ___-__-__'],
] as const)('%s: the phone fills in %s', (name, text, shown) => {
  expect(maskitoTransform(text, phoneMaskOptions(countries[name]))).toBe(shown);
});
