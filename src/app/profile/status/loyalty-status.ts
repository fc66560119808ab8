/*
 * Turns the backend's record of status transitions into what the profile shows: the ladder of
 * groups, the amounts left for going up, down or staying, and the date of a way down. `initGroups`
 * is the way in and falls back to the bare name of the status when reading fails.
 * `readTransitions` picks one transition for each purpose, and the amounts of each pass through
 * the common shape `Amounts` into `readLeftovers`. The ladder comes separately from `readChain`.
 * The current time is passed in, and nothing is kept between calls.
 */
import { formatDate } from '@angular/common';
import type {
  GroupTransition,
  GroupTransitionStep,
  StatusTransitionData,
} from '../../state/main-page/main-page.records';

/** One amount of what is still to be done: "3 000" and "₽", or "2" and "заказ(ов)". */
export interface Leftover {
  readonly value: string;
  readonly word: string;
}

export interface LoyaltyStatusGroup {
  /** The first word of the name, which most organisations make a percentage. */
  readonly discount: string;
  readonly shortGroupName: string;
  readonly name: string;
  readonly isCurrent: boolean;
  /**
   * True for every group when the current one is not in the list.
   */
  readonly beforeCurrent: boolean;
  readonly minConditionToGetGroup: readonly string[];
}

/** The customer's loyalty status, and his way up and down. */
export interface LoyaltyStatus {
  readonly currentGroup: string;
  readonly groupsList: readonly LoyaltyStatusGroup[];
  /** What is left to do. */
  readonly nextGroupLeftovers: readonly Leftover[];
  /**
   * Taken from the way down with the largest total, which need not be the one that gives
   * `daysTillTransitionDown`.
   */
  readonly prevGroupLeftovers: readonly Leftover[];
  readonly keepGroupLeftovers: readonly Leftover[];
  /**
   * True when there is no way down and `transition_keep` is absent or has no keys.
   */
  readonly isCurrentStatusSaved: boolean;
  readonly isKeepGroupInvalid: boolean;
  /** dd.MM.yyyy */
  readonly daysTillTransitionDown?: string;
}

/** Whether there is something to say about keeping the status. */
export function isKeepShown(status: LoyaltyStatus): boolean {
  const { groupsList, isCurrentStatusSaved, isKeepGroupInvalid, keepGroupLeftovers } = status;
  // A saved status is enough by itself. Otherwise the backend must have reported no error for
  // keeping it, the ladder must have groups, and at least one amount must be left.
  return (
    isCurrentStatusSaved || (!isKeepGroupInvalid && groupsList.length > 0 && keepGroupLeftovers.length > 0)
  );
}

export interface StatusWording {
  getVariable(key: string): string;
}

/**
 * Keyed by the number that completes `statusGroupWord.`; `amount` is undefined where a transition
 * lists no leftovers.
 */
type Amounts = Record<string, { condition: string; amount?: number }>;

/**
 * The position is the rank in `sortByKeyword`, so the order matters. Matching is case-sensitive.
 */
const KEYWORDS = ['сумма', 'руб', 'чеков', 'покупок', 'заказ'];

export function initGroups(
  record: StatusTransitionData | null | undefined,
  currentGroup: string,
  texts: StatusWording,
  now: number,
): LoyaltyStatus {
  const unknown: LoyaltyStatus = {
    currentGroup,
    groupsList: [],
    nextGroupLeftovers: [],
    prevGroupLeftovers: [],
    keepGroupLeftovers: [],
    isCurrentStatusSaved: false,
    isKeepGroupInvalid: false,
  };
  try {
    // A missing record gives the defaults without a warning. `readTransitions` either returns
    // whole or throws, so a failure never leaves a half-filled status.
    return record ? { ...unknown, ...readTransitions(record, currentGroup, texts, now) } : unknown;
  } catch (error) {
    // The status still shows by its name.
    console.warn('[LoyaltyStatus]', error);
    return unknown;
  }
}

function readTransitions(
  { transition_up, transition_down, transition_keep, client_group_transitions_list }: StatusTransitionData,
  currentGroup: string,
  texts: StatusWording,
  now: number,
): Partial<LoyaltyStatus> {
  const isKept = !Object.keys(transition_keep ?? {}).length;
  const easiestWayUp = pickByTotal(transition_up, (total, least) => total < least);
  // Both ways down are chosen by their total amount; the days they allow play no part in the
  // choice.
  const nearestWayDown = pickByTotal(transition_down, (total, least) => total < least);
  const hardestWayDown = pickByTotal(transition_down, (total, most) => total > most);
  // Renames `leftover` to `amount`, so that `readLeftovers` can serve keeping the status as well
  // as the ways up and down.
  const keepAmounts = Object.entries(transition_keep?.conditions ?? {}).map(
    ([word, { condition, leftover }]) => [word, { condition, amount: leftover }] as const,
  );
  return {
    groupsList: readChain(client_group_transitions_list, currentGroup, texts),
    nextGroupLeftovers: readLeftovers(amountsOf(easiestWayUp), texts),
    prevGroupLeftovers: readLeftovers(amountsOf(hardestWayDown), texts),
    keepGroupLeftovers: readLeftovers(Object.fromEntries(keepAmounts), texts),
    isCurrentStatusSaved: !transition_down.length && isKept,
    isKeepGroupInvalid: !!transition_keep?.error,
    daysTillTransitionDown:
      nearestWayDown && readLastDay(nearestWayDown.leftover_data.leftover.days_till_transition_ability, now),
  };
}

/**
 * Takes the first entry of each `leftovers` list. Without a transition the result is empty, and so
 * are the leftovers read from it.
 */
