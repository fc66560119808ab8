import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { HttpService, type HttpRequestRecord } from '../api/http.service';
import { NetworkStateService } from '../network/network-state.service';
import { FormOutboxService, FormStore } from './form-outbox.service';

describe('FormOutboxService', () => {
  const post = vi.fn<(request: HttpRequestRecord) => Promise<unknown>>();
  const answer = { visitor_id: 'anna', actions: [] };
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
    return TestBed.inject(FormOutboxService);
  }

  const form = (name: string, photo = '') => ({
    ecom_event_name: 'ecom_popup_submit',
    widget_data: [name, photo],
  });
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

  it('sends a form until the service has it, and lets no later one wait for that', async () => {
    const outbox = startApp();
    post.mockRejectedValueOnce(noAnswer);
    void outbox.submit(form('Anna'));
    await wait(0);
    void outbox.submit(form('Boris'));
    await wait(0);
    expect(tried()).toEqual(['Anna', 'Boris']);
    await wait(6000);
    expect(tried()).toEqual(['Anna', 'Boris', 'Anna']);
    expect(post.mock.calls[2][0].data).toBe(post.mock.calls[0][0].data);
    await wait(3_600_000);
    expect(post).toHaveBeenCalledTimes(3);
    expect(device.stored.size).toBe(0);
  });

  it('sends what was filled in without a connection when the app is opened again, phone numbers before photos', async () => {
    const outbox = startApp();
    TestBed.inject(NetworkStateService).updateNetworkStatus(false, false);
    void outbox.submit(form('Cake', 'A'.repeat(1000)));
    void outbox.submit(form('Anna'));
    await wait(60_000);
    expect(post).not.toHaveBeenCalled();
    startApp();
    await wait(10_000);
    expect(tried()).toEqual(['Anna', 'Cake']);
    startApp();
    await wait(10_000);
    expect(post).toHaveBeenCalledTimes(2);
  });

  it('gives up what the service can’t read, what nobody waits for any more, and what is too much to keep', async () => {
    const outbox = startApp();
    post.mockRejectedValueOnce(new HttpErrorResponse({ status: 413 }));
    await outbox.submit(form('Anna'));
    expect(device.stored.size).toBe(0);

    post.mockRejectedValue(noAnswer);
    await outbox.submit(form('Old'));
    await wait(14 * 86_400_000);
    for (let guest = 1; guest <= 25; guest++) {
      await outbox.submit(form(`Guest ${guest}`));
      await wait(10);
    }
    await wait(600_000);
    const left = [...device.stored.values()].map(
      (text) => (JSON.parse(text) as ReturnType<typeof form>).widget_data[0],
    );
    expect(left).toHaveLength(20);
    expect(left).toContain('Guest 25');
    expect(left).not.toContain('Old');
  });
});
