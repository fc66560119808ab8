/*
 * Runs the interceptor chain inside a real HttpClient, while `fetch`, the API settings and the
 * device plugins are stubs. A test sets `statuses`, `device` or `answerDelay`, posts, and then
 * compares the addresses in `asked` or the resulting network status. Time is faked, so delayed
 * answers and the slowness timer move on only when a test advances the clock.
 */
import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { NetworkStateService } from '../network/network-state.service';
import { AppEvents, AppPlugin } from '../platform/app.plugin';
import { NetworkPlugin } from '../platform/network.plugin';
import { BackendHosts } from '../start/environment-config';
import { ApiSettingsService } from './api-settings.service';
import { apiInterceptors } from './interceptors';

describe('apiInterceptors', () => {
  const proxyUrl = `https://${BackendHosts.production}/api/public/v1/proxy/`;
  const directUrl = `https://${BackendHosts.productionDirect}/`;
  const device = { connected: true, connectionType: 'wifi' };
  // Not cleared between tests: a newly created interceptor replaces the entry under the same event
  // name.
  const appEvents = new Map<string, (event: never) => void>();
  /** The HTTP status of each address, as many answers as it is asked for. */
  let statuses: Record<string, number[]>;
  let asked: string[];
  let answerDelay: number;

  beforeEach(() => {
    vi.useFakeTimers();
    statuses = {};
    asked = [];
    answerDelay = 0;
    Object.assign(device, { connected: true, connectionType: 'wifi' });
    vi.stubGlobal('fetch', async (url: string) => {
      asked.push(url);
      if (answerDelay) await new Promise((resolve) => setTimeout(resolve, answerDelay));
      // Each request uses up one status, and an address with none left answers 200. A list of one
      // therefore fails only the first time.
      return new Response('{}', { status: statuses[url]?.shift() ?? 200 });
    });
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(withInterceptors(apiInterceptors)),
        { provide: ApiSettingsService, useValue: { getUrl: () => proxyUrl } },
        {
          provide: NetworkPlugin,
          useValue: { addListener: vi.fn(), getStatus: async () => ({ ...device }) },
        },
        {
          provide: AppPlugin,
          useValue: {
            addListener: async (name: keyof AppEvents, listener: (event: never) => void) =>
              appEvents.set(name, listener),
          },
        },
      ],
    });
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  const post = (url: string) =>
    firstValueFrom(TestBed.inject(HttpClient).post(url, {})).then(
      () => 200,
      (error: { status: number }) => error.status,
    );
  async function postAtOnce(url: string): Promise<number> {
    const status = post(url);
    // Moves the clock by nothing, but lets pending promises and timers without delay run.
    await vi.advanceTimersByTimeAsync(0);
    return status;
  }
  const networkStatus = () => TestBed.inject(NetworkStateService).status;

  // A 404 or 503 counts as not taken, so even `registration`, marked `once`, goes out again after
  // a 503. `shop-place-order` is also `verified` and does not. After a 502 only operations without
  // `once` are repeated, and after a 400 none.
  it.each([
    [404, 'shop-place-order', true],
    [503, 'shop-place-order', false],
    [503, 'registration', true],
    [502, 'login', true],
    [502, 'shop-place-order', false],
    [502, 'shop-calc-cart', true],
    [400, 'shop-calc-cart', false],
  ])('after a %i for %s asks the backend itself: %s', async (status, operation, isRepeated) => {
    statuses[proxyUrl + operation] = [status];
    expect(await postAtOnce(proxyUrl + operation)).toBe(isRepeated ? 200 : status);
    expect(asked).toEqual([proxyUrl + operation, ...(isRepeated ? [directUrl + operation] : [])]);
  });

  // A host without a direct counterpart is kept and only the proxy path is cut out; a relative
  // address is first resolved against the page.
  it('keeps requests of any other backend with that backend', async () => {
    const local = 'http://localhost:4200/api/public/v1/proxy/shop-place-order';
    const relative = '/api/public/v1/proxy/shop-place-order';
    statuses = { [local]: [404], [relative]: [404] };
    await postAtOnce(local);
    await postAtOnce(relative);
    expect(asked).toEqual([
      local,
      'http://localhost:4200/shop-place-order',
      relative,
      `${location.origin}/shop-place-order`,
    ]);
  });

  it('takes a failing backend for no lost connection, and asks the device', async () => {
    const url = `${proxyUrl}order-list`;
    // Two statuses for each address, because both posts go to the proxy and then to the direct
    // host.
    statuses = { [url]: [502, 502], [`${directUrl}order-list`]: [500, 500] };
    expect(await postAtOnce(url)).toBe(500);
    expect(networkStatus()).toBe('ok');
    device.connected = false;
    // No event tells of the change: it is the failed request that makes the interceptor ask the
    // device again.
    await postAtOnce(url);
    expect(networkStatus()).toBe('error');
  });

  it('calls the network slow while a request takes more than five seconds', async () => {
    answerDelay = 6000;
    const answer = post(`${proxyUrl}order-list`);
    await vi.advanceTimersByTimeAsync(4900);
    expect(networkStatus()).toBe('ok');
    await vi.advanceTimersByTimeAsync(100);
    expect(networkStatus()).toBe('slow');
    // At 6000 ms the answer arrives, and the finished request is taken off the count of slow ones.
    await vi.advanceTimersByTimeAsync(1000);
    await answer;
    expect(networkStatus()).toBe('ok');
  });

  it('looks at the device again when the app comes back to the foreground', async () => {
    // The first request creates the interceptor, and only then is its listener registered.
    await postAtOnce(`${proxyUrl}order-list`);
    Object.assign(device, { connected: false, connectionType: 'none' });
    appEvents.get('appStateChange')?.({ isActive: true } as never);
    await vi.advanceTimersByTimeAsync(0);
    expect(networkStatus()).toBe('error');
  });
});
