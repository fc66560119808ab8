/*
 * Checks how two stored states travel between the device and the store. `start` fills an in-memory
 * device and creates the store and the manager, but each test calls `load` itself, so it can act
 * before or after that. Changes are made by dispatching to the store, and `saved` is awaited
 * before the device is examined, because writing happens beside the dispatch.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { OrderState, SetDeskNumber, SetIsAddOrderAllow } from '../../state/order/order.state';
import { AppState, SetLoginActiveMode, SetOrganizationId } from '../app-state/app.state';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { StoragePrefixToken } from '../start/tokens';
import { Store } from '../store/store';
import { MobileStorageManager } from './mobile-storage-manager';
import { SettingsService } from './settings.service';

describe('MobileStorageManager', () => {
  let preferences: MemoryPreferences;
  let store: Store;
  let manager: MobileStorageManager;

  // Must run before anything else is injected, as the providers cannot be changed once the test
  // module is in use.
  function start(stored: Record<string, string>): void {
    preferences = new MemoryPreferences(stored);
    TestBed.configureTestingModule({
      providers: [
        { provide: PreferencesPlugin, useValue: preferences },
        { provide: StoragePrefixToken, useValue: 'org_' },
      ],
    });
    store = TestBed.inject(Store);
    manager = TestBed.inject(MobileStorageManager);
  }

  it('brings back both states once and leaves what is stored as it is', async () => {
    // The AppState text is JSON inside a JSON string, with a space behind it; it has to be
    // readable all the same.
    const stored = {
      // As an earlier version wrote it.
      AppState: '"{\\"organizationId\\":\\"saved\\",\\"loadingStatus\\":3}" ',
      OrderState: '{"deskNumber":"7"}',
    };
    start(stored);
    store.dispatch(SetOrganizationId({ organizationId: 'set before the device was read' }));
    await manager.load();
    // The stored id wins over the one dispatched before loading, while the stored `loadingStatus`
    // of 3 does not come back: it is 0.
    expect(store.selectSnapshot(AppState)).toMatchObject({ organizationId: 'saved', loadingStatus: 0 });
    expect(store.selectSnapshot(OrderState).deskNumber).toBe('7');

    store.dispatch(SetDeskNumber({ deskNumber: '8' }));
    // A second `load` must not put the stored "7" over the customer's newer "8".
    await manager.load();
    expect(store.selectSnapshot(OrderState).deskNumber).toBe('8');
    await manager.saved();
    // Compared as exact text, trailing space included: a mere rewrite of the same values would
    // show here.
    expect(preferences.stored.get('AppState')).toBe(stored.AppState);
  });

  it('writes a state only when it changes', async () => {
    const stored = { AppState: '{"organizationId":"old"}', OrderState: '{"deskNumber":"7"}' };
    start(stored);
    await manager.load();
    store.dispatch(SetOrganizationId({ organizationId: 'new' }));
    await manager.saved();
    expect(JSON.parse(preferences.stored.get('AppState')!)).toMatchObject({ organizationId: 'new' });
    // Only AppState was changed, so the other entry keeps its text, without the fields that a full
    // write would add.
    expect(preferences.stored.get('OrderState')).toBe(stored.OrderState);
  });

  it('brings nothing back that was cleared, neither to the device nor to this run', async () => {
    // "org_cart" carries the storage prefix given in `start`, so the settings know it as "cart".
    start({ OrderState: '{"deskNumber":"7"}', org_cart: '{"count":1}' });
    const settingsService = TestBed.inject(SettingsService);
    // The settings must have read the device first, or the null below would not show that `clear`
    // emptied them in memory too.
    await settingsService.ready();
    await manager.load();
    store.dispatch(SetLoginActiveMode({ loginActiveMode: 'email' }));
    await manager.clear();
    expect([...preferences.stored.keys()]).toEqual([]);
    expect(settingsService.get('cart')).toBeNull();

    // These two changes make both states be written again. Neither touches the fields checked
    // below, so an old "email" or "7" left in memory would turn up on the device.
    store.dispatch(SetIsAddOrderAllow({ isAddOrderAllow: true }));
    store.dispatch(SetOrganizationId({ organizationId: 'new' }));
    await manager.saved();
    expect(JSON.parse(preferences.stored.get('AppState')!)).toMatchObject({ loginActiveMode: null });
    expect(JSON.parse(preferences.stored.get('OrderState')!)).toMatchObject({ deskNumber: '' });
  });

  it('starts with the defaults when a stored state cannot be read', async () => {
    const reported = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    // The AppState text breaks off after the colon. It falls back to its default, and OrderState
    // must still load with its "7".
    start({ AppState: '{"organizationId":', OrderState: '{"deskNumber":"7"}' });
    await manager.load();
    expect(store.selectSnapshot(AppState).organizationId).toBe('');
    expect(store.selectSnapshot(OrderState).deskNumber).toBe('7');
    expect(reported).toHaveBeenCalled();
  });
});
