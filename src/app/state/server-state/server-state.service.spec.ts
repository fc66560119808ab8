/*
 * Describes how the order's context is kept in step with the backend: changes are written one
 * request at a time, failed ones are kept and sent again, and orders wait until the backend knows
 * them. The tests drive this by hand. `set` starts a write, `Backend` leaves it open, and `answer`
 * settles the latest one and lets the service react. `start` plays a new run of the app, in which
 * only `device` is carried over.
 */
import { TestBed } from '@angular/core/testing';
import { ApiHelperService } from '../../core/api/api-helper.service';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { PlatformService } from '../../core/platform/platform.service';
import { SettingsService } from '../../core/storage/settings.service';
import type { ServerStateItems } from './server-state-items';
import { ServerStateService } from './server-state.service';

/**
 * `Backend.answer` compares with this very object, so an equal copy would be taken for a failure.
 */
const success = { success: true };
const refusal = { success: false, error_description: 'Адрес не найден' };
/**
 * Unlike `refusal` it has no `success: false`: the request got no answer, whereas a refusal is
 * one. `get` treats the two differently.
 */
const noConnection = { error_description: 'Нет связи', url: 'set-state' };

/** A backend that answers when the test says so. */
class Backend {
  readonly requests: {
    items: ServerStateItems;
    resolve: (answer: object) => void;
    reject: (failure: object) => void;
  }[] = [];
  /**
   * The same object stands in for the platform too, which is what this is for.
   */
  readonly ready = () => Promise.resolve();
  /**
   * Set by the tests that read the state; the others get by without it.
   */
  get?: () => Promise<object>;

  /**
   * The promise stays open until the test settles it, so what happens while a write is on its way
   * can be looked at.
   */
  post(_: string, { items }: { items: ServerStateItems }): Promise<object> {
    return new Promise((resolve, reject) => {
      this.requests.push({ items, resolve, reject });
    });
  }

  get written(): ServerStateItems[] {
    return this.requests.map(({ items }) => items);
  }

  /**
   * Settles the latest request only. Earlier ones must have been answered before, which holds as
   * long as the service writes one at a time.
   */
  async answer(answer: object): Promise<void> {
    const request = this.requests[this.requests.length - 1];
    if (answer === success) request.resolve(answer);
    else request.reject(answer);
    // Moves no time, but lets the waiting promise callbacks run, so that a follow-up request is
    // already in `requests` when this returns.
    await vi.advanceTimersByTimeAsync(0);
  }
}

