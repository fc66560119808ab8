import type { AppWindow } from '../start/app-window';

/**
 * Where the customer is. Links and sign-ins leave device tokens and codes in the page's address, in its query and
 * behind its route: of all that, only the marks of an advertising campaign are marketing's business. The route is the
 * app's own, as some pages stand in for another without showing in the address.
 */
export function visitAddress({ location, ORGANIZATION_ID }: AppWindow, route: string): string {
  const { protocol, origin, pathname, search } = location;
  const place = route.split('?', 1)[0];
  if (!protocol.includes('http')) return place;
  const campaign = [...new URLSearchParams(search)].filter(([name]) => name.startsWith('utm_'));
  const query = new URLSearchParams([...campaign, ['o', ORGANIZATION_ID]]);
  return `${origin}${pathname}?${query.toString()}#${place}`;
}
