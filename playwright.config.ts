import { defineConfig } from '@playwright/test';
import { findBrowser } from './scripts/browser.ts';

export default defineConfig({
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
