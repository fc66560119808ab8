import type { Locator } from '@playwright/test';

/** A finger goes over the element by so many pixels and lets go. */
export async function swipe(element: Locator, way: { x?: number; y?: number }): Promise<void> {
  const { x = 0, y = 0 } = way;
  const box = (await element.boundingBox())!;
  const start = { x: box.x + (box.width - x) / 2, y: box.y + (box.height - y) / 2 };
  const finger = await element.page().context().newCDPSession(element.page());
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints });

  const steps = 8;
  await touch('touchStart', start);
  for (let step = 1; step <= steps; step++) {
    await touch('touchMove', { x: start.x + (x * step) / steps, y: start.y + (y * step) / steps });
  }
  await touch('touchEnd');
  await finger.detach();
}
