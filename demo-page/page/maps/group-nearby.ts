import { type WorldPoint, worldSize } from '../../../demo-backend/town/projection.ts';

/** Marks closer than this could not be told apart, or tapped. */
const REACH = 48;

/** Gathers what would overlap at this zoom. Where the map is moved to makes no difference. */
export function groupNearby<Item extends { place: WorldPoint }>(
  items: readonly Item[],
  zoom: number,
): Item[][] {
  const reach = REACH / worldSize(zoom);
  const groups: Item[][] = [];
  for (const item of items) {
    const near = groups.find(
      ([{ place }]) => Math.hypot(place.x - item.place.x, place.y - item.place.y) < reach,
    );
    if (near) near.push(item);
    else groups.push([item]);
  }
  return groups;
}
