const HOUR_MS = 3_600_000;

/** Allows one restart an hour over each reason: where it has not helped, a second one would lead into a loop. */
export function mayRestartOver(reason: string, page: Window): boolean {
  const key = `restarted: ${reason}`;
  try {
    if (Date.now() - Number(page.sessionStorage.getItem(key)) < HOUR_MS) return false;
    page.sessionStorage.setItem(key, String(Date.now()));
    return true;
  } catch {
    // Where the browser stores nothing, there is nothing that a restart could clear.
    return false;
  }
}
