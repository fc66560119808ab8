import { defineConfig } from '@playwright/test';
import type { Options } from './e2e/fixtures.ts';
import { findBrowser } from './scripts/browser.ts';

/** Where a backend's liberties could cost an order, money or data, the tests run with the one that takes them all. */
const inStrictManner = [
  'active-orders',
  'addresses',
  'booking',
  'brand-card',
  'brand-profiles',
  'cart',
  'checkout',
  'combo',
  'friends',
  'login',
  'messages',
  'order-params',
  'order-placing',
  'order-time',
  'outside-sign-in',
  'payment',
  'presents',
  'profile',
  'purchases',
  'registration',
  'tables',
  'till-code',
].map((name) => `${name}.spec.ts`);
const { MANNER } = process.env;

export default defineConfig<Options>({
  testDir: 'e2e',
  fullyParallel: true,
  // Each waits for its page now and then: half of the processors, as usual, would leave some idle.
  workers: '75%',
  forbidOnly: !!process.env.CI,
  // What passes only the second time is listed as flaky, to be mended. The second try is recorded, as that costs twice
  // the processor time.
  retries: 1,
  // No measure of the app: they only end what will never come, on a machine with much else to do, too.
  timeout: 180_000,
  expect: { timeout: 20_000, toPass: { timeout: 60_000 } },
  projects: MANNER
    ? [{ name: MANNER, use: { manner: MANNER === 'strict' ? MANNER : 'kind' } }]
    : [
        { name: 'kind', testIgnore: inStrictManner },
        { name: 'strict', testMatch: inStrictManner, use: { manner: 'strict' } },
      ],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'ru-RU',
    timezoneId: 'Europe/Moscow',
    actionTimeout: 20_000,
    trace: 'on-first-retry',
    launchOptions: { executablePath: findBrowser() },
  },
});
