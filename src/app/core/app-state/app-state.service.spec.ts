/*
 * Starts AppStateService over a made-up page and an in-memory device, and checks which
 * organisation it settles on, what it erases and how far the loading status gets. Each test calls
 * `start`, which fills `page` and `preferences`, runs `init` and lets its pending work finish. The
 * test then reads the store through the service and looks into those two shared variables for what
 * was written back.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { LoadingStatus } from '../codes/app-codes';
import { NavigationService } from '../navigation/navigation.service';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { GlobalWindowToken } from '../start/tokens';
import { AppStateService } from './app-state.service';

const north = { id: 'north', name: 'Север', countryCode: 'RU' };
const south = { id: 'south', name: 'Юг', countryCode: 'RU' };

describe('the organisation check', () => {
  const setCountry = vi.fn();
  let page: { location: object; ORGANIZATION_ID: string; ORGANIZATIONS: string };
  let preferences: MemoryPreferences;

  async function start(organizations: unknown, savedId = ''): Promise<AppStateService> {
    page = {
      location: { search: '' },
      ORGANIZATION_ID: 'page',
      ORGANIZATIONS: JSON.stringify(organizations),
    };
    // An empty `savedId` spreads as nothing, so the device then has no `AppState` entry at all, as
    // on a first run.
    preferences = new MemoryPreferences({
      page_tokennorth: 'token',
      page_cart: '{}',
      ...(savedId && { AppState: JSON.stringify({ organizationId: savedId }) }),
    });
    TestBed.configureTestingModule({
      providers: [
        { provide: PreferencesPlugin, useValue: preferences },
        { provide: GlobalWindowToken, useValue: page },
        { provide: NavigationService, useValue: { setCountry } },
      ],
    });
    vi.clearAllMocks();
    const appStateService = TestBed.inject(AppStateService);
    await appStateService.init();
    // `init` opens the region choice from a timeout and does not wait for it. This later timeout
    // fires after that one, so `setCountry` has been called by the time a test looks.
    await new Promise((resolve) => setTimeout(resolve));
    return appStateService;
  }

  const status = (appState: AppStateService) => firstValueFrom(appState.loadingStatus());

  it('takes the only organisation without asking', async () => {
    const appState = await start([{ ...north, id: 1 }]);
    expect(appState.getOrganizationId()).toBe('1');
    expect(await status(appState)).toBe(LoadingStatus.ReadyToLoad);
    expect(setCountry).not.toHaveBeenCalled();
    // `init` writes to the page only when a saved id is still in the list, so the single
    // organisation leaves `page` as it was.
    expect(page.ORGANIZATION_ID).toBe('page');
  });

  it.each([
    ['several regions', [north, south]],
    ['none', []],
    ['a setting that is no list', null],
  ])('asks for the region and waits: %s', async (_, organizations) => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const appState = await start(organizations);
    expect(setCountry).toHaveBeenCalledOnce();
    expect(await status(appState)).toBe(LoadingStatus.NotReady);
  });

  it('keeps the region of the last run, whatever the page says', async () => {
    const appState = await start([north, south], 'south');
    expect(page.ORGANIZATION_ID).toBe('south');
    expect(await firstValueFrom(appState.currentOrganization())).toEqual(south);
    expect(await status(appState)).toBe(LoadingStatus.ReadyToLoad);
    expect(preferences.stored.has('page_cart')).toBe(true);
  });

  it('forgets a region that is no longer served, but not the device tokens', async () => {
    const appState = await start([north], 'closed');
    expect(appState.getOrganizationId()).toBe('north');
    // `init` does not wait for its own choice to be stored. Choosing `north` again clears nothing,
    // because the id is the same, but it resolves only once the device is up to date.
    await appState.setOrganizationId('north');
    expect([...preferences.stored.keys()].sort()).toEqual(['AppState', 'page_tokennorth']);
  });

  // The only id is empty, so nothing shows that `south` has been dropped, and `init` skips the
  // clearing.
  it('forgets nothing for a preview that names no organisation', async () => {
    await start([{ ...north, id: '' }], 'south');
    expect(preferences.stored.has('page_cart')).toBe(true);
  });

  it('starts another region with nothing of the old one', async () => {
    const appState = await start([north, south], 'south');
    await appState.setOrganizationId('north');
    expect([...preferences.stored.keys()].sort()).toEqual(['AppState', 'page_tokennorth']);
    expect(await firstValueFrom(appState.currentOrganization())).toEqual(north);
  });
});
