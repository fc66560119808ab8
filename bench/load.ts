import type { Browser, BrowserContext, CDPSession } from '@playwright/test';
import { brakePages } from './brake.ts';
import { median, spread, withOwnPhone } from './phone.ts';

/** Lighthouse's "slow 4G": bytes per second down and up, and milliseconds that each request waits. */
const slow4g = { downloadThroughput: 204800, uploadThroughput: 96000, latency: 150 };

interface Seen {
  fcp: number;
  lcp: number;
  blocking: number;
  ready: number;
}

type Figures = Record<string, number>;

interface Request {
  url: string;
  type: string;
  started: number;
  finished: number;
  bytes: number;
  isFailed: boolean;
}

/** Runs inside the page, before any of its own scripts. */
function observe(readySelector: string): void {
  const seen: Seen = { fcp: 0, lcp: 0, blocking: 0, ready: 0 };
  Object.assign(window, { seenByBench: seen });
  const watch = (type: string, see: (entry: PerformanceEntry) => void) =>
    new PerformanceObserver((list) => list.getEntries().forEach(see)).observe({ type, buffered: true });
  watch('paint', (entry) => {
    if (entry.name === 'first-contentful-paint') seen.fcp = entry.startTime;
  });
  watch('largest-contentful-paint', (entry) => (seen.lcp = entry.startTime));
  // Counted from the start of navigation: counted from the first paint, most of the blocking would be left out.
  watch('longtask', (entry) => (seen.blocking += entry.duration - 50));

  const isVisible = (element: Element) => {
    // The toolkit keeps a page in place with zero opacity until it is ready, so opacity counts too.
    if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) return false;
    const { width, height, top, right, bottom, left } = element.getBoundingClientRect();
    if (!width || !height || top >= innerHeight || bottom <= 0 || left >= innerWidth || right <= 0)
      return false;
    // Behind the splash it is drawn, but nobody sees it.
    const splash = document.getElementById('splash');
    return !splash?.checkVisibility({ visibilityProperty: true }) || +getComputedStyle(splash).opacity <= 0.5;
  };
  const look = () => {
    if ([...document.querySelectorAll(readySelector)].some(isVisible)) seen.ready = performance.now();
    else lookAfterFrame();
  };
  // Right behind what a frame has painted. Timers come later: a busy page does much else before them.
  const lookAfterFrame = () =>
    requestAnimationFrame(() => void scheduler.postTask(look, { priority: 'user-blocking' }));
  lookAfterFrame();
}

/** Follows the page's requests through the DevTools protocol. */
function followRequests(cdp: CDPSession): Map<string, Request> {
  const requests = new Map<string, Request>();
  const finish = (id: string, timestamp: number, bytes: number) => {
    const request = requests.get(id);
    if (request) Object.assign(request, { finished: timestamp, bytes: request.bytes + bytes });
  };
  cdp.on('Network.requestWillBeSent', ({ requestId, request: { url }, timestamp, redirectResponse }) => {
    if (!/^https?:/.test(url)) return; // data: and blob: addresses cost no traffic
    const bytes = redirectResponse?.encodedDataLength ?? 0;
    requests.set(requestId, { url, type: '', started: timestamp, finished: 0, bytes, isFailed: true });
  });
  cdp.on('Network.responseReceived', ({ requestId, response }) => {
    const request = requests.get(requestId);
    if (request) Object.assign(request, { type: response.mimeType, isFailed: response.status >= 400 });
  });
  cdp.on('Network.loadingFinished', (event) =>
    finish(event.requestId, event.timestamp, event.encodedDataLength),
  );
  cdp.on('Network.loadingFailed', (event) => finish(event.requestId, event.timestamp, 0));
  return requests;
}

/** Resolves once the page is ready and no request has been under way for 1.5 s, or after a minute. */
async function settle(requests: Map<string, Request>, isReady: () => Promise<boolean>): Promise<void> {
  for (let idle = 0, count = 0, end = Date.now() + 60_000; idle < 1500 && Date.now() < end; idle += 100) {
    await new Promise((later) => setTimeout(later, 100));
    const isBusy = requests.size > count || [...requests.values()].some((request) => !request.finished);
    if (isBusy || !(await isReady())) idle = 0;
    count = requests.size;
  }
}

