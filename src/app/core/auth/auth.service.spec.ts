/*
 * Runs AuthService against an in-memory device and a stubbed `fetch`, and checks tokens, logins,
 * logouts and what they leave behind. `start` plays a launch of the app: called again within a
 * test, it builds new services over whatever the last launch had stored. The stub answers by
 * operation from `answers` and notes each request in `asked` and `bodies`. Navigation and alerts
 * are mocks, so the tests see when a login sheet, a message or a reload is asked for.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { MarketingEventsService } from '../marketing/marketing-events.service';
import { ManualEvents } from '../marketing/manual-events';
import { ApiService } from '../api/api.service';
import { AppStateService } from '../app-state/app-state.service';
import { NavigationService } from '../navigation/navigation.service';
import { AlertService } from '../overlay/alert.service';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { PreviewContextService } from '../start/preview-context.service';
import { GlobalWindowToken, StoragePrefixToken } from '../start/tokens';
import { AuthService } from './auth.service';
import { DeparturesService } from './departures.service';

describe('AuthService', () => {
  let preferences: MemoryPreferences;
  /** By operation; all others are done. */
  const answers: Record<string, object | null> = {};
  /** What the backend was asked, and by which token. */
  const asked: [string, string][] = [];
  /** The last request of each operation. */
  const bodies = new Map<string, string>();
  const navigation = { main: vi.fn(), mainWithReload: vi.fn(), openLoginModal: vi.fn() };
  const alerts = { alert: vi.fn(), error: vi.fn() };

  /** Starts the app anew over what the last start left on the device. */
  async function start({
    stored = Object.fromEntries(preferences?.stored ?? []),
    region = 'north',
    preview = null as string | null,
  } = {}): Promise<AuthService> {
    // Without this a second start in the same test would get the service instances of the first,
    // and nothing would have to be read back from the device.
    TestBed.resetTestingModule();
    vi.clearAllMocks();
    // The default for `stored` was copied from the previous device before this line replaces it,
    // so a plain `start()` is a restart.
    preferences = new MemoryPreferences(stored);
    const previewContext = {
      envParams: { t: preview },
      removeToken: vi.fn(),
      ready: () => Promise.resolve(),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: PreferencesPlugin, useValue: preferences },
        { provide: StoragePrefixToken, useValue: 'page_' },
        { provide: AppStateService, useValue: { init: () => Promise.resolve() } },
        { provide: PreviewContextService, useValue: previewContext },
        { provide: NavigationService, useValue: navigation },
        { provide: AlertService, useValue: alerts },
      ],
    });
    // Has to come before AuthService is created, so that the region is in place whenever the
    // service reads it.
    TestBed.inject(GlobalWindowToken).ORGANIZATION_ID = region;
    const authService = TestBed.inject(AuthService);
    await authService.ready();
    return authService;
  }

  beforeEach(() => {
    asked.length = 0;
    // The object is shared by all tests and is a constant, so it is emptied key by key.
    for (const operation of Object.keys(answers)) delete answers[operation];
    vi.stubGlobal('fetch', async (url: string, { headers, body }: RequestInit) => {
      const operation = url.slice(url.lastIndexOf('/') + 1);
      asked.push([operation, new Headers(headers).get('Authorization') ?? '']);
      bodies.set(operation, body as string);
      // `in` tells a `null` answer from a missing one. A missing one means success, while `null`
      // gives a request that never settles, like a backend that does not respond.
      const answer = operation in answers ? answers[operation] : { success: true };
      return answer ? new Response(JSON.stringify(answer)) : new Promise(() => undefined);
    });
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  it('keeps one device token per region through restarts, logins and logouts', async () => {
    const first = await start({ stored: {} });
    expect(first.isLogged).toBe(false);
    // The length tells a newly made token from the short ones that the tests store, such as
    // `older` or `old`.
    expect(first.getToken()).toHaveLength(36);
    await first.login();

    const second = await start();
    expect(second.isLogged).toBe(true);
    expect(second.getToken()).toBe(first.getToken());
    // Notes the login state at the moment of each event. A single `false` means that the event
    // came once, and only after the state had changed.
    const news: boolean[] = [];
    second.loginChanged$.subscribe(() => news.push(second.isLogged));
    await second.logout();
    // The app may go on, and what only customers see must go.
    expect(news).toEqual([false]);

    const south = await start({ region: 'south' });
    expect(south.getToken()).not.toBe(first.getToken());
    // Back in `north`, with a device that has been through `south` meanwhile: the token of the
    // first region must still be there.
    const third = await start();
    expect(third.isLogged).toBe(false);
    expect(third.getToken()).toBe(first.getToken());
  });

  it('uses the token of an earlier version until a logout', async () => {
    // This token has no region in its key, unlike `page_tokennorth`.
    const stored = { page_token: 'older', page_isClientBuyerLogin: 'true' };
    const auth = await start({ stored });
    expect([auth.getToken(), auth.isLogged]).toEqual(['older', true]);
    await auth.logout();
    expect((await start()).getToken()).toHaveLength(36);
  });

  it('previews a customer without storing his token', async () => {
    const auth = await start({ stored: {}, preview: 'previewed' });
    expect([auth.getToken(), auth.isLogged]).toEqual(['previewed', true]);
    // A stored token of a preview would turn the next ordinary start into that customer's session.
    expect([...preferences.stored.values()]).not.toContain('previewed');
  });

  // What does not depend on the customer. The last test of the long logout below expects it to
  // survive.
  const general = { 'page_app-start_{}': 'settings', 'page_sale-point-list_{}': 'places' };
  // What has to go with the customer. Keys with and without the `page_` prefix are among them, and
  // so are cached answers named like the general ones, so neither the prefix nor the form of a key
  // decides.
  const personal = {
    page_cart: '{}',
    page_lastDeliveryAddresses: '{"Москва":{"id":"home"}}',
    page_lastSalePoints: '{"null":{"id":"cafe"}}',
    page_orderState: '{"address_id":"home"}',
    page_openOrder: '{"step":"answered"}',
    page_sentGift: '{"phone":"79001234567"}',
    'page_buyer-info': 'copy',
    'page_buyer-info_{}': 'answer',
    'page_main-page_{"city_id":"1"}': 'answer with the balance',
    'page_order-code-generate': 'till code',
    codeTemplateHtml: 'till codes',
    authRestriction: '{"phone":"79001234567"}',
    confirmationCodeSettings: '{}',
  };
  const traceCount = Object.keys(personal).length;
  const customer = { ...general, ...personal, page_tokennorth: 'old', page_isClientBuyerLogin: 'true' };
  const traces = () => Object.keys(personal).filter((key) => preferences.stored.has(key));

  it('leaves the next customer nothing of the last one, whenever the app is killed', async () => {
    let isOver = false;
    // Each round allows one more write than the last before the app is "killed", until a logout
    // gets through. That way the app dies once after every single step of the clearing.
    for (let writes = 0; !isOver; writes++) {
      const auth = await start({ stored: customer });
      // `set` and `remove` draw on this one count. When it is used up, a write neither happens nor
      // settles, so a logout that waits for it stops there.
      let left = writes;
      for (const change of ['set', 'remove'] as const) {
        const write = preferences[change].bind(preferences) as () => Promise<void>;
        preferences[change] = (...entry: unknown[]) =>
          left-- > 0 ? write(...(entry as [])) : new Promise(() => undefined);
      }
      // A logout that hangs is given up after 20 ms, and the round goes on with whatever has
      // reached the device.
      await Promise.race([
        auth.logout().then(() => (isOver = true)),
        new Promise((killed) => setTimeout(killed, 20)),
      ]);
      // Starts over the half-cleared device. With 0 writes the customer is still logged in with
      // all 13 traces. From 1 write on he must be logged out with 0 traces, so the first write has
      // to record the leaving, and this start has to finish the clearing.
      const next = await start();
      // Before the first write he has not left yet.
      expect([writes, next.isLogged, traces().length]).toEqual([writes, !writes, writes ? 0 : traceCount]);
    }
    expect(Object.fromEntries(preferences.stored)).toMatchObject(general);
  });

  it('leaves the next customer no address or café in the order that the backend keeps for the device', async () => {
    const auth = await start({ stored: customer });
    await auth.logout();
    // `bodies` keeps only the last request of an operation, so this is the final state that the
    // backend was sent.
    expect(JSON.parse(bodies.get('set-state')!)).toMatchObject({
      items: { address_id: null, takeaway_physical_sale_point_id: null, city_id: null, delivery_date: null },
    });
  });

  it('gives the next customer a token of his own while the backend has not heard that the last one has left', async () => {
    answers['logout'] = null;
    const auth = await start({ stored: customer });
    // Switched on only after the start, which needs real time to pass. The logout has to give up
    // waiting for the backend within the 3 seconds played below.
    vi.useFakeTimers();
    const left = auth.logout();
    await vi.advanceTimersByTimeAsync(3000);
    await left;
    vi.useRealTimers();
    expect(traces()).toEqual([]);

    const next = await start();
    expect(next.getToken()).toHaveLength(36);
    await next.login();
    // Drops the requests made so far, so that the unanswered logout cannot be taken for the
    // repeated one.
    asked.length = 0;
    delete answers['logout'];
    TestBed.inject(DeparturesService).tellAll();
    // The repeated logout must carry the token of the customer who left. With the current token it
    // would log out the next one, who has logged in meanwhile.
    await vi.waitFor(() => expect(asked).toContainEqual(['logout', 'old']));
    expect([next.isLogged, (await start()).getToken()]).toEqual([true, next.getToken()]);
  });

  it('reloads once, however many refused requests ask for it', async () => {
    const auth = await start();
    let confirm = () => undefined as void;
    alerts.error.mockReturnValue(new Promise<void>((resolve) => (confirm = resolve)));
    const first = auth.logoutWithReload('Организация не найдена');
    // These two calls return while the message of the first is still open, so they neither wait
    // for it nor show another.
    await Promise.all([auth.logoutWithReload('Организация не найдена'), auth.logoutWithReload()]);
    // Set before the message is confirmed, because the delay before the reload begins only then
    // and has to run on the fake clock.
    vi.useFakeTimers();
    confirm();
    await first;
    expect(navigation.mainWithReload).not.toHaveBeenCalled();
    vi.advanceTimersByTime(500);
    expect(alerts.error).toHaveBeenCalledOnce();
    expect(navigation.mainWithReload).toHaveBeenCalledOnce();
  });

  // Only the result `true` counts as a login. The empty object is truthy as well, yet must not let
  // the action go on.
  it.each([
    ['after a login', true, true],
    ['when it was closed', undefined, false],
    ['when it was open already', {}, false],
  ])('lets a guarded action go on only with a customer: login sheet %s', async (_, result, isAllowed) => {
    const auth = await start({ stored: {} });
    navigation.openLoginModal.mockResolvedValue(result);
    expect(await auth.suggestLoginIfUnlogged()).toBe(isAllowed);
    expect(navigation.main).not.toHaveBeenCalled();

    await auth.login();
    // Forgets the opening from above, so that the check below counts only what happens to a
    // logged-in customer.
    navigation.openLoginModal.mockClear();
    expect(await auth.suggestLoginIfUnlogged(true)).toBe(true);
    expect(navigation.openLoginModal).not.toHaveBeenCalled();
  });

  it('hands a customer to the marketing events once for each login, and never fails over it', async () => {
    const auth = await start();
    const authorize = vi.fn();
    const events = { authorize } as unknown as ManualEvents;
    vi.spyOn(TestBed.inject(MarketingEventsService), 'getEvents').mockReturnValue(events);
    // The answer lacks an email, a last name and a second name. The event has to carry them as
    // `null`, not leave them out.
    const buyerInfo = vi
      .fn()
      .mockResolvedValue({ success: true, id: '5', phone: '79001234567', name: 'Анна' });
    const api = { buyerInfo } as unknown as ApiService;
    // The login itself, and the start in which it has happened.
    await Promise.all([auth.passLoginToTavik(api), auth.passLoginToTavik(api)]);
    expect(authorize).toHaveBeenCalledExactlyOnceWith({
      phone: '79001234567',
      email: null,
      firstName: 'Анна',
      lastName: null,
      secondName: null,
      userId: '5',
    });

    const reported = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    buyerInfo.mockRejectedValue({ error_description: 'Нет связи' });
    // A new login makes the handover due again, so the next call asks for the customer and meets
    // the failure. It must still resolve and only report the error, or a marketing problem would
    // spoil the login.
    await auth.login();
    await auth.passLoginToTavik(api);
    expect(reported).toHaveBeenCalled();
  });
});
