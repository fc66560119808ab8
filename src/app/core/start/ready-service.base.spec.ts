/*
 * Drives the readiness base class by hand under fake timers: the tests decide when each service
 * succeeds or fails and check what that does to a dependant. Advancing by zero milliseconds fires
 * the timers already due and lets pending promise callbacks run, so each such step settles one
 * stage of the chain.
 */
import { ReadyServiceBase } from './ready-service.base';

/**
 * Its `doInit` only records the call, so an instance stays unready until `succeed` is called.
 */
class Service extends ReadyServiceBase {
  protected readonly serviceName = 'Service';
  // Filled after the base's constructor: a set-up that ran earlier would not find it.
  private readonly field = 'set';
  readonly start = vi.fn<(field: string) => void>();

  protected override doInit(): void {
    this.start(this.field);
  }

  /**
   * Public ways to the protected methods of the base, for the tests to call.
   */
  succeed = () => this.initResolve();
  fail = (error: Error) => this.initReject(error);
}

describe('ReadyServiceBase', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();

  beforeEach(() => {
    vi.useFakeTimers();
    warn.mockClear();
  });
  afterEach(() => vi.useRealTimers());

  it('starts when every service it depends on is ready, and not before', async () => {
    const first = new Service([]);
    // Without a list it starts from a zero timer, unlike `first`, which starts from a promise; the
    // same advance covers both.
    const second = new Service();
    const dependant = new Service([first, second]);
    const afterwards = vi.fn();
    void dependant.ready(afterwards);

    await vi.advanceTimersByTimeAsync(0);
    expect(first.start).toHaveBeenCalledWith('set');
    expect(second.start).toHaveBeenCalledWith('set');
    first.succeed();
    await vi.advanceTimersByTimeAsync(0);
    expect(dependant.start).not.toHaveBeenCalled();
    second.succeed();
    await vi.advanceTimersByTimeAsync(0);
    expect(dependant.start).toHaveBeenCalledTimes(1);
    expect(afterwards).not.toHaveBeenCalled();
    dependant.succeed();
    await vi.advanceTimersByTimeAsync(0);
    expect(afterwards).toHaveBeenCalledTimes(1);
  });

  it('never starts after a dependency that failed, and names both after ten seconds', async () => {
    const failing = new Service([]);
    const dependant = new Service([failing]);
    const failure = new Error('no storage');
    // The expectation is attached before the failure, so the rejection has a handler when it
    // comes.
    const readiness = expect(failing.ready()).rejects.toBe(failure);
    failing.fail(failure);
    // A success after a failure is ignored, so the later report still says "rejected".
    failing.succeed();
    await readiness;

    await vi.advanceTimersByTimeAsync(10_000);
    expect(dependant.start).not.toHaveBeenCalled();
    // A failure does not stop the ten-second check. The failing service was built first, so its
    // timer fires first.
    expect(warn.mock.calls).toEqual([['Service init rejected'], ['Service init wait']]);
  });
});
