/*
 * Starts the services twice over the same stored preferences, the second time with a main page
 * that names no countries, and checks that a foreign number is still recognised from what the
 * first start stored.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { ApiService } from '../api/api.service';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { SettingsService } from '../storage/settings.service';
import { PhoneCountriesService } from './phone-countries.service';

const belarus = {
  code: 'BY',
  name: 'Беларусь',
  phone_code: '375',
  mask: '+375 (**) ***-**-**',
  image_url: '',
};

it('knows a number of another country also when the main page leaves the countries out today', async () => {
  const preferences = new MemoryPreferences();
  const mainPage = vi.fn();
  // Each start builds the services anew; only the preferences and the mock live on.
  const start = async (countries?: object[]) => {
    mainPage.mockResolvedValue({ country_code: 'RU', countries });
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        { provide: PreferencesPlugin, useValue: preferences },
        { provide: ApiService, useValue: { mainPage } },
      ],
    });
    await TestBed.inject(SettingsService).ready();
    const phoneCountriesService = TestBed.inject(PhoneCountriesService);
    await phoneCountriesService.load();
    return phoneCountriesService;
  };
  await start([belarus]);
  // Loading does not wait for the main page it asks for, so the second start has to wait until
  // something is stored.
  await vi.waitUntil(() => preferences.stored.size > 0);
  const service = await start();
  expect(service.wholeNumber('+375291234567')).toBe('375291234567');
});
