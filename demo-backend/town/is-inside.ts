import type { WorldPoint } from './projection.ts';

/** Whoever leaves an area crosses its border an odd number of times. */
export function isInside({ x, y }: WorldPoint, corners: readonly WorldPoint[]): boolean {
  return corners.reduce((isIn, a, i) => {
    const b = corners.at(i - 1)!;
    const isLevel = a.y > y !== b.y > y;
    return isLevel && x < a.x + ((y - a.y) / (b.y - a.y)) * (b.x - a.x) ? !isIn : isIn;
  }, false);
}
