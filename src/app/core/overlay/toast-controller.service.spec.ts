/*
 * Checks two notices of the toast service. The one for a bad connection runs on a faked clock with
 * a replaced controller, so only the calls count; the one for a new message is really drawn, and
 * its button is pressed.
 */
import { TestBed } from '@angular/core/testing';
import { NetworkStatus } from '../codes/app-codes';
import { ToastControllerService } from './toast-controller.service';
import { ToastController, fetchOverlays } from './toolkit-overlays';
import { PATIENCE } from '../../../testing/patience';

// A notice that draws itself late is gone before the test can answer it.
beforeAll(fetchOverlays);
// The toast that is really drawn needs a running clock again.
afterEach(() => vi.useRealTimers());

it('tells of a bad connection once a minute, however many requests meet it', () => {
  vi.useFakeTimers();
  // The promise never settles, so nothing that waits for a created toast goes on.
  const create = vi.fn((_options: { message: string }) => new Promise(() => undefined));
  TestBed.configureTestingModule({ providers: [{ provide: ToastController, useValue: { create } }] });
  const { apiErrMessage$ } = TestBed.inject(ToastControllerService);

  const report = (...statuses: NetworkStatus[]) => statuses.forEach((status) => apiErrMessage$.next(status));
  report(NetworkStatus.Slow, NetworkStatus.Error, NetworkStatus.Slow);
  // At 59 seconds the minute of the first report still runs; 2 seconds later it is over. Six
  // reports thus make two toasts, from the first one and from the first after the minute.
  vi.advanceTimersByTime(59_000);
  report(NetworkStatus.Error);
  vi.advanceTimersByTime(2_000);
  report(NetworkStatus.Error, NetworkStatus.Error);

  expect(create.mock.calls.map(([{ message }]) => message)).toEqual([
    'Идет загрузка, пожалуйста, подождите',
    'Отсутствует интернет-соединение',
  ]);
});

it('reports that the customer wants to read the new message', async () => {
  const asked = TestBed.inject(ToastControllerService).showPushToast();
  // Throwing makes `waitFor` try again until the button is there, and what the callback returns
  // becomes its result.
  const button = await vi.waitFor(() => {
    const found = document
      .querySelector('ion-toast:not(.overlay-hidden)')
      ?.shadowRoot?.querySelector('button');
    if (!found) throw new Error('no button yet');
    return found;
  }, PATIENCE);
  expect(button.textContent).toBe('Прочитать');
  button.click();
  expect(await asked).toBe('info');
});
