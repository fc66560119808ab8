import type { Browser, Page } from '@playwright/test';
import { newPhone, spread } from './phone.ts';

const cpuSlowdown = 4;

interface Times {
  legible: number;
  over: number;
}

/** Runs inside the page; resolves once the next page has entered and can be read. */
function watchTap(css: string): void {
  let lifted = 0;
  addEventListener('touchend', (event) => (lifted = event.timeStamp), { capture: true, once: true });
  const isLegible = (element: Element) => {
    let opacity = 1;
    for (let at: Element | null = element; at; at = at.parentElement)
      opacity *= Number(getComputedStyle(at).opacity);
    const { left, width, height } = element.getBoundingClientRect();
    return opacity >= 0.5 && height > 0 && Math.abs(left + width / 2 - innerWidth / 2) <= innerWidth / 2;
  };
  const legible = new Promise<number>((done) => {
    const look = () => {
      if ([...document.querySelectorAll(css)].some(isLegible)) done(performance.now() - lifted);
      else lookAfterFrame();
    };
    // Right behind what a frame has painted. Timers come later: a busy page does much else before them.
    const lookAfterFrame = () =>
      requestAnimationFrame(() => void scheduler.postTask(look, { priority: 'user-blocking' }));
    lookAfterFrame();
  });
  const over = new Promise<number>((done) => {
    // The event does not bubble, but it can be captured.
    const entered = () => setTimeout(() => done(performance.now() - lifted));
    document.addEventListener('ionViewDidEnter', entered, { capture: true, once: true });
  });
  const both = Promise.all([legible, over]).then(([legible, over]): Times => ({ legible, over }));
  Object.assign(window, { tapSeenByBench: both });
}

/**
 * Times a tap until the next page can be read (half opaque and half on the screen) and until its animation is
 * over, counted from the finger's lifting. Each page is opened twice: the second time its code has run before.
 */
export async function benchTap(
  browser: Browser,
  name: string,
  { open, tap, content }: { open: (page: Page) => Promise<unknown>; tap: string; content: string },
  count: number,
): Promise<void> {
  const times = { 'first legible': [], 'first over': [], 'again legible': [], 'again over': [] } as Record<
    string,
    number[]
  >;
  for (let i = 0; i <= count; i++) {
    const context = await newPhone(browser);
    const page = await context.newPage();
    await open(page);
    const target = page.locator(tap).first();
    await target.waitFor();
    await page.waitForTimeout(2500);
    const cdp = await context.newCDPSession(page);
    await cdp.send('Emulation.setCPUThrottlingRate', { rate: cpuSlowdown });
    for (const which of ['first', 'again']) {
      const { x, y, width, height } = (await target.boundingBox())!;
      await page.evaluate(watchTap, content);
      // Not `target.tap()`, which checks the element by scripts of its own while the time runs.
      await page.touchscreen.tap(x + width / 2, y + height / 2);
      const seen = await page.evaluate(
        () => (window as unknown as { tapSeenByBench: Promise<Times> }).tapSeenByBench,
      );
      // The first phone warms up the machine.
      if (i > 0) {
        times[`${which} legible`].push(seen.legible);
        times[`${which} over`].push(seen.over);
      }
      await page.waitForTimeout(500);
      await page.goBack();
      await page.waitForTimeout(2000);
    }
    await context.close();
  }
  console.log(`\n${name}, ${count} times, ms`);
  for (const [name, list] of Object.entries(times)) console.log(name.padEnd(36) + spread(list).padStart(24));
}
