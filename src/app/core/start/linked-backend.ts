import type { AppWindow } from './app-window';
import { BackendHosts } from './environment-config';

export interface BackendAddress {
  p: string;
  /** May carry a path behind the host. */
  h: string;
  port: string | number | null;
}

const hostField = /^([a-z\d][a-z\d.-]*)(\/[\w./-]*)?$/i;
const thisMachine = ['localhost', '127.0.0.1'];
const ownHosts: string[] = [BackendHosts.production, BackendHosts.productionDirect];

/**
 * The backend that the page's address names, such as one for testing. Anyone can make a link, and whoever gets the
 * requests gets the customer's token, so it is believed only as a whole: a host we know, and encrypted.
 */
export function linkedBackend(page: AppWindow, prefix: '' | 'def' = ''): BackendAddress | null {
  const { LIVERELOAD, WEB_MO, TRUSTED_API_HOSTS = '' } = page;
  if (!prefix && (LIVERELOAD || WEB_MO)) return null;
  const query = new URLSearchParams(page.location.search);
  const [p, h, port] = ['p', 'h', 'port'].map((name) => query.get(prefix + name) ?? '');
  const host = hostField.exec(h)?.[1].toLowerCase();
  const trustedHosts = [...Object.values(BackendHosts), ...TRUSTED_API_HOSTS.toLowerCase().split(/[\s,]+/)];
  if (!host || !trustedHosts.includes(host)) return null;
  const isPlain = p === 'http' && thisMachine.includes(host);
  return { p: isPlain ? p : 'https', h, port: /^\d+$/.test(port) ? port : null };
}

/** Names the backend whose customer the device knows, where it is not the app's own. */
export function foreignBackend(page: AppWindow): string | null {
  const { h, port } = linkedBackend(page) ?? {};
  const [host] = (h ?? '').toLowerCase().split('/');
  return host && !ownHosts.includes(host) ? [host, port].filter(Boolean).join(':') : null;
}
