/**
 * What an answer from the device costs the main thread when the store is full:
 *
 *     node bench/post-cached.ts
 */
import { chromium } from '@playwright/test';
import { build } from 'esbuild';
import { join } from 'node:path';
import { provideBrowser } from '../scripts/browser.ts';

const amount = { answers: 500, size: 50_000, hits: 200 };
const limitMs = 5;

const { outputFiles } = await build({
  entryPoints: [join(import.meta.dirname, 'post-cached.page.js')],
  bundle: true,
  format: 'esm',
  minify: true,
  write: false,
});
const browser = await chromium.launch({ executablePath: provideBrowser() });
try {
  const page = await browser.newPage();
  page.on('console', (message) => console.log(`  browser: ${message.text()}`));
  // Any address will do, as long as the browser lets its page store something.
  await page.route('http://localhost/**', (route) => route.fulfill({ contentType: 'text/html', body: '' }));
  const devTools = await page.context().newCDPSession(page);
  let isSlow = false;
  for (const slowdown of [1, 4]) {
    await page.goto('http://localhost/');
    await page.addScriptTag({ content: outputFiles[0].text, type: 'module' });
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    const times = await page.evaluate<number[], typeof amount>(
      // The page's script has put it there.
      (options) =>
        (window as unknown as { measure: (o: typeof options) => Promise<number[]> }).measure(options),
      amount,
    );
    times.sort((one, other) => one - other);
    const [median, slowest] = [times[times.length >> 1], times[times.length - 1]];
    isSlow ||= median >= limitMs;
    console.log(
      `processor ${slowdown}x slower: median ${median.toFixed(2)} ms, slowest ${slowest.toFixed(2)} ms`,
    );
  }
  console.log(`${amount.answers} answers of ${amount.size / 1000} KB; the limit is ${limitMs} ms per hit.`);
  if (isSlow) process.exitCode = 1;
} finally {
  await browser.close();
}
