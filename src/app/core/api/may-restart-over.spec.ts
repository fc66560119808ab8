/*
 * Checks that each reason has an hour of its own.
 */
import { mayRestartOver } from './may-restart-over';

it('allows a restart over each reason once an hour', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  sessionStorage.clear();
  const ask = () => [mayRestartOver('401', window), mayRestartOver('cache', window)];
  expect(ask()).toEqual([true, true]);
  vi.advanceTimersByTime(59 * 60_000);
  expect(ask()).toEqual([false, false]);
  // The refusal stored no new time, so the hour still counts from the first restart.
  vi.advanceTimersByTime(60_000);
  expect(ask()).toEqual([true, true]);
});
