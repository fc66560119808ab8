import type { Page, Route } from '@playwright/test';

/** Keeps the next request to this address waiting, however fast a machine is, until the returned function lets it go on. */
export async function holdBack(page: Page, address: RegExp): Promise<() => Promise<void>> {
  let hold: (route: Route) => void;
  const held = new Promise<Route>((resolve) => (hold = resolve));
  await page.route(address, (route) => hold(route), { times: 1 });
  return async () => (await held).continue();
}
