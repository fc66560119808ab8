import type { Browser, Page } from '@playwright/test';
import { warehouse } from '../demo-backend/organizations/warehouse.ts';
import type { World } from '../demo-backend/world.ts';
import { App } from '../e2e/fixtures.ts';
import { newPhone, spread } from './phone.ts';
import { photographer } from './photos.ts';
import { benchTap } from './tap.ts';

const cpuSlowdown = 4;
const cartLines = 100;
/** As fast as somebody flings a list in which he still looks for something: five screens a second, in pixels. */
const flingSpeed = 4000;

const [tiles, oneList] = warehouse;

/** How fast a menu of 3,000 dishes is, with a full cart. */
export async function benchMenu(browser: Browser, url: string, world: World, count: number): Promise<void> {
  const photo = await photographer(browser)(
    '<svg width="400" height="400" style="background: repeating-conic-gradient(peru, wheat, olive 9deg)">',
  );
  const open = async (page: Page, { id }: { id: string }) => {
    world.reset();
    // One for all: thousands would have to be taken while the list scrolls.
    await page.route(/400x400/, (route) => route.fulfill({ body: photo, contentType: 'image/jpeg' }));
    const app = new App(page, world, `${url}/app/${id}/`);
    await app.open();
    await app.writeStorage(`${id}_cart`, JSON.stringify(fullCart()));
    await app.openAs('79001112233', '/shop/category-list');
    await page.locator('app-shop-category, app-shop-product').first().waitFor();
  };
  await benchTap(
    browser,
    'From a tap on a category to its tiles',
    {
      open: (page) => open(page, tiles),
      tap: 'app-shop-category button',
      content: 'app-shop-product-list app-shop-product h3',
    },
    count,
  );

  const seen: Record<string, number[]> = {};
  const note = (name: string, value: number) => (seen[name] ??= []).push(value);
  try {
    for (let i = 0; i < count; i++) {
      await benchFullCart(tiles);
      // The long list takes a minute: once is enough.
      if (i === 0) await benchFullCart(oneList);
    }
  } finally {
    // Also when something goes wrong half way: what has been measured holds.
    console.log(`\nWith ${cartLines} lines in the cart`);
    for (const [name, list] of Object.entries(seen)) console.log(name.padEnd(40) + spread(list).padStart(20));
  }

  async function benchFullCart(organization: { id: string }): Promise<void> {
    const isCategory = organization === tiles;
    const context = await newPhone(browser);
    const page = await context.newPage();
    await open(page, organization);
    if (isCategory) await page.locator('app-shop-category button').first().tap();
    await page.locator('app-shop-product').first().waitFor();
    await page.waitForTimeout(2000);
    const cdp = await context.newCDPSession(page);
    await cdp.send('Emulation.setCPUThrottlingRate', { rate: cpuSlowdown });
    if (isCategory) note('from plus to the changed number, ms', await tapPlus(page));
    const frames = await scrollThrough(page);
    const name = isCategory ? 'category of 300' : 'list of 3,000';
    note(`slowest frame, ${name}, ms`, Math.max(...frames));
    const slow = frames.filter((time) => time > 51).length;
    note(`frames above 50 ms, ${name}, %`, (100 * slow) / frames.length);
    await context.close();
  }
}

/** As an earlier run of the app has left it, with the first dishes of the menu. */
function fullCart() {
  const lines = tiles.menu.flatMap(({ dishes }) => dishes).slice(0, cartLines);
  const feature = { feature_id: '', is_default: false, price_diff: 0 };
  return {
    count: cartLines,
    sum: lines.reduce((sum, { price }) => sum + price, 0),
    products: Object.fromEntries(
      lines.map(({ id, name, price }) => [
        id,
        {
          product: { id, name, price },
          features: { '': { feature, count: 1, sum: price } },
          count: 1,
          sum: price,
        },
      ]),
    ),
  };
}

/** From the finger's lifting until the new number has been painted. */
async function tapPlus(page: Page): Promise<number> {
  const plus = page.getByRole('button', { name: 'Больше' }).first();
  const { x, y, width, height } = (await plus.boundingBox())!;
  await plus.evaluate((button) => {
    const number = button.parentElement!.querySelector('output')!;
    const before = number.textContent;
    let lifted = 0;
    addEventListener('touchend', (event) => (lifted = event.timeStamp), { capture: true, once: true });
    const changed = new Promise<number>((done) => {
      const look = () => {
        if (number.textContent !== before) done(performance.now() - lifted);
        else lookAfterFrame();
      };
      // Right behind what a frame has painted. Timers come later: a busy page does much else before them.
      const lookAfterFrame = () =>
        requestAnimationFrame(() => void scheduler.postTask(look, { priority: 'user-blocking' }));
      lookAfterFrame();
    });
    Object.assign(window, { plusSeenByBench: changed });
  });
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  return page.evaluate(() => (window as unknown as { plusSeenByBench: Promise<number> }).plusSeenByBench);
}

/** Flings the list from its beginning to its end and gives the time of each frame. */
function scrollThrough(page: Page): Promise<number[]> {
  return page.evaluate(async (speed) => {
    const content = document.querySelector<HTMLElement & { getScrollElement(): Promise<HTMLElement> }>(
      'ion-router-outlet > :last-child ion-content',
    )!;
    const list = await content.getScrollElement();
    const frames: number[] = [];
    let last = await new Promise(requestAnimationFrame);
    while (list.scrollTop < list.scrollHeight - list.clientHeight - 1) {
      const now = await new Promise(requestAnimationFrame);
      frames.push(now - last);
      list.scrollTop += (speed * Math.min(now - last, 50)) / 1000;
      last = now;
    }
    return frames;
  }, flingSpeed);
}