function amountsOf(transition: GroupTransition | undefined): Amounts {
  const entries = Object.entries(transition?.leftover_data.leftover.data ?? {});
  return Object.fromEntries(
    entries.map(([word, { condition, leftovers }]) => [
      word,
      { condition, amount: leftovers.at(0)?.leftover },
    ]),
  );
}

/** Of several with the same total the first one counts. */
function pickByTotal(
  transitions: readonly GroupTransition[],
  isBetter: (total: number, best: number) => boolean,
): GroupTransition | undefined {
  // Adds up unlike units, roubles and orders alike: 3000.9 and 2 make 3002.9. Missing or
  // unreadable amounts count as 0, as NaN would make every comparison false.
  const total = (transition: GroupTransition) =>
    Object.values(amountsOf(transition)).reduce((sum, { amount }) => sum + (Number(amount) || 0), 0);
  return transitions.reduce<GroupTransition | undefined>(
    (best, transition) => (best && !isBetter(total(transition), total(best)) ? best : transition),
    undefined,
  );
}

function readLastDay(days: number | undefined, now: number): string | undefined {
  // The last day of the present status is one day before the transition: 30 days from 10 January
  // give 29, hence 8 February.
  const left = Number(days) - 1;
  // Written as a negation so that NaN, from undefined days, ends here too. With 0 or 1 days there
  // is no date.
  if (!(left > 0)) return undefined;
  const lastDay = new Date(now);
  // `setDate` carries days beyond the end of the month over into the next one.
  lastDay.setDate(lastDay.getDate() + left);
  return formatDate(lastDay, 'dd.MM.yyyy', 'en');
}

function readLeftovers(amounts: Amounts, texts: StatusWording): Leftover[] {
  // One amount for each condition: a later entry with the same condition replaces the value but
  // keeps the place of the first.
  const byCondition = new Map<string, Leftover>();
  for (const [word, { condition, amount }] of Object.entries(amounts)) {
    // Skips what is already done (0) along with missing and unreadable amounts.
    if (!Number(amount)) continue;
    byCondition.set(condition, {
      value: moneyText(amount),
      word: texts.getVariable(`statusGroupWord.${word}`),
    });
  }
  return sortByKeyword([...byCondition.keys()]).map((condition) => byCondition.get(condition)!);
}

/** Each step has to follow the one before it in the list, too: what stands between are ways back. */
function readChain(
  transitions: readonly GroupTransitionStep[] = [],
  currentGroup: string,
  texts: StatusWording,
): LoyaltyStatusGroup[] {
  const steps: { name: string; conditions: string[] }[] = [];
  for (const transition of transitions) {
    // The first step accepted must lead from 1 to 2 and adds two groups; with two in the list the
    // next must lead from 2 to 3. A step from 2 to 1, or a second one from 1 to 2, is passed over.
    const from = Math.max(steps.length, 1);
    if (transition.order_from !== from || transition.order_to !== from + 1) continue;
    // The lowest group is named only as the start of the first step, and no step has conditions
    // for it, so it gets the text for zero.
    if (!steps.length) {
      const conditions = [texts.getVariable('global.zeroCurrency')];
      steps.push({ name: transition.buyer_group_from_name, conditions });
    }
    steps.push({
      name: transition.buyer_group_to_name,
      conditions: readConditions(transition.transition_condition_list, texts),
    });
  }
  const place = steps.findIndex(({ name }) => name === currentGroup);
  return steps.map(({ name, conditions }, index) => {
    // "5% Серебро" gives "5%" and "Серебро"; the single word "Золото" becomes the discount and
    // leaves the short name empty.
    const [discount, ...rest] = name.split(' ');
    return {
      discount,
      shortGroupName: rest.join(' '),
      name,
      isCurrent: name === currentGroup,
      beforeCurrent: place < 0 || index < place,
      minConditionToGetGroup: conditions,
    };
  });
}

function readConditions(
  thresholds: GroupTransitionStep['transition_condition_list'],
  texts: StatusWording,
): string[] {
  // A condition of another kind, or one without a value, still yields an entry, the lower-cased
  // `global.noLabel`: "Друзья" with 3 reads "нет".
  return sortByKeyword(Object.keys(thresholds)).map((condition) => {
    const value = thresholds[condition].at(0)?.value_from;
    if (value && condition.includes('оплат')) {
      return `${moneyText(value)}\u00a0${texts.getVariable('global.currencySign')}`;
    }
    if (value && (condition.includes('покупок') || condition.includes('чеков'))) {
      return `${value} ${texts.getVariable('statusGroupWord.2')}`;
    }
    return texts.getVariable('global.noLabel').toLowerCase();
  });
}

/** "3000", but "10 000": without kopecks, and in groups only where it is hard to read without. */
function moneyText(sum: number | string | undefined): string {
  const [whole] = String(sum).split('.');
  // Puts a no-break space wherever the digits that follow make up full groups of three: "1234567"
  // becomes "1 234 567". Fractions are cut off, not rounded, so 3000.9 gives "3000".
  return whole.length < 5 ? whole : whole.replace(/\B(?=(?:\d{3})+$)/g, '\u00a0');
}

/** Sums before numbers of orders, whatever order the backend has them in. */
function sortByKeyword(conditions: readonly string[]): string[] {
  // A condition without any keyword ranks -1 and comes first. Equal ranks keep their order, as the
  // sort is stable.
  const rank = (condition: string) => KEYWORDS.findIndex((keyword) => condition.includes(keyword));
  return conditions.toSorted((first, second) => rank(first) - rank(second));
}
