/*
 * Runs PhonePipe with the real ValidateService and a device store in memory. Each row gives a
 * phone, the countries known so far and the text expected, which covers masks, a country without
 * one, the stored country and a number too short to format.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { ValidateService } from '../validation/validate.service';
import { PhonePipe } from './phone.pipe';

const country = (code: string, phone_code: string, mask: string) => ({
  code,
  phone_code,
  mask,
  name: '',
  image_url: '',
});
const russia = country('RU', '7', '+7 (***) ***-**-**');
const belarus = country('BY', '375', '+375 (**) ***-**-**');
const georgia = country('GE', '995', '');

// Georgia's empty mask has no places for nine digits, so the number only gets a plus. Ten digits
// are below the pipe's minimum of eleven and come back unchanged.
it.each([
  ['79001112233', [russia, belarus], '+7(900)111-22-33'],
  ['375331234567', [russia, belarus], '+375(33)123-45-67'],
  ['995599123456', [russia, georgia], '+995599123456'],
  // Nobody has told yet which countries there are: the last phone field was a Belarusian one.
  ['79001112233', [], '+7(900)111-22-33'],
  ['375331234567', [], '+375(33)123-45-67'],
  ['9001112233', [russia], '9001112233'],
])('writes %s in the form of its own country', async (phone, countries, shown) => {
  // Belarus is stored for every row, but the pipe reads it only while the list is empty.
  const device = new MemoryPreferences({ country: JSON.stringify(belarus) });
  TestBed.configureTestingModule({
    providers: [PhonePipe, { provide: PreferencesPlugin, useValue: device }],
  });
  if (countries.length) TestBed.inject(ValidateService).setCountriesInfo(countries);
  expect(await TestBed.inject(PhonePipe).transform(phone)).toBe(shown);
});
