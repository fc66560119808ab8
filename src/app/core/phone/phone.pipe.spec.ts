import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { StorageService } from '../storage/storage.service';
import { ValidateService } from '../validation/validate.service';
import { PhonePipe } from './phone.pipe';
import { countryKey } from './stored-country';

const russia = { code: 'RU', phone_code: '7', mask: '+7 (***) ***-**-**', name: '', image_url: '' };
const belarus = { code: 'BY', phone_code: '375', mask: '+375 (**) ***-**-**', name: '', image_url: '' };

it.each([
  ['79001112233', russia, '+7(900)111-22-33'],
  // Nobody has typed a phone on this device: the customer came through VK ID or from a messenger.
  ['79001112233', null, '+7(900)111-22-33'],
  ['375331234567', russia, '+375(33)123-45-67'],
  ['9001112233', russia, '9001112233'],
])('writes %s in the form of its own country', async (phone, stored, shown) => {
  TestBed.configureTestingModule({
    providers: [PhonePipe, { provide: PreferencesPlugin, useValue: new MemoryPreferences() }],
  });
  if (stored) await TestBed.inject(StorageService).set(countryKey, stored);
  TestBed.inject(ValidateService).setCountriesInfo([russia, belarus]);
  expect(await TestBed.inject(PhonePipe).transform(phone)).toBe(shown);
});
