/*
 * Follows events from the public service down to the HTTP request, through the real gate, enricher
 * and batch sender. Just the network, the device id, the form store and the widget loader are
 * replaced. Fake timers decide which events share a request, so the waiting times in these tests
 * depend on the sender's pause of 1000 ms and delay of 300 ms, and on the ping every 5000 ms.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { HttpService, type HttpRequestRecord } from '../api/http.service';
import { IntegrationSettingsStateService } from '../integration-settings/integration-settings-state.service';
import { DeviceIdService } from '../platform/device-id.service';
import { FormStore } from './form-outbox.service';
import type { EcomEvent } from './marketing-events.records';
import { MarketingEventsService } from './marketing-events.service';
import { WidgetService } from './widget.service';

describe('MarketingEventsService', () => {
  const post = vi.fn<(request: HttpRequestRecord) => Promise<unknown>>();
  const getUniqueDeviceId = vi.fn<() => Promise<string>>();
  let marketingEventsService: MarketingEventsService;

  // One call of post is one request, and its data is the JSON text of a whole batch.
  const batches = () => post.mock.calls.map(([{ data }]) => JSON.parse(data as string) as EcomEvent[]);
  const names = () => batches().map((batch) => batch.map((event) => event.ecom_event_name));

  async function start(tavik_project_key: string | null = 'café'): Promise<void> {
    TestBed.inject(IntegrationSettingsStateService).setSettings({ tavik_project_key });
    await marketingEventsService.init();
    // Events kept from before the start are let go during init and then wait out the sender's
    // delay of 300 ms.
    await vi.advanceTimersByTimeAsync(300);
  }

  beforeEach(() => {
    vi.useFakeTimers();
    post.mockReset().mockResolvedValue({ visitor_id: 'anna', session_key: 'today', actions: [] });
    getUniqueDeviceId.mockReset().mockResolvedValue('phone');
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { post } },
        { provide: DeviceIdService, useValue: { getUniqueDeviceId } },
        { provide: FormStore, useValue: new MemoryPreferences() },
        { provide: WidgetService, useValue: { loadBundle: vi.fn() } },
      ],
    });
    marketingEventsService = TestBed.inject(MarketingEventsService);
  });

  afterEach(() => vi.useRealTimers());

  it('keeps what happens before the start, and says then who it was', async () => {
    marketingEventsService.getEvents().visit('cities-list-modal');
    expect(post).not.toHaveBeenCalled();
    await start();
    const [[event]] = batches();
    expect(event).toMatchObject({ ecom_site_key: 'café', ecom_external_id: 'phone', ecom_session_key: null });
    expect(event.ecom_visit_url).toMatch(/\/cities-list-modal$/);
    // The enricher takes the postfix out of the event and puts it at the end of the visit address
    // instead.
    expect(event).not.toHaveProperty('postfix');

    // The ping comes 5000 ms after the start and waits another 300. With the 300 already spent in
    // start, this step reaches just that moment. By then the first answer has supplied the visitor
    // id and session key.
    await vi.advanceTimersByTimeAsync(5000);
    const [, [ping]] = batches();
    expect(ping).toMatchObject({
      ecom_event_name: 'ecom_online',
      ecom_visitor_id: 'anna',
      ecom_session_key: 'today',
    });
  });

  it('starts on a device that does not tell its id', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    // The failure has to end in an empty id: if it stopped init, the kept visit would never be
    // sent.
    getUniqueDeviceId.mockRejectedValue(new Error('Not allowed'));
    marketingEventsService.getEvents().visit();
    await start();
    expect(batches()[0][0].ecom_external_id).toBe('');
  });

  it('sends nothing for an organisation without a key', async () => {
    marketingEventsService.getEvents().visit();
    await start(null);
    marketingEventsService.getEvents().visit();
    // Without a key init returns before it listens for the page's end or starts the ping, so
    // neither adds an event here.
    window.dispatchEvent(new Event('pagehide'));
    await vi.advanceTimersByTimeAsync(20_000);
    expect(post).not.toHaveBeenCalled();
  });

  it('sends together what happens together, but a filled-in form at once and the rest with the page', async () => {
    await start();
    const send = (name: string) => marketingEventsService.dispatchEvent(name);
    send('a');
    // Exactly 1000 ms after 'a' is not yet a pause, so 'b' sets no timer and waits. The form goes
    // through the outbox and leaves the batch alone. 'c' comes 1001 ms after 'b' and does set one,
    // but the closing event sends all four before it runs out.
    await vi.advanceTimersByTimeAsync(1000);
    send('b');
    send('ecom_popup_submit');
    await vi.advanceTimersByTimeAsync(1001);
    send('c');
    send('d');
    window.dispatchEvent(new Event('pagehide'));
    await vi.advanceTimersByTimeAsync(0);
    expect(names()).toEqual([['a'], ['ecom_popup_submit'], ['b', 'c', 'd', 'ecom_close']]);
    // So small a batch stays below the limit of 60,000 bytes, and its request may outlive the
    // page.
    expect(post.mock.lastCall![0].keepalive).toBe(true);
  });

  it('leaves nothing waiting in an app that is out of sight, and may be ended there', async () => {
    await start();
    marketingEventsService.getEvents().visit();
    marketingEventsService.getEvents().goal('place_order');
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    document.dispatchEvent(new Event('visibilitychange'));
    // No timer is moved on: hiding the page has to post the batch at once, within the event
    // itself.
    expect(names()).toEqual([['ecom_visit', 'goal']]);
  });

  // The first fails in the request, the second for want of a visitor id, the third for want of a
  // list of actions. The sender catches all three in the same place.
  it.each([
    ['no answer', () => Promise.reject(new Error('Timeout'))],
    ['an empty answer', () => Promise.resolve(null)],
    ['half an answer', () => Promise.resolve({ visitor_id: 'nobody' })],
  ])('writes down %s of the service, and goes on', async (_, answer) => {
    const written = vi.spyOn(console, 'error').mockReturnValue();
    await start();
    post.mockImplementationOnce(answer);
    marketingEventsService.getEvents().visit();
    await vi.advanceTimersByTimeAsync(5000);
    expect(written).toHaveBeenCalledOnce();
    expect(names()).toEqual([['ecom_visit'], ['ecom_online']]);
    // The half answer did carry an id, but it must not be stored. An undefined id disappears when
    // the event is turned into JSON, hence no property at all.
    expect(batches()[1][0]).not.toHaveProperty('ecom_visitor_id');
  });
});
