import { Injectable, computed, inject, signal } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { LONGEST_WORK_MS, sendOrFind } from '../core/api/lost-answer';
import { hasEnded } from '../core/api/records/api-response-envelope';
import { type BuyerInfo, readBuyer } from '../core/api/records/buyer-info';
import { ClockService } from '../core/clock/clock.service';

/** Changes the customer's record, one change after another: what he has confirmed last is what stays. */
@Injectable({ providedIn: 'root' })
export class BuyerUpdateService {
  private readonly apiService = inject(ApiService);
  private readonly clockService = inject(ClockService);
  private readonly $open = signal(0);
  readonly $isSaving = computed(() => this.$open() > 0);
  private readonly $isHeldBack = signal(false);
  /** An earlier change without an answer keeps the next one waiting. */
  readonly $isWaiting = this.$isHeldBack.asReadonly();
  private last: Promise<unknown> = Promise.resolve();
  /** What got no answer, and until when it may still come. */
  private unheard: { fields: BuyerInfo; until: number }[] = [];

  /**
   * Takes the fields that the customer has changed, and no others: those may have changed elsewhere since he saw them.
   * Gives the record as the backend holds it from now on.
   */
  async update(fields: BuyerInfo): Promise<BuyerInfo> {
    this.$open.update((count) => count + 1);
    const update = this.last.then(() => this.send(fields));
    this.last = update.catch(() => undefined);
    try {
      return await update;
    } finally {
      this.$open.update((count) => count - 1);
    }
  }

  private async send(fields: BuyerInfo): Promise<BuyerInfo> {
    await this.letOlderPass(fields);
    const until = this.clockService.now() + LONGEST_WORK_MS;
    let isClear = true;
    try {
      return await sendOrFind(
        async () => readBuyer(await this.apiService.buyerUpdate(fields)),
        async () => {
          const latest = readBuyer(await this.apiService.buyerInfo(true));
          // It may be an earlier try that has arrived, while this one is still on its way.
          isClear = !this.unheard.length;
          return holds(latest, fields) && latest;
        },
      );
    } catch (failure) {
      isClear = hasEnded(failure);
      throw failure;
    } finally {
      if (!isClear) this.unheard.push({ fields, until });
    }
  }

  /** What comes late must not replace what is newer. The same once more does no harm. */
  private async letOlderPass(fields: BuyerInfo): Promise<void> {
    const now = this.clockService.now();
    this.unheard = this.unheard.filter(({ until }) => until > now);
    const others = this.unheard.filter((older) => !holds({ ...older.fields, ...fields }, older.fields));
    if (!others.length) return;
    const pause = Math.max(...others.map(({ until }) => until - now));
    this.$isHeldBack.set(true);
    await new Promise((resolve) => setTimeout(resolve, Math.min(pause, LONGEST_WORK_MS)));
    this.$isHeldBack.set(false);
  }
}

export function holds(buyer: BuyerInfo, fields: BuyerInfo): boolean {
  return (Object.keys(fields) as (keyof BuyerInfo)[]).every((name) => {
    const [held, wanted] = [asText(buyer[name]), asText(fields[name])];
    // Backends write an address in their own way. In a name the size of a letter may be all that he has changed.
    return name === 'email' ? held.toLowerCase() === wanted.toLowerCase() : held === wanted;
  });
}

const asText = (value: BuyerInfo[keyof BuyerInfo]): string =>
  Array.isArray(value)
    ? value.map(({ name, birth_date, gender }) => [name, birth_date, gender].join(' ')).join()
    : String(value ?? '').trim();
