import { roundToHundredths } from '../../state/library/round';

/** How many of each dish, by the name that the bill calls it. */
export type DishCounts = Readonly<Record<string, number>>;

export function countDishes(dishes: readonly { name?: string; count: number }[]): DishCounts {
  const counts: Record<string, number> = {};
  for (const { name = '', count } of dishes) counts[name] = roundToHundredths((counts[name] ?? 0) + count);
  return counts;
}

/** What has become of dishes that were sent to a table between two looks at its bill. */
export function findOnBill(
  sent: DishCounts,
  before: DishCounts,
  now: DishCounts,
): 'accepted' | 'missing' | 'untraceable' {
  const added = (name: string) => roundToHundredths((now[name] ?? 0) - (before[name] ?? 0));
  if (Object.entries(sent).every(([name, count]) => added(name) >= count)) return 'accepted';
  // The till may have taken only some of them, or call them by other names.
  return Object.keys(now).some((name) => added(name) > 0) ? 'untraceable' : 'missing';
}
