/*
 * Checks that an address keeps its advertising marks and loses the values of secret parameters, in
 * the page's query and in the route alike.
 */
import type { AppWindow } from '../start/app-window';
import { visitAddress } from './visit-address';

// The page's own fragment is dropped, as the route takes its place. `co%64e` is caught because the
// query is decoded to `code` first.
it.each([
  ['https://shop.example/app/#tgWebAppData=SECRET', 'https://shop.example/app/?o=cafe'],
  ['https://shop.example/?o=old&t=SECRET&yclid=7&from=vk', 'https://shop.example/?o=cafe&t=&yclid=7&from=vk'],
  [
    'https://shop.example/?co%64e=SECRET&state=SECRET&device_id=SECRET&utm_source=vk',
    'https://shop.example/?code=&state=&device_id=&utm_source=vk&o=cafe',
  ],
  ['capacitor://localhost/', ''],
])('tells of %s all but the secrets', (page, place) => {
  const appWindow = { location: new URL(page), ORGANIZATION_ID: 'cafe' } as unknown as AppWindow;
  const told = visitAddress(appWindow, '/shop/order?gclid=8&access_token=SECRET&from=push#time');
  expect(told).toBe(`${place}${place && '#'}/shop/order?gclid=8&access_token=&from=push#time`);
});
