/*
 * Checks wholeNumber against five countries, each taken as the writer's home. One table holds
 * texts that must give the full digits, the other holds texts that must give undefined.
 */
import { wholeNumber } from './phone-number';

/**
 * Russia and Kazakhstan share code 7, so only the digit after it tells them apart. Georgia's empty
 * mask leaves its length open.
 */
const countries = {
  Russia: { code: 'RU', phone_code: '7', mask: '+7 (***) ***-**-**' },
  Kazakhstan: { code: 'KZ', phone_code: '7', mask: '+7 (***) ***-**-**' },
  Belarus: { code: 'BY', phone_code: '375', mask: '+375 (**) ***-**-**' },
  Armenia: { code: 'AM', phone_code: '374', mask: '+374 (**) ***-***' },
  Georgia: { code: 'GE', phone_code: '995', mask: '' },
};

it.each([
  [
    'Russia',
    '79001112233',
    ['9001112233', '89001112233', '79001112233', '8 (900) 111-22-33', '8107 900 1112233'],
  ],
  ['Kazakhstan', '77011112233', ['7011112233', '87011112233', '77011112233']],
  ['Belarus', '375331234567', ['331234567', '80331234567', '8 033 123-45-67', '375331234567']],
  ['Armenia', '37491234567', ['91234567', '091234567', '374 91 234567']],
  ['Georgia', '995599123456', ['599123456', '0599123456', '995 599 12 34 56']],
] as const)('%s: whoever lives there means %s, in whichever way he writes it', (home, phone, texts) => {
  for (const text of texts) {
    // The text stands beside the result so that a failure names the spelling that broke.
    expect([text, wholeNumber(text, countries[home], Object.values(countries))]).toEqual([text, phone]);
  }
  // With + or 00 in front, the writer's home must make no difference.
  for (const abroad of Object.values(countries)) {
    for (const text of [`+${phone}`, `00${phone}`]) {
      expect([abroad, wholeNumber(text, abroad, Object.values(countries))]).toEqual([abroad, phone]);
    }
  }
});

// "8900111223" has the ten digits of a Russian number, yet none begins with 8 there, and without
// the 8 only nine remain.
it.each([
  // There is more to come.
  ['Russia', '8900111223'],
  ['Russia', '7900111223'],
  ['Russia', '+7900111223'],
  ['Belarus', '8033123456'],
  ['Georgia', '59912345'],
  ['Russia', '+995'],
  // Too much has come.
  ['Russia', '+790011122334'],
  ['Russia', '90011122334'],
  // Nobody knows how long its numbers are.
  ['Russia', '+4915112345678'],
] as const)('%s: %s is no whole number', (home, text) => {
  expect(wholeNumber(text, countries[home], Object.values(countries))).toBeUndefined();
});
