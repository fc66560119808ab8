/*
 * Checks when the waiting sheet lets the customer go: at a final status, at a failed request, or
 * after a minute. The real polling service runs on fake time against a mocked API. `canDismiss`
 * holds the last value that the sheet set, so each test can see whether it is locked at a given
 * moment.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { CpCheckStatusModalComponent } from './cp-check-status-modal.component';

describe('CpCheckStatusModalComponent', () => {
  const api = { checkPaymentStatus: vi.fn() };
  let canDismiss: boolean;
  const closeModal = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    canDismiss = true;
    closeModal.mockReset();
    api.checkPaymentStatus.mockReset().mockResolvedValue({ status: 'wait' });
    const setModalIsCanDismissValue = (value: boolean) => (canDismiss = value);
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: NavigationService, useValue: { closeModal, setModalIsCanDismissValue } },
      ],
    });
  });
  afterEach(() => void vi.useRealTimers());

  async function open() {
    const sheet = TestBed.createComponent(CpCheckStatusModalComponent, {
      bindings: [inputBinding('$paymentId', () => 'p1')],
    });
    // One poll has run by now, at 2500 ms, and got 'wait'. The next line makes sure that each test
    // starts from a locked, open sheet.
    await vi.advanceTimersByTimeAsync(3000);
    expect([canDismiss, closeModal.mock.calls.length]).toEqual([false, 0]);
    return sheet;
  }

  // Each function changes the backend's answer after opening, so the poll at 5000 ms is the first
  // to see it.
  it.each([
    ['is paid', () => api.checkPaymentStatus.mockResolvedValue({ status: 'success' })],
    ['is cancelled', () => api.checkPaymentStatus.mockResolvedValue({ status: 'cancelled' })],
    ['cannot be asked about', () => api.checkPaymentStatus.mockRejectedValue(new Error('No connection'))],
  ])('closes once the payment %s', async (_, happen) => {
    await open();
    happen();
    await vi.advanceTimersByTimeAsync(10_000);
    // Later polls would give the same answer; a single call shows that the watch ended with the
    // first. A failed request counts as cancelled here.
    expect([canDismiss, closeModal.mock.calls.length]).toEqual([true, 1]);
  });

  it('offers a way out after a minute, and asks no more when it has gone', async () => {
    const sheet = await open();
    // Brings the total to 63 seconds, past the limit of 60, while the status is still 'wait'.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(canDismiss).toBe(true);
    expect((sheet.nativeElement as HTMLElement).querySelector('footer button')).not.toBeNull();
    sheet.destroy();
    // Forgets the polls made while the sheet was open, so any call counted afterwards would come
    // from a watch that outlived it.
    api.checkPaymentStatus.mockClear();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(api.checkPaymentStatus).not.toHaveBeenCalled();
  });
});
