import type { Locator, Page } from '@playwright/test';

interface Point {
  x: number;
  y: number;
}

/** A finger goes over the element by so many pixels and lets go. */
export async function swipe(element: Locator, way: Partial<Point>): Promise<void> {
  const { x = 0, y = 0 } = way;
  await element.waitFor();
  const box = (await element.boundingBox())!;
  const start = { x: box.x + (box.width - x) / 2, y: box.y + (box.height - y) / 2 };
  await drag(element.page(), start, { x: start.x + x, y: start.y + y });
}

/** A finger goes from place to place and lets go at the last one. */
export async function drag(page: Page, start: Point, ...places: Point[]): Promise<void> {
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints });

  const steps = 8;
  await touch('touchStart', start);
  let from = start;
  for (const to of places) {
    for (let step = 1; step <= steps; step++) {
      const part = step / steps;
      await touch('touchMove', { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part });
    }
    from = to;
  }
  await touch('touchEnd');
  await finger.detach();
}
