const DAY = 24 * 60;

/** In minutes of the day. A period that ends past midnight ends after minute 1440. */
export interface PlainPeriod {
  from: number;
  till: number;
}

/** A café as a sign on its door would tell of it. All minutes are those of the clock on its wall. */
export interface PlainCafe {
  /** Monday first; nothing on a day off. */
  week: PlainPeriod[][];
  /** The first order of a day comes so much later than the opening. */
  firstOrderAfter: number;
  /** The last order of a day comes so much earlier than the closing. */
  lastOrderBefore: number;
  /** Orders are for minutes of the hour that this divides. */
  step: number;
  /** How many days after the earliest order the last one may be. */
  daysAhead: number;
}

/**
 * Finds out whether an order can be had at a minute by looking at that minute alone: slow, and so plain that reading
 * it is enough to trust it. Minutes count from the beginning of a Monday.
 */
export function canHaveOrderAt(cafe: PlainCafe, minute: number, earliest: number): boolean {
  return minute >= earliest && isServed(cafe, minute, dayOf(earliest) + cafe.daysAhead);
}

/** The first minute after the kitchen is `ready`; nothing where the café doesn't open within a week. */
export function earliestOrder(cafe: PlainCafe, ready: number): number | null {
  for (let minute = ready; minute <= ready + 8 * DAY; minute++) {
    if (isServed(cafe, minute)) return minute;
  }
  return null;
}

/** What stands on the door for somebody who comes at a minute: a night still counts as the evening before. */
export function hoursInForce(cafe: PlainCafe, minute: number): { isOpen: boolean; periods: PlainPeriod[] } {
  const [today, yesterday] = [dayOf(minute), dayOf(minute) - 1].map((day) => periodsOf(cafe, day));
  const contains = ({ from, till }: PlainPeriod) => from <= minute && minute <= till;
  const isNight = !today.some(contains) && yesterday.some(contains);
  return { isOpen: isOpen(cafe, minute), periods: isNight ? yesterday : today };
}

function isServed(cafe: PlainCafe, minute: number, lastDay = Infinity): boolean {
  if ((minute % 60) % cafe.step !== 0) return false;
  // A night belongs to the day on whose evening it began.
  return [dayOf(minute) - 1, dayOf(minute)].some((day) => {
    const periods = periodsOf(cafe, day);
    return (
      day <= lastDay &&
      periods.some(({ from, till }, place) => {
        const isOpening = place === 0 && !isOpen(cafe, from - 1);
        const isClosing = place === periods.length - 1 && !isOpen(cafe, till + 1);
        const first = isOpening ? Math.max(from + cafe.firstOrderAfter, day * DAY) : from;
        const last = isClosing ? till - cafe.lastOrderBefore : till;
        return first <= minute && minute <= last;
      })
    );
  });
}

function isOpen(cafe: PlainCafe, minute: number): boolean {
  return [dayOf(minute) - 1, dayOf(minute)].some((day) =>
    periodsOf(cafe, day).some(({ from, till }) => from <= minute && minute <= till),
  );
}

function periodsOf({ week }: PlainCafe, day: number): PlainPeriod[] {
  return week[((day % 7) + 7) % 7].map(({ from, till }) => ({
    from: day * DAY + from,
    till: day * DAY + till,
  }));
}

function dayOf(minute: number): number {
  return Math.floor(minute / DAY);
}
