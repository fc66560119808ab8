import type { AppWindow } from '../start/app-window';

/** Links and sign-ins leave these in the page's address. Whoever has them is taken for the customer. */
const SECRET = /^(?:t|code|state|device_id|tgWebAppData|.*token)$/i;

/**
 * Where the customer is, and by which advertisement he has come: the page's own address, with the organisation that it
 * is for. The route is the app's own, as some pages stand in for another without showing in the address.
 */
export function visitAddress({ location, ORGANIZATION_ID }: AppWindow, route: string): string {
  const { protocol, origin, pathname, search } = location;
  if (!protocol.includes('http')) return withoutSecrets(route);
  const query = new URLSearchParams(search);
  query.set('o', ORGANIZATION_ID);
  return withoutSecrets(`${origin}${pathname}?${query.toString()}#${route}`);
}

function withoutSecrets(address: string): string {
  return address.replace(/([?&])([^=?&#]+)=[^&#]*/g, (pair, sign: string, name: string) => {
    const [decoded] = new URLSearchParams(name).keys();
    return SECRET.test(decoded) ? `${sign}${name}=` : pair;
  });
}
