import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, type BrowserContext, chromium } from '@playwright/test';
import { provideBrowser } from '../scripts/browser.ts';
import { certificateHash } from './secure-front.ts';

const launchOptions = () => ({
  executablePath: provideBrowser(),
  args: [
    // Requests to any other host fail at once: they would measure somebody else's server.
    '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE localhost',
    // Told only to overlook what is wrong with it, the browser would cache nothing.
    `--ignore-certificate-errors-spki-list=${certificateHash}`,
  ],
});

const phoneOptions = (browser: Browser) => ({
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 3,
  isMobile: true,
  hasTouch: true,
  userAgent: `Mozilla/5.0 (Linux; Android 15; Pixel 9) Chrome/${browser.version()} Mobile Safari/537.36`,
  serviceWorkers: 'block' as const, // their downloads escape both the throttling and the counting
});

export const launchBrowser = (): Promise<Browser> => chromium.launch(launchOptions());

/** A phone that has never seen the app. */
export const newPhone = (browser: Browser): Promise<BrowserContext> =>
  browser.newContext(phoneOptions(browser));

/** Lends a new phone whose browser keeps all that it would from day to day, its compiled scripts included. */
export async function withOwnPhone<Result>(
  browser: Browser,
  use: (phone: BrowserContext) => Promise<Result>,
): Promise<Result> {
  const folder = mkdtempSync(join(tmpdir(), 'phone-'));
  const phone = await chromium.launchPersistentContext(folder, {
    ...launchOptions(),
    ...phoneOptions(browser),
  });
  try {
    return await use(phone);
  } finally {
    await phone.close();
    rmSync(folder, { recursive: true, force: true });
  }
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
