/** These run what the address holds, or show it as a page of the app. */
const DANGEROUS_PROTOCOLS = ['javascript:', 'data:', 'vbscript:', 'blob:', 'file:'];

export function isSafeAddress(address: unknown): address is string {
  if (typeof address !== 'string' || !address.trim()) return false;
  try {
    // Read as the browser reads it: it skips blanks and line breaks inside the protocol.
    return !DANGEROUS_PROTOCOLS.includes(new URL(address, document.baseURI).protocol);
  } catch {
    return false;
  }
}

/** Whether an address leads to a page of the app around the widget. */
export function isOwnPage(address: string): boolean {
  const { protocol, host, pathname } = new URL(address, document.baseURI);
  // Apps from a store have a protocol of their own, for which browsers know no origin.
  return protocol === location.protocol && host === location.host && pathname === location.pathname;
}

/**
 * Another site in the app's window would replace the app, and with it whatever the customer has begun. Pages of the app,
 * phone numbers and mail addresses need no window: it would stay behind empty.
 */
export function needsWindow(address: string): boolean {
  return new URL(address, document.baseURI).protocol.startsWith('http') && !isOwnPage(address);
}
