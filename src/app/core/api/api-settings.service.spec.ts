/*
 * Checks which backend address results from the query string, the page's own settings and the
 * built-in configuration. Every case goes through `start`, which builds a new service on a stub
 * window and platform, and then compares finished URLs.
 */
import { TestBed } from '@angular/core/testing';
import { AppWindow } from '../start/app-window';
import { GlobalWindowToken } from '../start/tokens';
import { PlatformService } from '../platform/platform.service';
import { ApiSettingsService } from './api-settings.service';

describe('ApiSettingsService', () => {
  const builtIn = 'https://app.brolt.example/api/public/v1/proxy/';

  function start(search: string, page: Partial<AppWindow> = {}, isFromLocalWeb = false) {
    // The reset is needed because one test starts the service twice, and TestBed refuses new
    // configuration once something has been injected.
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        { provide: GlobalWindowToken, useValue: { location: { search }, ...page } },
        { provide: PlatformService, useValue: { isFromLocalWeb } },
      ],
    });
    const apiSettingsService = TestBed.inject(ApiSettingsService);
    // The getters need this first: until then the address fields are empty and `getUrl` would give
    // `:///`.
    apiSettingsService.prepareApiSettings();
    return apiSettingsService;
  }

  it.each([
    ['', builtIn],
    ['?h=stage.brolt.example&port=8443', 'https://stage.brolt.example:8443/'],
    ['?h=partner.example%2Fapi&port=8443', 'https://partner.example:8443/api/'],
    ['?p=http&h=localhost&port=3000', 'http://localhost:3000/'],
    // A port of no host would cut the app off from its own.
    ['?port=8443', builtIn],
    // Whoever gets the requests gets the customer's token.
    ['?h=evil.example&port=8443', builtIn],
    ['?h=app.brolt.example@evil.example', builtIn],
    ['?port=1@evil.example', builtIn],
    ['?p=http', builtIn],
    ['?p=javascript&h=%E0%A4%A', builtIn],
  ])('reads the address "%s"', (search, url) => {
    // The partner and localhost rows pass with this list; `evil.example` is not on it, so those
    // rows end at `builtIn`.
    const page = { TRUSTED_API_HOSTS: 'partner.example, localhost' };
    expect(start(search, page).getUrl()).toBe(url);
  });

  it('takes the page’s own settings in local and web ordering starts', () => {
    const page = { API_URL: '/main/', DEFAULT_API_URL: '/default/' };
    const local = start('?h=stage.brolt.example', page, true);
    expect([local.getUrl(), local.getDefaultUrl()]).toEqual(['/main/', '/default/']);
    // With `WEB_MO` the main address ignores `h`, while the default one still follows `defh`.
    const webOrdering = start('?h=stage.brolt.example&defh=stage.brolt.example', { WEB_MO: true });
    expect([webOrdering.getUrl(), webOrdering.getDefaultUrl()]).toEqual([
      builtIn,
      'https://stage.brolt.example/',
    ]);
  });
});
