/*
 * Checks how the three phone masks treat numbers that are transformed in one go, typed key by key
 * or inserted as a whole. The `type` helper plays the browser's part around a live Maskito
 * instance, while maskitoTransform covers text that is set without any events. Most expectations
 * compare digits only, so that one table can serve masks with different punctuation.
 */
import { Maskito, type MaskitoOptions, maskitoTransform } from '@maskito/core';
import { homelandMask, internationalMask, readableMask } from './phone-mask';

// Four ways to write one number, with +7, 8, 7 or no prefix, must all end in the same text.
it.each(['+7 903 123-45-67', '89031234567', '9031234567', '7 (903) 123 45 67'])('reads %s', (text) => {
  expect(maskitoTransform(text, readableMask)).toBe('+7 (903) 123 - 45 - 67');
  expect(maskitoTransform(text, homelandMask)).toBe('+79031234567');
});

/** As fingers do it: whatever the mask doesn't change is written by the browser. */
function type(keys: Iterable<string>, options: MaskitoOptions): string {
  const field = document.body.appendChild(document.createElement('input'));
  // The field starts with whatever the mask makes of empty text, so a prefix that it puts there is
  // in place before the first key.
  field.value = maskitoTransform('', options);
  const mask = new Maskito(field, options);
  for (const data of keys) {
    const key = new InputEvent('beforeinput', { data, inputType: 'insertText', cancelable: true });
    // dispatchEvent gives false when the mask has cancelled the event and written the text itself.
    // Only otherwise is the key inserted here, as a browser would do by default.
    if (field.dispatchEvent(key)) field.setRangeText(data, field.selectionStart!, field.selectionEnd!, 'end');
    field.dispatchEvent(new InputEvent('input', { data, inputType: 'insertText' }));
  }
  mask.destroy();
  // Punctuation is dropped, which leaves the digits for comparison.
  return field.value.replace(/\D/g, '');
}

// With eleven digits a leading 8 or 7 is the prefix and gives way to +7; with ten it belongs to
// the number. So 88121234567 and 8121234567 both end as 78121234567.
it.each([
  ['9031234567', '79031234567'],
  ['89031234567', '79031234567'],
  ['79031234567', '79031234567'],
  ['+79031234567', '79031234567'],
  // Landlines of Petersburg, free calls, and Kazakhstan.
  ['8121234567', '78121234567'],
  ['88121234567', '78121234567'],
  ['88005553535', '78005553535'],
  ['7771234567', '77771234567'],
  ['77771234567', '77771234567'],
])('takes %s for a number behind +7, typed, pasted or filled in', (text, number) => {
  for (const mask of [readableMask, homelandMask]) {
    // A string is walked through character by character, as in typing, while an array with one
    // text inserts it in a single step, as in pasting.
    expect([type(text, mask), type([text], mask)]).toEqual([number, number]);
    expect(maskitoTransform(text, mask).replace(/\D/g, '')).toBe(number);
  }
});

it.each([readableMask, homelandMask, internationalMask(() => '7')])(
  'lets a digit in the middle be corrected',
  (mask) => {
    // The caret stands within the number, away from its end. Neither it nor an already valid value
    // may be moved by the mask.
    const selection = [6, 6] as const;
    const value = maskitoTransform('+79031234567', mask);
    expect(maskitoTransform({ value, selection }, mask)).toEqual({ value, selection });
  },
);

it.each([readableMask, homelandMask])('takes no number of another country for a Russian one', (mask) => {
  // The result is empty, since cutting the number down to ten digits would produce a Russian one
  // that nobody entered.
  expect(maskitoTransform('+998 90 123-45-67', mask)).toBe('');
});

// Each row holds the chosen code, the text and the expected result. A partly deleted code is
// completed, as "+99" becomes "+998", whereas a bare "9" counts as the first digit of the number.
// For 375 the 8 and the 0 in front of 29 are dropped, but for 992 the zeros stay.
it.each([
  ['998', '0901234567', '+998901234567'],
  ['998', '+375 29 123-45-67', '+375291234567'],
  // Some numbers there begin with a zero.
  ['992', '001234567', '+992001234567'],
  ['998', '', '+998'],
  ['998', '+99', '+998'],
  ['998', '9', '+9989'],
  ['374', '37491234567', '+37491234567'],
  ['375', '8 (029) 123-45-67', '+375291234567'],
  ['7', '7011234567', '+77011234567'],
  // Typed behind the code that stands there already.
  ['7', '+787011234567', '+77011234567'],
  ['998', '+99899890123456', '+99890123456'],
])('has the code of the chosen country once: +%s and "%s"', (code, text, number) => {
  expect(
    maskitoTransform(
      text,
      internationalMask(() => code),
    ),
  ).toBe(number);
});
