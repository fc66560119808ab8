/** Allows one restart over each reason for as long as the app is open: a second one would not help either. */
export function mayRestartOver(reason: string, page: Window): boolean {
  const key = `restarted: ${reason}`;
  try {
    if (page.sessionStorage.getItem(key)) return false;
    page.sessionStorage.setItem(key, 'true');
    return true;
  } catch {
    // A page that may store nothing has nothing that a restart would forget.
    return false;
  }
}
