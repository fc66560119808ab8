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
