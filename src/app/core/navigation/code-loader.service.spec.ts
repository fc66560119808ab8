/*
 * Runs CodeLoaderService on fake timers, with the alert, the toasts, the window and the restart
 * mocked. What separates the cases is whether the customer has just tapped: without a tap the code
 * is fetched again until it comes, with a tap the customer is told of delays and asked about a
 * restart.
 */
import { TestBed } from '@angular/core/testing';
import { AlertService } from '../overlay/alert.service';
import { ToastControllerService } from '../overlay/toast-controller.service';
import { RestartService } from '../start/restart.service';
import { GlobalWindowToken } from '../start/tokens';
import { CodeLoaderService } from './code-loader.service';

describe('CodeLoaderService', () => {
  const confirm = vi.fn();
  const restart = vi.fn();
  const tellSlow = vi.fn();
  // The window gets this very object, so a case can change the flag before it calls `load`.
  const userActivation = { isActive: true };
  const offline = () => Promise.reject(new Error('offline'));

  function load(fetchCode: () => Promise<unknown>): Promise<unknown> {
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { confirm } },
        { provide: ToastControllerService, useValue: { apiErrMessage$: { next: tellSlow } } },
        { provide: GlobalWindowToken, useValue: { navigator: { userActivation } } },
        { provide: RestartService, useValue: { restart } },
      ],
    });
    return TestBed.inject(CodeLoaderService).load(fetchCode);
  }

  // The mocks and the flag are shared by all cases, so counts and changes from the case before
  // have to go first.
  beforeEach(() => {
    userActivation.isActive = true;
    vi.useFakeTimers();
    vi.clearAllMocks();
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
  });

  afterEach(() => vi.useRealTimers());

  it('fetches what the app opens by itself until it comes, and asks nobody', async () => {
    userActivation.isActive = false;
    vi.spyOn(console, 'warn').mockReturnValue();
    // The first attempt fails and the second brings the code, so the result proves that it was
    // fetched again.
    const loading = load(
      vi
        .fn(offline)
        .mockImplementationOnce(offline)
        .mockResolvedValueOnce('code' as never),
    );
    await vi.runAllTimersAsync();
    expect(await loading).toBe('code');
    expect(confirm).not.toHaveBeenCalled();
  });

  it.each([true, false])('tells only who has tapped that it takes long (%s)', async (isActive) => {
    userActivation.isActive = isActive;
    // The code takes 3000 ms and the notice is due after 1000 ms, so a tap gets exactly one
    // notice. Without a tap no notice is set up.
    const loading = load(() => new Promise((resolve) => setTimeout(resolve, 3000)));
    await vi.runAllTimersAsync();
    await loading;
    expect(tellSlow).toHaveBeenCalledTimes(isActive ? 1 : 0);
  });

  it.each([true, false])(
    'asks whether to start again when the code stays out of reach (%s)',
    async (isWanted) => {
      // `load` gives undefined whatever the answer is; only a yes leads to the restart.
      confirm.mockResolvedValueOnce(isWanted);
      const loading = load(offline);
      await vi.runAllTimersAsync();
      expect(await loading).toBeUndefined();
      expect(restart).toHaveBeenCalledTimes(isWanted ? 1 : 0);
    },
  );
});
