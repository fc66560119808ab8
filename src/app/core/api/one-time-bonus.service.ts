import { Injectable, computed, inject, signal } from '@angular/core';
import { AuthService } from '../auth/auth.service';
import { ApiService } from './api.service';
import { sendOrFind } from './lost-answer';
import { isRefusal } from './records/api-response-envelope';
import { readBalance } from './records/buyer-info';

/** Asks for bonuses that a customer gets once: for a code, or as a gift. After a lost answer his balance tells whether they came. */
@Injectable({ providedIn: 'root' })
export class OneTimeBonusService {
  private readonly apiService = inject(ApiService);
  /** What he had before he first asked, where no answer has told yet what became of it. */
  private readonly balances = new Map<string, number>();
  private readonly $open = signal(0);
  /** Stays true when the customer leaves the page and comes back: a second request would be refused. */
  readonly $isClaiming = computed(() => this.$open() > 0);

  constructor() {
    inject(AuthService).loginChanged$.subscribe(() => this.balances.clear());
  }

  /** `name` is what the bonuses are for. Another try for the same is refused when the first has arrived. */
  async claim(name: string, send: () => Promise<unknown>): Promise<void> {
    this.$open.update((count) => count + 1);
    try {
      await this.sendOrFind(name, send);
    } finally {
      this.$open.update((count) => count - 1);
    }
  }

  private async sendOrFind(name: string, send: () => Promise<unknown>): Promise<void> {
    const worksOnce = this.balances.has(name);
    const before = this.balances.get(name) ?? (await this.getBalance().catch(() => Infinity));
    this.balances.set(name, before);
    try {
      await sendOrFind(send, async () => (await this.getBalance()) > before, { worksOnce });
      this.balances.delete(name);
    } catch (failure) {
      if (isRefusal(failure)) this.balances.delete(name);
      throw failure;
    }
  }

  private async getBalance(): Promise<number> {
    return readBalance(await this.apiService.currentBuyer());
  }
}
