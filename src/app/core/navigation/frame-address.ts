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
