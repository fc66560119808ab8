import type { CacheKey } from '../../core/codes/cache-key';

/** All that a menu depends on: another café cooks other dishes, another hour too, and each brand has its own. */
export interface Occasion {
  showCaseId: string | null;
  /** The café or the address that the order goes to, for one order type; null until the customer has said. */
  place: string | null;
  /** Null for as soon as possible, and without a place. */
  time: string | null;
}

export function isSameOccasion(one: Occasion, other: Occasion): boolean {
  return one.showCaseId === other.showCaseId && one.place === other.place && one.time === other.time;
}

/** Whether dishes that were on offer there would mislead here. What is shown to whoever is nowhere yet does not. */
export function isElsewhere(here: Occasion, there: Occasion | undefined): boolean {
  if (!there) return false;
  return there.showCaseId !== here.showCaseId || (there.place !== null && there.place !== here.place);
}

/** Under this name an answer is kept, and none of another café or hour is taken for it. */
export function menuCacheId(occasion: Occasion, key: CacheKey, question: string): string {
  return [key, question, JSON.stringify(occasion)].join('-');
}