describe('ServerStateService', () => {
  let backend: Backend;
  let serverStateService: ServerStateService;
  let device: Map<string, unknown>;
  const setReadyToDisplayState = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    // Emptied here and not in `start`, so that a second `start` within a test finds what the first
    // run has stored.
    device = new Map();
    start();
  });

  function start(): void {
    backend = new Backend();
    const settings = {
      get: (name: string) => device.get(name),
      // Where nothing is stored, the text 'null' is parsed and gives null.
      getRecord: (name: string) => JSON.parse((device.get(name) ?? 'null') as string) as unknown,
      set: async (name: string, value: unknown) => void device.set(name, value),
      remove: async (name: string) => void device.delete(name),
    };
    // The reset drops the old service together with all it remembered, as the end of the app
    // would.
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        { provide: ApiHelperService, useValue: backend },
        { provide: PlatformService, useValue: backend },
        { provide: AppStateService, useValue: { setReadyToDisplayState } },
        { provide: AuthService, useValue: { isLogged: true } },
        { provide: SettingsService, useValue: settings },
      ],
    });
    serverStateService = TestBed.inject(ServerStateService);
  }

  afterEach(() => vi.useRealTimers());

  const set = async (items: ServerStateItems) => {
    // Not awaited, because the write has no answer yet and the test would wait for itself.
    void serverStateService.set(items);
    await vi.advanceTimersByTimeAsync(0);
  };

  it('writes again only what the backend may not hold', async () => {
    await set({ showcase_id: 's1' });
    await backend.answer(success);
    serverStateService.ensure({ showcase_id: 's1' });
    serverStateService.ensure({ showcase_id: 's2' });
    await vi.advanceTimersByTimeAsync(0);
    // `s1` was confirmed and is not sent again; `s2` differs from it and is.
    expect(backend.written).toEqual([{ showcase_id: 's1' }, { showcase_id: 's2' }]);
  });

  it('writes one request at a time, so that no change overtakes another', async () => {
    await set({ type: 'delivery' });
    await set({ type: 'takeaway', address_id: null });
    await set({ takeaway_physical_sale_point_id: 'p1' });
    expect(backend.written).toEqual([{ type: 'delivery' }]);
    expect(setReadyToDisplayState).toHaveBeenCalled();

    const settled = vi.fn();
    void serverStateService.settled().then(settled);
    await backend.answer(success);
    expect(settled).not.toHaveBeenCalled();
    // Both changes made during the first request go out together in one second request, and
    // `settled` waits for that one as well.
    expect(backend.written.slice(1)).toEqual([
      { type: 'takeaway', address_id: null, takeaway_physical_sale_point_id: 'p1' },
    ]);
    await backend.answer(success);
    expect(settled).toHaveBeenCalled();
  });

  it('sends what has failed again with the next change, newer values winning', async () => {
    await set({ type: 'delivery', address_id: 'a1' });
    await backend.answer(noConnection);
    await set({ address_id: 'a2' });
    // The failed `type` comes along, while `a2` takes the place of the failed `a1`.
    expect(backend.written[1]).toEqual({ type: 'delivery', address_id: 'a2' });

    await backend.answer(success);
    await set({ brand_id: 'b1' });
    // The success has cleared what was pending, so only the new item is sent.
    expect(backend.written[2]).toEqual({ brand_id: 'b1' });
  });

  it('lets an order wait for one more try, and stops it when that fails too', async () => {
    await set({ type: 'delivery' });
    await backend.answer(noConnection);

    // The expectation is attached before the answer comes, so the rejection does not go unhandled.
    const stopped = expect(serverStateService.settled()).rejects.toBe(noConnection);
    await vi.advanceTimersByTimeAsync(0);
    await backend.answer(noConnection);
    await stopped;

    const settled = serverStateService.settled();
    await vi.advanceTimersByTimeAsync(0);
    await backend.answer(success);
    await expect(settled).resolves.toBeUndefined();
    // The first write, the try that failed the first `settled`, and the try that let the second
    // one through.
    expect(backend.written).toEqual([{ type: 'delivery' }, { type: 'delivery' }, { type: 'delivery' }]);
  });

  it('sends an order once the backend knows where it goes, and changes nothing more before its answer', async () => {
    await set({ address_id: 'a1' });
    let answer!: () => void;
    const order = vi.fn(() => new Promise<void>((resolve) => (answer = resolve)));
    const held = serverStateService.hold(order);
    await vi.advanceTimersByTimeAsync(0);
    expect(order).not.toHaveBeenCalled();
    await backend.answer(success);
    expect(order).toHaveBeenCalledOnce();

    await set({ address_id: 'a2' });
    // While the order has no answer, `a2` waits; it is written once `held` is done.
    expect(backend.written).toEqual([{ address_id: 'a1' }]);
    answer();
    await held;
    await vi.advanceTimersByTimeAsync(0);
    expect(backend.written[1]).toEqual({ address_id: 'a2' });
  });

  it('stops orders while an item is refused', async () => {
    await set({ type: 'delivery', address_id: 'a1' });
    const stopped = expect(serverStateService.settled()).rejects.toBe(refusal);
    // Two refusals are needed: after the first the items are tried once more, and only the second
    // rejects `settled`.
    await backend.answer(refusal);
    await backend.answer(refusal);
    await stopped;

    await set({ address_id: 'a2' });
    await backend.answer(success);
    await expect(serverStateService.settled()).resolves.toBeUndefined();
    // The whole refused write was kept, so `type` goes again with the corrected address.
    expect(backend.written[2]).toEqual({ type: 'delivery', address_id: 'a2' });
  });

  it('takes what was set while the answer was on its way for newer', async () => {
    let answer!: (items: object) => void;
    backend.get = () => new Promise((resolve) => (answer = resolve));
    const items = serverStateService.get();
    await vi.advanceTimersByTimeAsync(0);
    await set({ city_id: '2' });
    answer({ city_id: '1', brand_id: 'b1' });
    // The answer still says city 1, but 2 was set after the question was asked and wins; the brand
    // comes from the answer.
    expect(await items).toEqual({ city_id: '2', brand_id: 'b1' });
  });

  it('knows a planned interval again in whatever form the backend keeps it', async () => {
    const interval = { id: 7, start_period: 1704103200000, end_period: null, actual_day: '1704103200000' };
    backend.get = async () => ({ delivery_interval: interval, is_nearest_delivery_time: 0, type: null });
    // The day sent as text becomes a number, 0 becomes false, and the nulls count as absent.
    expect(await serverStateService.get()).toEqual({
      delivery_interval: { id: 7, start_period: 1704103200000, actual_day: 1704103200000 },
      is_nearest_delivery_time: false,
    });
  });

  it('brings what the last run could not tell the backend', async () => {
    await set({ type: 'delivery' });
    await backend.answer(success);
    await set({ address_id: 'a2' });
    await backend.answer(noConnection);

    start();
    backend.get = async () => ({ type: 'delivery', address_id: 'a1' });
    // `a2` never got through in the last run, so it wins over the backend's `a1`. `type` was
    // confirmed and is not written again below.
    expect(await serverStateService.get()).toEqual({ type: 'delivery', address_id: 'a2' });
    await vi.advanceTimersByTimeAsync(0);
    expect(backend.written).toEqual([{ address_id: 'a2' }]);
  });

  it('goes on with what it knows where a start gets no answer', async () => {
    backend.get = async () => ({ ...success, type: 'takeaway', takeaway_physical_sale_point_id: 'p1' });
    await serverStateService.get();
    await set({ takeaway_physical_sale_point_id: 'p2' });
    await backend.answer(success);

    start();
    backend.get = () => Promise.reject(noConnection as unknown as Error);
    const known = { type: 'takeaway', takeaway_physical_sale_point_id: 'p2' };
    // Comes from the device: the first run's answer with the confirmed `p2` in place of `p1`.
    expect(await serverStateService.get()).toEqual(known);
    backend.get = () => Promise.reject(refusal as unknown as Error);
    // A refusal is an answer, so the known items do not stand in for it.
    await expect(serverStateService.get()).rejects.toBe(refusal);

    // Never settles. After at most five seconds the service goes on with what it knows, so a
    // silent backend cannot hold up the start.
    backend.get = () => new Promise(() => undefined);
    const patient = serverStateService.get();
    await vi.advanceTimersByTimeAsync(5000);
    expect(await patient).toEqual(known);
  });
});
