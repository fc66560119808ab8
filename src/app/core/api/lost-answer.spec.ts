/*
 * Checks that a request's age is taken before each look, not after it.
 */
import { hasArrived } from './lost-answer';

it('looks once more when an answer that took its time tells of a moment when it could still come', async () => {
  vi.useFakeTimers({ now: 60_000 });
  const arrivesAt = 65_000;
  const lookSlowly = async () => {
    const isThere = Date.now() > arrivesAt;
    await new Promise((resolve) => setTimeout(resolve, 15_000));
    return isThere;
  };
  // The first look lasts from 60 s to 75 s, past the 70 s limit; the second, at 78 s, succeeds.
  const found = hasArrived(0, () => Date.now(), lookSlowly);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await found).toBe(true);
  vi.useRealTimers();
});
