import { isSafeAddress } from '../../markup/safe-address';

// Apps from a store have a protocol of their own, for which browsers know no origin.
const ownParts = ['protocol', 'host', 'pathname'] as const;

export interface Link {
  href: string;
  /** Leads to a page of the app around the widget. */
  isOwnPage: boolean;
  /** In the app's own window, another site would replace the app, and with it whatever the customer has begun. */
  needsWindow: boolean;
}

/** Where an address leads that marketing has written; nothing where it leads nowhere, or mustn't lead. */
export function readLink(address: string | null | undefined): Link | undefined {
  if (!isSafeAddress(address)) return undefined;
  const url = new URL(address, document.baseURI);
  const { href, protocol, hash } = url;
  if (ownParts.some((part) => url[part] !== location[part])) {
    return { href, isOwnPage: false, needsWindow: protocol.startsWith('http') };
  }
  const isPage = hash.startsWith('#/');
  // Editors put a "#" where no address is known yet.
  if (!isPage && /^\s*[#?]/.test(address)) return undefined;
  // Only the part behind "#": with the whole address, the app would start anew.
  return { href: isPage ? hash : '#/', isOwnPage: true, needsWindow: false };
}

/** What makes a link of an element. The app's own pages need no window: a second app would open in it. */
export function linkAttributes(address: string | null, isInWindow = false): Record<string, string> {
  const link = readLink(address);
  if (!link) return {};
  const { href, isOwnPage, needsWindow } = link;
  return needsWindow || (isInWindow && !isOwnPage) ? { href, target: '_blank', rel: 'noopener' } : { href };
}
