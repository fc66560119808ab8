import type { AppWindow } from '../start/app-window';
import { visitAddress } from './visit-address';

it.each([
  ['https://shop.example/app/#/shop/cart', 'https://shop.example/app/?o=cafe#/shop/order'],
  [
    'https://shop.example/?o=old&t=TOKEN&utm_source=vk#/main',
    'https://shop.example/?utm_source=vk&o=cafe#/shop/order',
  ],
  [
    'https://shop.example/?code=SECRET&state=SECRET&device_id=1#tgWebAppData=SECRET',
    'https://shop.example/?o=cafe#/shop/order',
  ],
  ['capacitor://localhost/', '/shop/order'],
])('tells of %s no more than the place', (page, told) => {
  const appWindow = { location: new URL(page), ORGANIZATION_ID: 'cafe' } as unknown as AppWindow;
  expect(visitAddress(appWindow, '/shop/order?code=SECRET')).toBe(told);
});
