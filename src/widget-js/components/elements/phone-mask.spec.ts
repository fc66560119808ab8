import { maskitoTransform } from '@maskito/core';
import { homelandMask, internationalMask, readableMask } from './phone-mask';

it.each(['+7 903 123-45-67', '89031234567', '9031234567', '7 (903) 123 45 67'])('reads %s', (text) => {
  expect(maskitoTransform(text, readableMask)).toBe('+7 (903) 123 - 45 - 67');
  expect(maskitoTransform(text, homelandMask)).toBe('+79031234567');
});

it('puts the code of the chosen country before a number that has none', () => {
  const mask = internationalMask(() => '998');
  expect(maskitoTransform('0901234567', mask)).toBe('+998901234567');
  expect(maskitoTransform('+375 29 123-45-67', mask)).toBe('+375291234567');
  expect(maskitoTransform('', mask)).toBe('+998');
});
