const HOUR = 3_600_000;
const MINUTE = 60_000;

/** Stands behind a time where the phone's clock shows another one. */
export const BY_CAFE_CLOCK = 'по часам кафе';

/** A moment as the clock on the café's wall shows it. Only its UTC fields tell: the phone's zone has no say in it. */
export type CafeTime = Date & { readonly isCafeTime: true };

/** Opening hours and the times of an order are those of this clock, wherever the phone is. */
export class CafeClock {
  private readonly now: number;
  private readonly zone: number | null;

  /** `zone` is in whole hours east of UTC. While nobody has told it, the café is taken to be where the phone is. */
  constructor(now: number, zone?: number | null) {
    this.now = now;
    this.zone = zone ?? null;
  }

  read(moment: Date | number = this.now): CafeTime {
    const time = Number(moment);
    return new Date(time + this.offsetAt(time)) as CafeTime;
  }

  toDate(time: CafeTime): Date {
    // What shows twice in the night when clocks are put back is still to come if it can be.
    const guess = time.getTime() - this.offsetAt(this.now);
    const moment = time.getTime() - this.offsetAt(guess);
    // In spring an hour is missing: its times are those of the hour after it.
    return new Date(this.offsetAt(moment) === this.offsetAt(guess) ? moment : Math.max(moment, guess));
  }

  /** YYYY-MM-DDTHH:MM. Wheels know no seconds: a bound with some would cut its own minute off. */
  write(moment: Date): string {
    return this.read(moment).toISOString().slice(0, 16);
  }

  parse(text: string): Date {
    return this.toDate(parseCafeTime(text));
  }

  /** Whether a customer who only looks at his phone would come at the wrong hour. */
  get isElsewhere(): boolean {
    return this.offsetAt(this.now) !== phoneOffsetAt(this.now);
  }

  private offsetAt(moment: number): number {
    return this.zone === null ? phoneOffsetAt(moment) : this.zone * HOUR;
  }
}

/** Of YYYY-MM-DDTHH:MM. */
export function parseCafeTime(text: string): CafeTime {
  return new Date(`${text}Z`) as CafeTime;
}

function phoneOffsetAt(moment: number): number {
  return -new Date(moment).getTimezoneOffset() * MINUTE;
}
