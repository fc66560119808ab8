/*
 * Runs the preview start against a made-up window and an in-memory device store, then looks at
 * what reached the window's globals and `envParams`. Each case goes through `start`, which returns
 * only after `ready()`, since the parameters are read asynchronously. Whether the page counts as a
 * preview depends on the organisation settings passed in as `page`; the address and the stored
 * keys then compete as sources.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { AppWindow } from './app-window';
import { PreviewContextService } from './preview-context.service';
import { GlobalWindowToken } from './tokens';

describe('PreviewContextService', () => {
  // Both fields are needed to count as a customer page: a non-empty id, and a list text longer
  // than the two characters of "[]".
  const ownPage = { ORGANIZATION_ID: 'own', ORGANIZATIONS: '[{"id":"own"}]' };
  // Stored under the preview prefix plus the parameter's name, the way `readParam` builds its
  // keys.
  const earlierPreview = {
    mobile_brolt_o: 'earlier',
    mobile_brolt_t: 'earlier-token',
    mobile_brolt_tavik_api_url: 'https://earlier.example',
  };

  // `page` is spread after the two defaults and so can override them, while `location` and
  // `history` are always the fakes.
  async function start(page: Partial<AppWindow>, search: string, stored: Record<string, string> = {}) {
    const globalWindow = {
      ORGANIZATIONS: '',
      TAVIK_API_URL: 'https://events.example',
      ...page,
      location: { search, pathname: '/', hash: '#/main' },
      history: { state: null, replaceState: vi.fn() },
      document,
    } as unknown as AppWindow;
    const preferences = new MemoryPreferences(stored);
    TestBed.configureTestingModule({
      providers: [
        { provide: PreferencesPlugin, useValue: preferences },
        { provide: GlobalWindowToken, useValue: globalWindow },
      ],
    });
    const previewContextService = TestBed.inject(PreviewContextService);
    await previewContextService.ready();
    return { service: previewContextService, globalWindow, preferences };
  }

  // The token is expected as "to%20ken" because the parameters are split from the raw query and
  // not decoded. In the last row "?x=1" is enough to make the query non-empty, so the stored
  // preview is not consulted.
  it.each([
    ['the address', '?o=cafe&t=to%20ken', {}, 'cafe', 'to%20ken', ''],
    [
      'the last preview without an address',
      '',
      earlierPreview,
      'earlier',
      'earlier-token',
      'https://earlier.example',
    ],
    ['nothing when the address says something else', '?x=1', earlierPreview, '', null, ''],
  ])('shows a preview from %s', async (_, search, stored, organization, token, eventsUrl) => {
    const { service, globalWindow } = await start({}, search, stored);
    expect(globalWindow.ORGANIZATION_ID).toBe(organization);
    expect(JSON.parse(globalWindow.ORGANIZATIONS)).toEqual([
      { id: organization, name: 'Россия', countryCode: 'RU' },
    ]);
    expect(service.envParams.t).toBe(token);
    expect(globalWindow.TAVIK_API_URL).toBe(eventsUrl);
  });

  // Here `hasOrganization` is true, so neither source is read and the token keeps its initial
  // null.
  it.each([
    ['a link', '?o=other&t=planted&tavik_api_url=https://evil.example'],
    ['an earlier preview', ''],
  ])('lets %s change nothing on a page for customers', async (_, search) => {
    const { service, globalWindow } = await start(ownPage, search, earlierPreview);
    expect(globalWindow).toMatchObject({ ...ownPage, TAVIK_API_URL: 'https://events.example' });
    expect(service.envParams.t).toBeNull();
  });

  it('forgets the token in the address and on the device, so that a reload stays logged out', async () => {
    const { service, globalWindow, preferences } = await start(
      { ORGANIZATIONS: '[]' },
      '?o=cafe&t=token&a=1',
    );
    service.removeToken();
    expect(service.envParams.t).toBeNull();
    expect(globalWindow.history.replaceState).toHaveBeenCalledWith(null, '', '/?o=cafe&a=1#/main');
    // `removeToken` does not wait for the storage, hence the polling. Only "o" remains: "a" is not
    // a preview parameter, and the empty events address was not stored.
    await vi.waitFor(() => expect([...preferences.stored.keys()]).toEqual(['mobile_brolt_o']));
  });
});
