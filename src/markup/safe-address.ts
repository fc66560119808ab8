/** Protocols that run what the address holds, or show it, or nothing, in place of the app. */
const DANGEROUS_PROTOCOLS = ['about:', 'javascript:', 'data:', 'vbscript:', 'blob:', 'file:'];

/** Whether an address that came from outside may be opened. Messengers, calls, letters and maps may. */
export function isSafeAddress(address: unknown): address is string {
  if (typeof address !== 'string' || !address.trim()) return false;
  try {
    // Read as the browser reads it: it skips blanks and line breaks inside the protocol.
    return !DANGEROUS_PROTOCOLS.includes(new URL(address, document.baseURI).protocol);
  } catch {
    return false;
  }
}

/** Calls, letters and routes open no page: a window of their own would stay empty. */
export function needsWindow(address: string): boolean {
  return /^https?:$/.test(new URL(address, document.baseURI).protocol);
}

/** Whether a page of others may be shown inside the app: only what nobody on the way can read or change. */
export function isFrameAddress(address: string): boolean {
  try {
    const { protocol, host } = new URL(address);
    // Without a certificate, as on a developer's machine, the app's own server is no less safe than the app.
    return protocol === 'https:' || (protocol === 'http:' && host === location.host);
  } catch {
    return false;
  }
}
