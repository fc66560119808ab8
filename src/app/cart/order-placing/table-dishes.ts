import { roundToHundredths } from '../../state/library/round';

/** How many of each dish, by the name that the bill calls it. */
export type DishCounts = Readonly<Record<string, number>>;

export function countDishes(dishes: readonly { name: string; quantity: number }[]): DishCounts {
  const counts: Record<string, number> = {};
  for (const { name, quantity } of dishes) counts[name] = roundToHundredths((counts[name] ?? 0) + quantity);
  return counts;
}

/** What has come onto a bill between two looks at it, if anything. */
export function findAdded(before: DishCounts, now: DishCounts): DishCounts | undefined {
  const added = Object.entries(now)
    .map(([name, count]): [string, number] => [name, roundToHundredths(count - (before[name] ?? 0))])
    .filter(([, count]) => count > 0);
  return added.length ? Object.fromEntries(added) : undefined;
}

/** Whether so many of these may be among them. */
export function holds(dishes: DishCounts, wanted: DishCounts): boolean {
  return Object.entries(wanted).every(([name, count]) => (dishes[name] ?? 0) >= count);
}
