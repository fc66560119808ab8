/*
 * Checks what the service makes of the network's answers: results, failures, restarts of the app
 * and answers kept on the device. Interceptors and caches are the real ones, while `fetch`, login,
 * alerts, toasts, device storage and network state are replaced. Timers stand still, so whatever
 * waits goes on when a test moves the clock. The mocks are shared by the tests and set back before
 * each one; a test prepares the device, calls `start`, and then looks at how a call ended and what
 * was stored.
 */
import { ReadableStream } from 'node:stream/web';
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { AuthService } from '../auth/auth.service';
import { NetworkStateService } from '../network/network-state.service';
import { AlertService } from '../overlay/alert.service';
import { ToastControllerService } from '../overlay/toast-controller.service';
import { NetworkPlugin } from '../platform/network.plugin';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { GlobalWindowToken, StoragePrefixToken } from '../start/tokens';
import { VariablesStateService } from '../texts/variables-state.service';
import { CacheStateService } from '../screen-state/cache-state.service';
import { AnswerCacheService } from './answer-cache.service';
import { ApiHelperService } from './api-helper.service';
import { apiInterceptors } from './interceptors';
import { YandexDeliveryFlagService } from './yandex-delivery-flag.service';

describe('ApiHelperService', () => {
  const fetchAnswer = vi.fn<(url: string, init: RequestInit) => Promise<Response>>();
  const auth = {
    isLogged: true,
    getToken: () => 'token',
    ready: () => Promise.resolve(),
    logout: vi.fn(),
    logoutWithReload: vi.fn(),
  };
  const alert = { alert: vi.fn(), removeAllAlerts: vi.fn() };
  const device = { connected: true, connectionType: 'wifi' };
  let preferences: MemoryPreferences;

  // A text is sent as it stands, so that broken JSON can be given too. Each call gets a new
  // `Response`, because a body can be read only once.
  const answerWith = (body: unknown, status = 200) =>
    fetchAnswer.mockImplementation(async () => {
      const text = typeof body === 'string' ? body : JSON.stringify(body);
      return new Response(text, { status });
    });
  // The texts service is replaced by one that returns the key, so expected messages are keys.
  const connectionWarning = { error_description: 'apiHelper.checkConnectionWarning' };

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.stubGlobal('fetch', fetchAnswer.mockReset());
    preferences = new MemoryPreferences();
    // The session outlives a test module, so what one test leaves there would reach the next.
    sessionStorage.clear();
    Object.assign(auth, { isLogged: true, logout: vi.fn(), logoutWithReload: vi.fn() });
    // By default nobody answers the notice: its promise never settles, and only the time limit can
    // end the wait.
    Object.assign(alert, { alert: vi.fn(() => new Promise(() => undefined)), removeAllAlerts: vi.fn() });
    Object.assign(device, { connected: true, connectionType: 'wifi' });
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  // Hands over the `preferences` of this moment, so a test that needs other stored data has to
  // fill or replace them before the call.
  async function start(): Promise<ApiHelperService> {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(withInterceptors(apiInterceptors)),
        { provide: PreferencesPlugin, useValue: preferences },
        { provide: StoragePrefixToken, useValue: 'cafe_' },
        { provide: AuthService, useValue: auth },
        { provide: AlertService, useValue: alert },
        // A real toast that meets stopped timers keeps the toolkit from ever drawing again, in later tests too.
        { provide: ToastControllerService, useValue: { apiErrMessage$: new Subject() } },
        { provide: VariablesStateService, useValue: { getVariable: (key: string) => key } },
        {
          provide: NetworkPlugin,
          useValue: { addListener: vi.fn(), getStatus: async () => ({ ...device }) },
        },
      ],
    });
    // Has to come before the service is created, whose start reads the addresses from the
    // settings.
    Object.assign(TestBed.inject(GlobalWindowToken), {
      API_URL: 'http://localhost/api/public/v1/proxy/',
      ORGANIZATION_ID: 'cafe',
    });
    const apiHelperService = TestBed.inject(ApiHelperService);
    await vi.advanceTimersByTimeAsync(0);
    await apiHelperService.ready();
    return apiHelperService;
  }

  /** What the call ended with, or "open" while it has not. */
  async function outcome(call: Promise<unknown>): Promise<unknown> {
    let result: unknown = 'open';
    // Both handlers are attached at once, so a failure is not reported as an unhandled rejection.
    call.then(
      (answer) => (result = { answer }),
      (failure: unknown) => (result = { failure }),
    );
    // Runs what is already due without moving the clock. A call that needs longer is returned as
    // "open", which is how the tests recognise requests that never settle.
    await vi.advanceTimersByTimeAsync(0);
    return result;
  }

  // What cannot be read as an answer becomes a connection warning. What can, but lacks the boolean
  // `true` as success, is a refusal: its own text is shown if it is one, otherwise the general
  // text, as for the number 404.
  it.each([
    ['broken JSON', '{"success": tru', { failure: connectionWarning }],
    ['a page instead of JSON', '<html><body>Bad gateway</body></html>', { failure: connectionWarning }],
    ['an empty body', '', { failure: connectionWarning }],
    ['a list', '[]', { failure: connectionWarning }],
    ['no success', '{"list":[]}', { failure: { error_description: 'global.baseErrorText' } }],
    [
      'a text as success',
      '{"success":"true","error_description":"Нет"}',
      { failure: { error_description: 'Нет' } },
    ],
    [
      'a number as reason',
      '{"success":false,"error_description":404}',
      { failure: { error_description: 'global.baseErrorText' } },
    ],
  ])('makes a clear result of %s', async (_, body, expected) => {
    const service = await start();
    answerWith(body);
    expect(await outcome(service.post('order-list'))).toMatchObject(expected);
  });

  it('holds ids as texts, and sends them as numbers where the backend does', async () => {
    const service = await start();
    const others = { card_id: '007', comment: '7', device_id: '7', items: [{ city_id: null }] };
    // Reads the body that went to `fetch`, so it shows the ids after the service has converted
    // them.
    const sent = async (body: object) => {
      await service.post('order-list', body);
      return JSON.parse(fetchAnswer.mock.lastCall![1].body as string) as unknown;
    };
    // Ids that come as texts leave the service in its first state, so '8' is also sent as '8'.
    answerWith({ success: true, list: [{ id: '8' }] });
    expect(await sent({ id: '8', delivery_interval: { id: '0' } })).toEqual({
      id: '8',
      delivery_interval: { id: '0' },
    });
    // One answer with numbers as ids is enough: from then on this service instance sends its ids
    // as numbers.
    answerWith({
      success: true,
      list: [{ id: 7, sum: 5, product_ids: [1, 2], city: { city_id: 0 } }],
      intervals: { today: [{ id: 0 }] },
    });
    // A `sum` is no id and stays 5. A `city_id` of 0 means no city and becomes null, while the 0
    // of an interval is a real id and becomes '0'.
    expect(await service.post('order-list')).toMatchObject({
      list: [{ id: '7', sum: 5, product_ids: ['1', '2'], city: { city_id: null } }],
      intervals: { today: [{ id: '0' }] },
    });
    // The phone's own id and a till code are no ids of the backend.
    expect(await sent({ ...others, id: '7', ids: ['2'], delivery_interval: { id: '0' } })).toEqual({
      ...others,
      id: 7,
      ids: [2],
      delivery_interval: { id: 0 },
    });
  });

  it('restarts the app once when the backend rejects the customer, after five seconds by itself', async () => {
    preferences.stored.set('cafe_cart', '{}');
    const service = await start();
    answerWith({ success: false, error_description: 'Ошибка авторизации' });
    // Neither call settles, since the reload is to end whoever waits. The second one meets a
    // reload that is already under way and therefore raises no second notice.
    expect(await outcome(service.post('order-list'))).toBe('open');
    expect(await outcome(service.post('order-list'))).toBe('open');
    expect(alert.alert).toHaveBeenCalledTimes(1);
    // An app that is closed under the notice must not start with his till code.
    expect(auth.logout).toHaveBeenCalledOnce();

    // The clock has not moved since the notice appeared, so 4900 and 100 ms add up to exactly the
    // 5000 ms of the automatic reload.
    await vi.advanceTimersByTimeAsync(4900);
    expect(auth.logoutWithReload).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(100);
    expect(alert.removeAllAlerts).toHaveBeenCalled();
    expect(preferences.stored.has('cafe_cart')).toBe(false);
    expect(auth.logoutWithReload).toHaveBeenCalledTimes(1);
  });

  it.each([
    [200, 'Покупатель организации не найден'],
    [401, 'apiHelper.checkConnectionWarning'],
  ])('logs out whom a restart has not helped, and says why: %i %s', async (status, error_description) => {
    answerWith({ success: false, error_description }, status);
    expect(await outcome((await start()).post('order-list'))).toBe('open');
    // Stands for the reloaded page: the new service knows nothing of a reload under way, while the
    // session storage stays as it was.
    TestBed.resetTestingModule();
    auth.logoutWithReload.mockClear();
    const restarted = await start();
    expect(await outcome(restarted.post('order-list'))).toBe('open');
    // With status 401 the text is the service's own connection warning and not the one from the
    // body; with 200 it is the backend's reason.
    expect(auth.logoutWithReload).toHaveBeenCalledExactlyOnceWith(error_description);
    // The one notice belongs to the first start. The second refusal for the same reason goes
    // straight to the logout.
    expect(alert.alert).toHaveBeenCalledOnce();
  });

  it('takes a rejected login for the end of it only when there was one', async () => {
    const service = await start();
    answerWith('', 401);
    // A guest has no login that could end, so his 401 is an ordinary connection failure. It does
    // not count as a restart either, which is why the 401 further down can still cause one.
    auth.isLogged = false;
    expect(await outcome(service.post('order-list'))).toMatchObject({ failure: connectionWarning });
    // For `buyer-info` this refusal is the usual answer to a guest; another operation would
    // restart the app here.
    answerWith({ success: false, error_description: 'Покупатель организации не найден' });
    expect(await outcome(service.post('buyer-info'))).toHaveProperty('failure');
    answerWith('', 401);
    auth.isLogged = true;
    preferences.stored.set('cafe_cart', '{}');
    // The notice is confirmed at once, so the reload comes without the five seconds and the clock
    // need not move.
    alert.alert.mockResolvedValue(true);
    expect(await outcome(service.post('order-list'))).toBe('open');
    expect(auth.logoutWithReload).toHaveBeenCalledTimes(1);
    // A 401 restarts without clearing the storage, unlike a refusal that the backend puts into
    // words.
    expect(preferences.stored.has('cafe_cart')).toBe(true);
  });

  it('accepts an address outside the delivery area while a courier service delivers', async () => {
    const service = await start();
    const answer = {
      success: false,
      error_description: 'В данный момент по вашему адресу доставка не осуществляется',
    };
    answerWith(answer);
    expect(await outcome(service.post('get-nearest-sale-point'))).toEqual({ failure: answer });
    // The same answer now resolves although its `success` is still false, so callers cannot take a
    // resolved call for a success.
    TestBed.inject(YandexDeliveryFlagService).$isYaDeliveryEnabled.set(true);
    expect(await outcome(service.post('get-nearest-sale-point'))).toEqual({ answer });
  });

  // With `undefined` the default of `post` applies, which takes the value from the operation's own
  // entry; `true` and `false` override it.
  it.each([
    ['that a customer waits for', 'order-list', false, ['slow']],
    ['that the app sends by itself', 'shop-active-orders', undefined, []],
    ['that the app sends ahead of time', 'main-page', true, []],
  ] as const)('tells of a slow connection over a request %s', async (_, url, inBackground, told) => {
    const service = await start();
    // A set, because the same notice may be sent more than once during one request.
    const notices = new Set<string>();
    TestBed.inject(ToastControllerService).apiErrMessage$.subscribe((status) => notices.add(status));
    fetchAnswer.mockImplementation(async () => {
      await new Promise((resolve) => setTimeout(resolve, 6000));
      return new Response('', { status: 502 });
    });
    const call = outcome(service.postCached({ url, force: true, inBackground }));
    await vi.advanceTimersByTimeAsync(20_000);
    await call;
    expect([...notices]).toEqual(told);
    // The slowness does not outlast the request, even though that ended with a 502.
    expect(TestBed.inject(NetworkStateService).status).toBe('ok');
  });

  // The limit counts the silence and not the whole duration. The large answer takes 200 seconds
  // but is never silent for longer than 50; the other request shows nothing for 60 and is given
  // up.
  it('gives up a request that shows no sign of an answer, but not a large answer that still comes', async () => {
    const service = await start();
    const parts = ['{"success":', 'true', '}'];
    const text = new TextEncoder();
    fetchAnswer.mockImplementation(async () => {
      const body = new ReadableStream<Uint8Array>({
        // Three parts and the closing take 50 seconds each, which gives the 200 seconds that the
        // test waits.
        async pull(stream) {
          await new Promise((resolve) => setTimeout(resolve, 50_000));
          const part = parts.shift();
          if (part) stream.enqueue(text.encode(part));
          else stream.close();
        },
      });
      return new Response(body as BodyInit);
    });
    const large = service.post('order-list');
    await vi.advanceTimersByTimeAsync(200_000);
    expect(await large).toEqual({ success: true });

    fetchAnswer.mockReturnValue(new Promise(() => undefined));
    // The handler is attached before the clock moves, as the rejection comes while it is moving.
    const silent = service.post('order-list').catch((failure: unknown) => failure);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(await silent).toMatchObject(connectionWarning);
  });

  describe('with stored answers', () => {
    it('asks again when forced or after the time limit, and offline only after the limit', async () => {
      const service = await start();
      answerWith({ success: true });
      // No call to `fetch` means that the answer came from the device. Clearing the mock forgets
      // the calls but keeps the answer it gives.
      const isCached = async (force: boolean) => {
        fetchAnswer.mockClear();
        await outcome(service.postCached({ url: 'sale-point-list', force }));
        return !fetchAnswer.mock.calls.length;
      };
      expect(await isCached(false)).toBe(false);
      expect(await isCached(false)).toBe(false); // No limit is known before the app's settings.

      TestBed.inject(AnswerCacheService).timeToLive = 60;
      // The answer stored by the call before is 0 seconds old, which is below the limit of 60.
      expect(await isCached(false)).toBe(true);
      expect(await isCached(true)).toBe(false);
      // A request without data is stored under '{}', after the prefix and the operation.
      expect(preferences.stored.has('cafe_sale-point-list_{}')).toBe(true);

      TestBed.inject(NetworkStateService).updateNetworkStatus(false, false);
      // Without a connection even a forced request looks on the device first.
      expect(await isCached(true)).toBe(true);
      // The age is now exactly 60 seconds, and an answer that has reached the limit counts as
      // timed out.
      await vi.advanceTimersByTimeAsync(60_000);
      // Set again, so that the check does not depend on what the status became during that minute.
      TestBed.inject(NetworkStateService).updateNetworkStatus(false, false);
      expect(await isCached(false)).toBe(false);
    });

    it('keeps neither in memory nor on the device what a write made outdated, be its answer lost', async () => {
      const service = await start();
      TestBed.inject(AnswerCacheService).timeToLive = 60;
      const cacheStateService = TestBed.inject(CacheStateService);
      answerWith({ success: true, data: [{ id: 'spent' }] });
      await outcome(service.postCached({ url: 'acquiring-client-buyer-card-list' }));
      // The cards now lie in both places, on the device and in memory, each valid for 60 seconds.
      // The clock stands still until the end, so neither can vanish by timing out.
      cacheStateService.setCache({ cacheId: 'acquiringCards', response: {}, timeCacheSeconds: 60 });
      // The delete may have been carried out although its answer is lost, so the lists have to go
      // after a failure too.
      answerWith('', 502);
      await outcome(service.post('acquiring-card-delete', { card_id: 'spent' }));
      expect(cacheStateService.checkCache(false, 'acquiringCards')).toBe(false);
      fetchAnswer.mockClear();
      await outcome(service.postCached({ url: 'acquiring-client-buyer-card-list' }));
      expect(fetchAnswer).toHaveBeenCalled();
    });

    it('starts without a connection from the last start, however old it is', async () => {
      preferences.stored.set(
        'cafe_app-start_{"width":390}',
        '{"cacheStart":1,"response":{"success":true,"style":{}}}',
      );
      // Comes before `start`, because the service asks for the network state while it starts,
      // ahead of its first request.
      Object.assign(device, { connected: false, connectionType: 'none' });
      const service = await start();
      // The data has to give the stored key word for word, here {"width":390}. The entry dates
      // from 1970 and is forced past, yet it is found: offline the device is asked first, and
      // `app-start` never times out.
      const start$ = service.postCached({ url: 'app-start', requestData: { width: 390 }, force: true });
      expect(await outcome(start$)).toEqual({ answer: { success: true, style: {} } });
    });

    it('keeps the last good answer where the next one lacks what it is needed for', async () => {
      const service = await start();
      const ask = () =>
        service.postCached({
          url: 'app-start',
          force: true,
          setForOffline: true,
          essential: 'shop_settings',
        });
      answerWith({ success: true, shop_settings: {} });
      await outcome(ask());
      // A successful answer without the essential member is rejected before anything is stored, so
      // the first one stays on the device.
      answerWith({ success: true });
      expect(await outcome(ask())).toMatchObject({ failure: connectionWarning });
      expect(preferences.stored.get('cafe_app-start')).toContain('shop_settings');
    });

    it('keeps no answer for a customer who has logged out meanwhile', async () => {
      const service = await start();
      fetchAnswer.mockImplementation(async () => {
        // The login ends while the request is on its way. The service compares the state before
        // and after, and for a personal operation it stores nothing when they differ.
        auth.isLogged = false;
        return new Response('{"success":true}');
      });
      await service.postCached({ url: 'buyer-info', requestData: {}, force: true, setForOffline: true });
      // Covers both places where the answer could lie: the key with the request data and the plain
      // one for offline use.
      expect([...preferences.stored.keys()].filter((key) => key.includes('buyer-info'))).toEqual([]);
    });

    it('drops what has timed out once the app has started', async () => {
      const fresh = `{"cacheStart":${Date.now()},"response":{}}`;
      const old = '{"cacheStart":1,"response":{}}';
      const keep = { 'cafe_sale-point-list_{}': fresh, 'cafe_app-start_{}': old, cafe_cart: '{}' };
      // Of these four entries only the old sale point list may go: one is fresh, `app-start` never
      // times out, and the cart's key names no operation.
      preferences = new MemoryPreferences({ ...keep, 'cafe_sale-point-list_{"a":1}': old });
      const service = await start();
      answerWith({ success: true });
      // With a limit of 0 the cleaning would do nothing at all.
      TestBed.inject(AnswerCacheService).timeToLive = 3600;
      await service.postCached({ url: 'app-start', requestData: '', force: true });
      // The cleaning starts 30 seconds after `app-start` was answered. The fresh entry is then
      // well below its limit of 3600 seconds.
      await vi.advanceTimersByTimeAsync(60_000);
      const keys = [...preferences.stored.keys()].filter((key) => key.startsWith('cafe_'));
      // The request with an empty text as data has added `app-start_`, next to the older
      // `app-start_{}`.
      expect(keys.sort()).toEqual([...Object.keys(keep), 'cafe_app-start_'].sort());
    });
  });
});
