/*
 * Runs the storage services against a device held in memory, comparing what they answer with the
 * raw texts in its `stored` map. Creating StorageService already starts the migration, and its
 * other calls wait for that. So each test first fills the device and sets its spies and overrides,
 * and only then injects the service.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { GlobalWindowToken, StoragePrefixToken } from '../start/tokens';
import { SettingsService } from './settings.service';
import { StorageService } from './storage.service';

function useDevice(stored?: Record<string, string>): MemoryPreferences {
  const preferences = new MemoryPreferences(stored);
  TestBed.configureTestingModule({
    providers: [
      { provide: PreferencesPlugin, useValue: preferences },
      { provide: StoragePrefixToken, useValue: 'org_' },
    ],
  });
  return preferences;
}

describe('StorageService', () => {
  // Columns: name, value given, text on the device, value read back. Only "true" and "false"
  // change type on the way back, so 5 returns as '5' and null as the text 'null'.
  it.each([
    ['a text', '"quoted"', '"quoted"', '"quoted"'],
    ['a flag', true, 'true', true],
    ['the text of a flag', 'false', 'false', false],
    ['a number', 5, '5', '5'],
    ['nothing', null, 'null', 'null'],
    ['a record', { a: 1 }, '{"a":1}', '{"a":1}'],
  ])('stores %s as text', async (_, value, text, readBack) => {
    const { stored } = useDevice();
    const storageService = TestBed.inject(StorageService);
    await storageService.set('key', value);
    expect(stored.get('key')).toBe(text);
    expect(await storageService.get('key')).toEqual({ value: readBack });
  });

  it('brings keys of earlier versions to their present names before it answers anybody', async () => {
    // Each key found at the start is moved once. `.country` loses its dot but gets no prefix;
    // `cart` loses its outer quotes and replaces the 'older' record under `org_cart`; `token`
    // becomes `org_token`.
    const { stored } = useDevice({
      '.country': 'RU',
      cart: '"{"count":1}"',
      org_cart: 'older',
      token: 'abc',
    });
    const carts = await TestBed.inject(StorageService).loadByKeys(['org_cart', 'country']);
    expect(carts).toEqual([{ org_cart: '{"count":1}' }, { country: 'RU' }]);
    expect([...stored.keys()].sort()).toEqual(['country', 'org_cart', 'org_token']);
  });

  it.each([
    ['', 'NativeStorage'],
    ['?h=app.brolt.example', 'NativeStorage'],
    ['?h=evil.example', 'NativeStorage'],
    ['?h=stage.brolt.example&port=8443', 'NativeStorage stage.brolt.example:8443'],
  ])('keeps what belongs to the backend of a link apart: "%s"', async (search, group) => {
    const configured = vi.spyOn(useDevice(), 'configure');
    // This window has no localStorage. Reading the mark then throws inside SharedCustomerService,
    // which takes it for no mark, so the tab counts as not overtaken.
    TestBed.overrideProvider(GlobalWindowToken, { useValue: { location: { search } } });
    await TestBed.inject(StorageService).keys();
    expect(configured).toHaveBeenCalledExactlyOnceWith({ group });
  });

  it('forgets everything but the device tokens, which it never takes off the device', async () => {
    // A key with `_token` stays only if its value reads as truthy, whatever its prefix: 'false'
    // comes back as the boolean false, so `other_tokenC` goes. `mobile_brolt_o` stays for its
    // prefix alone.
    const preferences = useDevice({
      org_tokenA: 'token of A',
      org_token: 'older token',
      other_tokenB: '',
      other_tokenC: 'false',
      mobile_brolt_o: 'previewed',
      org_cart: '{}',
      AppState: '{}',
    });
    await TestBed.inject(StorageService).clear();
    expect(Object.fromEntries(preferences.stored)).toEqual({
      org_tokenA: 'token of A',
      org_token: 'older token',
      mobile_brolt_o: 'previewed',
    });
  });

  it('lets the app go on with a full device, and tells what it did not take', async () => {
    const preferences = useDevice({ cart: 'of an earlier version' });
    // Moving a key writes the new name before removing the old one. As the write fails, the
    // removal is never reached, and `cart` can still be read under its old name.
    preferences.set = () => Promise.reject(new Error('full'));
    const reported = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const storageService = TestBed.inject(StorageService);
    await storageService.set('org_app-start_{"token":"secret"}', '{}');
    expect(await storageService.get('cart')).toEqual({ value: 'of an earlier version' });
    // Only the first argument of each call counts here. The key is cut at its first brace, which
    // leaves `org_app-start_` and drops the token behind it.
    const texts = reported.mock.calls.map(([text]) => String(text)).join();
    expect(texts).toContain('org_cart');
    expect(texts).toContain('org_app-start_');
    expect(texts).not.toContain('secret');
  });
});

describe('SettingsService', () => {
  it('knows after its start what the device holds, and a change at once', async () => {
    const { stored } = useDevice({
      org_tokenA: 'token of A',
      org_isFirstEnter: 'true',
      org_orderState: '{"a',
    });
    const settingsService = TestBed.inject(SettingsService);
    await settingsService.ready();
    expect(settingsService.get('tokenA')).toBe('token of A');
    expect(settingsService.get('isFirstEnter')).toBe(true);
    expect(settingsService.getRecord('orderState')).toBeNull();

    const written = settingsService.set('cart', '{"count":2}');
    // Read before the write is awaited: `set` fills the memory first, while the device gets the
    // text only after the migration.
    expect(settingsService.getRecord('cart')).toEqual({ count: 2 });
    await written;
    expect(stored.get('org_cart')).toBe('{"count":2}');
  });
});
