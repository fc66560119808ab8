import { type Browser, type BrowserContext, chromium } from '@playwright/test';
import { provideBrowser } from '../scripts/browser.ts';
import { certificateHash } from './secure-front.ts';

export function launchBrowser(): Promise<Browser> {
  return chromium.launch({
    executablePath: provideBrowser(),
    args: [
      // Requests to any other host fail at once: they would measure somebody else's server.
      '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE localhost',
      // Told only to overlook what is wrong with it, the browser would cache nothing.
      `--ignore-certificate-errors-spki-list=${certificateHash}`,
    ],
  });
}

/** A phone that has never seen the app. */
export function newPhone(browser: Browser): Promise<BrowserContext> {
  return browser.newContext({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 3,
    isMobile: true,
    hasTouch: true,
    userAgent: `Mozilla/5.0 (Linux; Android 15; Pixel 9) Chrome/${browser.version()} Mobile Safari/537.36`,
    serviceWorkers: 'block', // their downloads escape both the throttling and the counting
  });
}

export function median(values: readonly number[]): number {
  const sorted = values.toSorted((a, b) => a - b);
  return (sorted[(sorted.length - 1) >> 1] + sorted[sorted.length >> 1]) / 2;
}

/** Smallest, middle and greatest: the distance between them is the machine's noise. */
export function spread(values: readonly number[]): string {
  const format = (value: number) => value.toFixed(value < 100 && value % 1 ? 1 : 0);
  return [Math.min(...values), median(values), Math.max(...values)].map(format).join(' / ');
}
