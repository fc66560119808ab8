/*
 * Checks how the sheet for a new card ends: by a message from the bank's frame, by a refusal, by
 * an unusable address, or by the status that the backend reports. The API, alerts and navigation
 * are mocks, while the frame and the polling service are real, so messages travel as window events
 * and polls run on fake time. The value given to `closeModal` is the result under test.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { AcquiringCardAddModal } from './acquiring-card-add.modal';

describe('AcquiringCardAddModal', () => {
  const api = { loadAcquiringCardRegistration: vi.fn(), checkPaymentStatus: vi.fn() };
  const alerts = { alert: vi.fn(), error: vi.fn() };
  const navigation = { closeModal: vi.fn() };

  beforeEach(() => {
    vi.useFakeTimers();
    // The mocks are shared by all tests, so calls and queued answers must not leak from one to the
    // next.
    for (const mock of Object.values({ ...api, ...alerts, ...navigation })) mock.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: alerts },
        { provide: ApiService, useValue: api },
        { provide: NavigationService, useValue: navigation },
      ],
    });
  });
  afterEach(() => void vi.useRealTimers());

  async function open(url = 'https://bank.example/card') {
    api.loadAcquiringCardRegistration.mockResolvedValue({ success: true, url, payment_id: 'p1' });
    const sheet = TestBed.createComponent(AcquiringCardAddModal);
    await vi.advanceTimersByTimeAsync(100);
    const frame = (sheet.nativeElement as HTMLElement).querySelector('iframe');
    document.body.append(sheet.nativeElement as HTMLElement);
    const say = async (
      data: unknown,
      source: MessageEventSource | null | undefined = frame?.contentWindow,
    ) => {
      window.dispatchEvent(new MessageEvent('message', { data, source }));
      // Lets the promises behind `finish` settle before the test looks at the mocks.
      await vi.advanceTimersByTimeAsync(0);
    };
    return { frame, say, sheet };
  }

  it('believes only the bank’s own page, and only once', async () => {
    const { say } = await open();
    const success = JSON.stringify({ success: true, card_id: 77 });
    await say(success, window);
    await say(success, null);
    // All four come from the right frame but yield no object: 'ready' is not JSON, '5' and 'null'
    // parse to other values, and a real object turns into the text "[object Object]", which fails
    // to parse.
    for (const noise of ['ready', '5', 'null', { success: true }]) await say(noise);
    expect(navigation.closeModal).not.toHaveBeenCalled();
    await say(success);
    await say(success);
    // The number 77 arrives as text, and the second success adds no call because the sheet has
    // already finished.
    expect(navigation.closeModal.mock.calls).toEqual([['77']]);
  });

  it('tells why the bank refused a card', async () => {
    const { say } = await open();
    await say('{"success":false,"error_description":"Карта просрочена"}');
    expect(alerts.alert).toHaveBeenCalledWith('Не удалось зарегистрировать карту', 'Карта просрочена');
    expect(navigation.closeModal).toHaveBeenCalledWith(null);
  });

  it('shows no page that others could read along', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const { frame } = await open('http://bank.example/card');
    expect(frame).toBeNull();
    expect(alerts.error).toHaveBeenCalled();
    expect(navigation.closeModal).toHaveBeenCalledWith(null);
  });

  it('closes with the bank’s success also when its page keeps silent', async () => {
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    api.checkPaymentStatus
      .mockResolvedValueOnce({ status: 'wait' })
      .mockRejectedValueOnce(new Error('No connection'))
      .mockResolvedValue({ status: 'success' });
    await open();
    // Polls come every 2500 ms, so about 6100 ms after opening two have run: one said 'wait', one
    // failed. Neither ends the watch.
    await vi.advanceTimersByTimeAsync(6000);
    expect(navigation.closeModal).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(10_000);
    // The third poll, at 7500 ms, succeeds. A status carries no card id, hence the empty string,
    // and the watch stops there although time runs on.
    expect(navigation.closeModal.mock.calls).toEqual([['']]);
    expect(api.checkPaymentStatus).toHaveBeenCalledTimes(3);
  });
});