/** What the first start on a new phone costs, and what each later one does. */
export async function measureStarts(
  browser: Browser,
  url: string,
  ready: string,
): Promise<Record<Start, Figures>> {
  return withOwnPhone(browser, async (phone) => {
    const first = await measure(phone, url, ready);
    // Browsers keep the compiled scripts only from the second start on.
    await measure(phone, url, ready);
    return { 'First start': first, 'Every day after': await measure(phone, url, ready) };
  });
}

async function measure(phone: BrowserContext, url: string, ready: string): Promise<Figures> {
  const page = await phone.newPage();
  const release = await brakePages(await phone.browser()!.newBrowserCDPSession());
  try {
    await page.addInitScript(observe, ready);
    const cdp = await phone.newCDPSession(page);
    const requests = followRequests(cdp);
    await cdp.send('Network.enable');
    await cdp.send('Network.emulateNetworkConditions', { offline: false, ...slow4g });
    await page.goto(url, { timeout: 120_000 });
    // Not page.evaluate(): it would put half a megabyte of Playwright's own into the page's heap.
    const look = async () => {
      const { result } = await cdp.send('Runtime.evaluate', {
        expression: 'seenByBench',
        returnByValue: true,
      });
      return result.value as Seen;
    };
    await settle(requests, async () => (await look()).ready > 0);
    const seen = await look();
    if (!seen.ready) throw new Error(`Nothing that matches "${ready}" became visible at ${url}`);
    await cdp.send('HeapProfiler.collectGarbage'); // or the figure is mostly garbage
    const { usedSize } = await cdp.send('Runtime.getHeapUsage');

    const all = [...requests.values()];
    for (const { url } of all.filter(({ isFailed }) => isFailed)) console.log(`failed: ${url.split('?')[0]}`);
    const kB = (test: (request: Request) => boolean) =>
      all.filter(test).reduce((total, { bytes }) => total + bytes, 0) / 1000;
    const isUntilReady = ({ finished }: Request) => (finished - all[0].started) * 1000 <= seen.ready;
    return {
      'scripts and styles until ready, kB': kB((one) => /javascript|css/.test(one.type) && isUntilReady(one)),
      'everything until ready, kB': kB(isUntilReady),
      'everything, kB': kB(() => true),
      requests: all.length,
      'first contentful paint, ms': seen.fcp,
      'largest contentful paint, ms': seen.lcp,
      'ready, ms': seen.ready,
      'main thread blocked, ms': seen.blocking,
      'script memory, MB': usedSize / 1e6,
    };
  } finally {
    await release();
    await page.close();
  }
}

type Start = 'First start' | 'Every day after';

/** Starts both in turn, so that whatever else the machine does hits them alike, and prints one against the other. */
export async function benchStarts(
  browser: Browser,
  app: { url: string; ready: string },
  floor: { url: string; ready: string },
  count: number,
): Promise<void> {
  const runs: Record<Start, Figures>[][] = [];
  for (let i = 0; i <= count; i++) {
    const run = [
      await measureStarts(browser, app.url, app.ready),
      await measureStarts(browser, floor.url, floor.ready),
    ];
    if (i > 0) runs.push(run); // the first one warms up
  }
  for (const start of Object.keys(runs[0][0]) as Start[]) {
    printRow(`${start}, ${count} times`, 'app', 'empty page', 'ratio of the medians');
    for (const name of Object.keys(runs[0][0][start])) {
      const [ofApp, ofFloor] = [0, 1].map((which) => runs.map((run) => run[which][start][name]));
      const ratio = median(ofApp) / median(ofFloor);
      printRow(name, spread(ofApp), spread(ofFloor), Number.isFinite(ratio) ? ratio.toFixed(2) : '-');
    }
    console.log();
  }
}

function printRow(...cells: string[]): void {
  console.log(cells.map((cell, i) => (i ? cell.padStart(24) : cell.padEnd(36))).join(''));
}
