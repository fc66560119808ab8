import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { AppWindow } from '../start/app-window';
import { GlobalWindowToken } from '../start/tokens';
import { PlatformService } from '../platform/platform.service';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { ApiSettingsService } from './api-settings.service';

describe('ApiSettingsService', () => {
  const builtIn = 'https://app.brolt.example/api/public/v1/proxy/';
  let preferences: MemoryPreferences;

  beforeEach(() => (preferences = new MemoryPreferences()));

  async function start(search: string, page: Partial<AppWindow> = {}, isFromLocalWeb = false) {
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        { provide: PreferencesPlugin, useValue: preferences },
        { provide: GlobalWindowToken, useValue: { location: { search }, ...page } },
        { provide: PlatformService, useValue: { isFromLocalWeb } },
      ],
    });
    const service = TestBed.inject(ApiSettingsService);
    await service.prepareApiSettings();
    return service;
  }

  it.each([
    ['', builtIn],
    ['?h=stage.brolt.example&port=8443', 'https://stage.brolt.example:8443/'],
    ['?h=partner.example%2Fapi&port=8443', 'https://partner.example:8443/api/'],
    ['?p=http&h=localhost&port=3000', 'http://localhost:3000/'],
    ['?port=8443', 'https://app.brolt.example:8443/api/public/v1/proxy/'],
    // Whoever gets the requests gets the customer's token.
    ['?h=evil.example&port=8443', builtIn],
    ['?h=app.brolt.example@evil.example', builtIn],
    ['?port=1@evil.example', builtIn],
    ['?p=http', builtIn],
    ['?p=javascript&h=%E0%A4%A', builtIn],
  ])('reads the address "%s"', async (search, url) => {
    const page = { TRUSTED_API_HOSTS: 'partner.example, localhost' };
    expect((await start(search, page)).getUrl()).toBe(url);
  });

  it('keeps a stored port only for the host it came with', async () => {
    await start('?port=8443');
    expect((await start('')).getUrl()).toBe('https://app.brolt.example:8443/api/public/v1/proxy/');
    await start('?h=stage.brolt.example&port=9000');
    expect((await start('')).getUrl()).toBe(builtIn);
    expect((await start('')).getUrl()).toBe(builtIn);
  });

  it('takes the page’s own settings in local and web ordering starts', async () => {
    const page = { API_URL: '/main/', DEFAULT_API_URL: '/default/' };
    const local = await start('?h=stage.brolt.example', page, true);
    expect([local.getUrl(), local.getDefaultUrl()]).toEqual(['/main/', '/default/']);
    const webOrdering = await start('?h=stage.brolt.example&defh=stage.brolt.example', { WEB_MO: true });
    expect([webOrdering.getUrl(), webOrdering.getDefaultUrl()]).toEqual([
      builtIn,
      'https://stage.brolt.example/',
    ]);
  });
});
