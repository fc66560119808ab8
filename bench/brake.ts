import type { CDPSession } from '@playwright/test';
import { Worker, isMainThread, workerData } from 'node:worker_threads';

/** How many times slower than this machine the phone is. */
const slowdown = 4;
/** Long enough for signals to arrive in time, far too short to be seen. */
const runMs = 2;

/**
 * Makes the browser's pages as slow as they are on a cheap phone until the returned function is called. The DevTools
 * can slow down only the main thread of a page, and what others do for it, like compiling, would cost nothing.
 */
export async function brakePages(browser: CDPSession): Promise<() => Promise<void>> {
  const { processInfo } = await browser.send('SystemInfo.getProcessInfo');
  const pages = processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => id);
  const brake = new Worker(new URL(import.meta.url), { workerData: pages });
  return async () => {
    await brake.terminate();
    signal(pages, 'SIGCONT');
  };
}

function signal(processes: readonly number[], name: 'SIGCONT' | 'SIGSTOP'): void {
  for (const id of processes) {
    try {
      process.kill(id, name);
    } catch {
      // It has ended meanwhile.
    }
  }
}

if (!isMainThread) {
  const wait = (ms: number) => Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, ms);
  for (;;) {
    const start = performance.now();
    signal(workerData as number[], 'SIGCONT');
    wait(runMs);
    signal(workerData as number[], 'SIGSTOP');
    // A busy machine lets it run for longer than asked.
    wait((performance.now() - start) * (slowdown - 1));
  }
}
