import { Injectable, computed, inject, signal } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { hasArrived, sendOrFind } from '../core/api/lost-answer';
import { type ApiResponseEnvelope, isRefusal } from '../core/api/records/api-response-envelope';
import type { BuyerChild, BuyerInfo } from '../core/api/records/buyer-info';
import { ClockService } from '../core/clock/clock.service';

/** The fields that the customer has changed, and no others: those may have changed elsewhere since he saw them. */
export interface BuyerChange {
  fields: BuyerInfo;
  /** The list goes as a whole, so it is made of the one that the backend has now. */
  children?: (latest: BuyerChild[]) => BuyerChild[];
}

/** Changes the customer's record, one change after another: what he has confirmed last is what stays. */
@Injectable({ providedIn: 'root' })
export class BuyerUpdateService {
  private readonly api = inject(ApiService);
  private readonly clock = inject(ClockService);
  private readonly $open = signal(0);
  readonly $isSaving = computed(() => this.$open() > 0);
  private last: Promise<unknown> = Promise.resolve();
  /** What got no answer. It may still come, and replace what was saved after it. */
  private unheard: { fields: BuyerInfo; sentAt: number } | null = null;

  /** Gives the record as the backend holds it from now on. */
  async update(change: BuyerChange): Promise<BuyerInfo> {
    this.$open.update((count) => count + 1);
    const update = this.last.then(() => this.send(change));
    this.last = update.catch(() => undefined);
    try {
      return await update;
    } finally {
      this.$open.update((count) => count - 1);
    }
  }

  private async send(change: BuyerChange): Promise<BuyerInfo> {
    let fields = await this.complete(change);
    const { unheard } = this;
    // The same once more does no harm. Anything else waits until the earlier change has come, or no longer can.
    if (unheard && !holds(fields, unheard.fields)) {
      const isThere = async () => holds(await this.getLatest(), unheard.fields);
      await hasArrived(unheard.sentAt, () => this.clock.now(), isThere);
      fields = await this.complete(change);
    }
    this.unheard = null;
    const sentAt = this.clock.now();
    try {
      return await sendOrFind(
        () => this.api.buyerUpdate<ApiResponseEnvelope & BuyerInfo>(fields),
        async () => {
          const latest = await this.getLatest();
          return holds(latest, fields) && latest;
        },
      );
    } catch (failure) {
      if (!isRefusal(failure)) this.unheard = { fields, sentAt };
      throw failure;
    }
  }

  private async complete({ fields, children }: BuyerChange): Promise<BuyerInfo> {
    return children ? { ...fields, children: children((await this.getLatest()).children ?? []) } : fields;
  }

  private getLatest(): Promise<ApiResponseEnvelope & BuyerInfo> {
    return this.api.buyerInfo(true);
  }
}

function holds(buyer: BuyerInfo, fields: BuyerInfo): boolean {
  return (Object.keys(fields) as (keyof BuyerInfo)[]).every(
    (name) => asText(buyer[name]) === asText(fields[name]),
  );
}

const asText = (value: BuyerInfo[keyof BuyerInfo]): string =>
  Array.isArray(value)
    ? value.map(({ name, birth_date }) => `${name} ${birth_date}`).join()
    : String(value ?? '');
