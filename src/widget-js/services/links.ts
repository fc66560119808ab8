/** These run what the address holds, or show it as a page of the app. */
const DANGEROUS_PROTOCOLS = ['javascript:', 'data:', 'vbscript:', 'blob:', 'file:'];

export interface Link {
  href: string;
  /** A page of the app around the widget. */
  isOwnPage: boolean;
  /** Another site in the app's window would replace the app, and with it whatever the customer has begun. */
  needsWindow: boolean;
}

/** Where an address leads that marketing has written; nothing where it leads nowhere, or may not. */
export function readLink(address: string | null | undefined): Link | undefined {
  if (!address?.trim()) return undefined;
  // Read as the browser reads it: it skips blanks and line breaks inside the protocol.
  const { href, protocol, host, pathname, hash } = readAddress(address) ?? {};
  if (!href || DANGEROUS_PROTOCOLS.includes(protocol!)) return undefined;
  // Apps from a store have a protocol of their own, for which browsers know no origin.
  if (protocol !== location.protocol || host !== location.host || pathname !== location.pathname)
    return { href, isOwnPage: false, needsWindow: protocol!.startsWith('http') };
  const route = hash!.startsWith('#/') ? hash! : '#/';
  // Some editors put a "#" where no address is known yet.
  const isNowhere = route !== hash && /^\s*[#?]/.test(address);
  // Any more of its own address would start the app anew.
  return isNowhere ? undefined : { href: route, isOwnPage: true, needsWindow: false };
}

/** What makes a link of an element. */
export function linkAttributes(address: string | null, isInWindow = false): Record<string, string> {
  const link = readLink(address);
  if (!link) return {};
  const { href, isOwnPage, needsWindow } = link;
  return needsWindow || (isInWindow && !isOwnPage) ? { href, target: '_blank', rel: 'noopener' } : { href };
}

function readAddress(address: string): URL | undefined {
  try {
    return new URL(address, document.baseURI);
  } catch {
    // No browser could open it.
    return undefined;
  }
}
