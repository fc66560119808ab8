/*
 * Checks when the backend is asked for a waiter and which popovers the guest sees on the way.
 * `call` plays one tap: it sets the popover's answer, runs the service and returns the components
 * opened by that tap. Fake timers carry the test through the minute in which the waiter counts as
 * coming.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { CallWaiterComponent } from './call-waiter.component';
import { WaiterCallService } from './waiter-call.service';
import { WaiterComingComponent } from './waiter-coming.component';

describe('WaiterCallService', () => {
  const callWaiter = vi.fn();
  const alerts = { alert: vi.fn(), error: vi.fn() };
  const createPopover = vi.fn();

  beforeEach(() => {
    // Drops implementations and queued answers as well, so a "repeat" or a rejection from one test
    // can't reach the next.
    vi.resetAllMocks();
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { callWaiter } },
        { provide: AlertService, useValue: alerts },
        { provide: PopoverControllerService, useValue: { createPopover } },
      ],
    });
  });

  afterEach(() => vi.useRealTimers());

  async function call(answer?: number): Promise<unknown[]> {
    // Forgets the popovers of earlier taps, so each result covers one tap. Without an `answer`,
    // `data` is undefined, as if the guest had closed the question.
    createPopover.mockReset().mockResolvedValue({ data: answer });
    await TestBed.inject(WaiterCallService).callWaiter();
    return createPopover.mock.calls.map(([component]) => component as unknown);
  }

  it('calls once a minute, and not at all when the customer thinks better of it', async () => {
    expect(await call()).toEqual([CallWaiterComponent]);
    expect(callWaiter).not.toHaveBeenCalled();
    expect(await call(1)).toEqual([CallWaiterComponent, WaiterComingComponent]);
    // After 59 seconds the guest is merely told that the waiter is coming. One more second
    // completes the minute, and he is asked again.
    vi.advanceTimersByTime(59_000);
    expect(await call(1)).toEqual([WaiterComingComponent]);
    vi.advanceTimersByTime(1_000);
    expect(await call()).toEqual([CallWaiterComponent]);
    // Four taps, one request: the first and last were given up at the question, and the third fell
    // within the minute.
    expect(callWaiter.mock.calls).toEqual([[{ type: 1 }]]);
  });

  it('asks once when the button is tapped twice', async () => {
    // Both taps start before anything is awaited. The reset `createPopover` returns undefined, so
    // the first tap rejects when its answer is unpacked; `allSettled` below absorbs that.
    const taps = [1, 2].map(() => TestBed.inject(WaiterCallService).callWaiter());
    expect(createPopover).toHaveBeenCalledOnce();
    await Promise.allSettled(taps);
  });

  it('brings a bill only for an order that was placed', async () => {
    await call(3);
    expect(callWaiter).not.toHaveBeenCalled();
    expect(alerts.alert).toHaveBeenCalledWith('', expect.stringContaining('необходимо оформить заказ'));
    TestBed.inject(OrderStateService).setOrderId('12');
    // The same wish as before, so the order id alone makes the difference.
    await call(3);
    expect(callWaiter).toHaveBeenCalledWith({ type: 3 });
  });

  it('asks nobody again what he wants of the waiter whom the first call has not reached', async () => {
    callWaiter.mockRejectedValueOnce({ error_description: 'Нет связи' });
    alerts.error.mockResolvedValueOnce('repeat');
    // Two requests but one question: the repeated call goes out with the type already chosen.
    expect(await call(1)).toEqual([CallWaiterComponent, WaiterComingComponent]);
    expect(callWaiter.mock.calls).toEqual([[{ type: 1 }], [{ type: 1 }]]);
  });
});
