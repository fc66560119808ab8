/*
 * Runs the outbox with its real event sender against a scripted HTTP service and an in-memory
 * store. The store outlives each start of the app, as a device would, so a form left in it can be
 * tried again by the next outbox. What was posted and what is still stored together tell whether a
 * form was kept, sent or dropped.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { HttpService, type HttpRequestRecord } from '../api/http.service';
import { FormOutboxService, FormStore } from './form-outbox.service';

describe('FormOutboxService', () => {
  const post = vi.fn<(request: HttpRequestRecord) => Promise<unknown>>();
  const answer = { visitor_id: 'anna', actions: [] };
  // Status 0 is not among the answers that settle a form, so the form stays stored.
  const noAnswer = new HttpErrorResponse({ status: 0 });
  const wait = (time: number) => vi.advanceTimersByTimeAsync(time);
  let device: MemoryPreferences;

  /** Whatever the last run has left in memory is gone. */
  function startApp(): FormOutboxService {
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { post } },
        { provide: FormStore, useValue: device },
      ],
    });
    // Creating the outbox is enough to start a round through the store: its constructor does so by
    // itself.
    return TestBed.inject(FormOutboxService);
  }

  const form = (name: string) => ({ ecom_event_name: 'ecom_popup_submit', widget_data: [name] });
  const tried = () =>
    post.mock.calls.map(
      ([{ data }]) => (JSON.parse(data as string) as ReturnType<typeof form>[])[0].widget_data[0],
    );

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    post.mockReset().mockResolvedValue(answer);
    device = new MemoryPreferences();
  });

  afterEach(() => vi.useRealTimers());

  it.each<[string, () => void]>([
    ['the network returns', () => window.dispatchEvent(new Event('online'))],
    ['the app is opened again', () => startApp()],
  ])('sends a form again when %s, until the service has it', async (_when, goOn) => {
    const outbox = startApp();
    // Submitting uses up the first failure and the first round the second. The next round succeeds
    // and removes the form, so the last one finds nothing: three tries in all, not four.
    post.mockRejectedValueOnce(noAnswer).mockRejectedValueOnce(noAnswer);
    await outbox.submit(form('Anna'));
    for (let times = 0; times < 3; times++) {
      goOn();
      await wait(0);
    }
    expect(tried()).toEqual(['Anna', 'Anna', 'Anna']);
    expect(device.stored.size).toBe(0);
  });

  it('gives up what the service can’t read, and what nobody waits for any more', async () => {
    const outbox = startApp();
    post.mockRejectedValueOnce(new HttpErrorResponse({ status: 413 })).mockRejectedValueOnce(noAnswer);
    await outbox.submit(form('Anna'));
    expect(device.stored.size).toBe(0);
    await outbox.submit(form('Old'));
    // One day past the limit of 14, so the next start removes the form without posting it. The two
    // posts are the first tries of each form.
    await wait(15 * 86_400_000);
    startApp();
    await wait(0);
    expect([post.mock.calls.length, device.stored.size]).toEqual([2, 0]);
  });
});
