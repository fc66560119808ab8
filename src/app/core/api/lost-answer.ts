import { isRefusal } from './records/api-response-envelope';

/** How long a request without an answer may still be at work: no gateway waits longer for its backend. */
export const LONGEST_WORK_MS = 70_000;
const PAUSE_MS = 3000;

/**
 * Sends what must not be done twice. Without an answer it may have been done all the same: `find` looks for what it has
 * left behind, and only when there is nothing the failure counts. What `worksOnce`, as a code does, is refused when it
 * comes again: then a "no" doesn't tell either whether it was done.
 */
export async function sendOrFind<Answer, Found>(
  send: () => Promise<Answer>,
  find: () => Promise<Found | false | null>,
  { worksOnce = false } = {},
): Promise<Answer | Found> {
  try {
    return await send();
  } catch (failure) {
    const mayBeDone = worksOnce || !isRefusal(failure);
    const found = mayBeDone && (await find().catch(() => null));
    if (!found) throw failure;
    return found;
  }
}

/** Looks for what was sent without an answer until it is there or can no longer come. Tells which. */
export async function hasArrived(
  sentAt: number,
  now: () => number,
  isThere: () => Promise<boolean>,
): Promise<boolean> {
  for (;;) {
    // Taken before the look: its answer may be slow, and then tells how things stood when it was asked.
    const age = now() - sentAt;
    if (await isThere()) return true;
    // The phone's clock may have been set back since.
    if (!(age >= 0 && age <= LONGEST_WORK_MS)) return false;
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
  }
}
