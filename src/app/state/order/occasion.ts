import type { CacheKey } from '../../core/codes/cache-key';

/** All that a menu depends on: another café cooks other dishes, another hour too, and each brand has its own. */
export interface Occasion {
  showCaseId: string | null;
  /** The café or the address that the order goes to, for one order type; null until the customer has said. */
  place: string | null;
  /** Null without a place. */
  time: string | null;
  /** Grows with each price that finds the menu out of date. */
  edition: number;
}

export function isSamePlace(one: Occasion, other: Occasion): boolean {
  return one.showCaseId === other.showCaseId && one.place === other.place;
}

export function isSameOccasion(one: Occasion, other: Occasion): boolean {
  return isSamePlace(one, other) && one.time === other.time && one.edition === other.edition;
}

/** Whether the menu of `there` is wrong for `here`. One from before a place was chosen fits any. */
export function isElsewhere(here: Occasion, there: Occasion | undefined): boolean {
  if (!there || isSamePlace(here, there)) return false;
  return there.place !== null || there.showCaseId !== here.showCaseId;
}

/** The name under which an answer is kept: those of another café or hour have other names. */
export function menuCacheId(occasion: Occasion, key: CacheKey, question: string): string {
  return [key, question, JSON.stringify(occasion)].join('-');
}
