/** How long anything waits for a quiet moment: a page that never comes to rest must not hold it back. */
const LONGEST_WAIT_MS = 1000;

/** Resolves once the phone has nothing better to do. */
export function idle({ requestIdleCallback }: Partial<Window>): Promise<void> {
  return new Promise((resolve) => {
    // Some phones' web views do not tell when they are idle.
    if (requestIdleCallback) requestIdleCallback(() => resolve(), { timeout: LONGEST_WAIT_MS });
    else setTimeout(resolve);
  });
}
