import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { AnswerCacheService } from '../../core/api/answer-cache.service';
import { ApiService } from '../../core/api/api.service';
import { flag, record } from '../../core/api/read';
import { AlertService } from '../../core/overlay/alert.service';
import { readGiftTerms } from './gift-terms';

const readReferral = record({ is_found: flag, is_waiting_for_install_app: flag });

export interface Receiver {
  phone: string;
  /** A stranger can be invited; somebody invited has not installed the app yet. */
  status: 'asking' | 'customer' | 'invited' | 'stranger' | 'failed';
  maxBonus: number;
  purchaseExists: boolean;
}

/** What the backend knows of the number that bonuses are to go to. */
@Injectable()
export class ReceiverStateService {
  private readonly alertService = inject(AlertService);
  private readonly answerCacheService = inject(AnswerCacheService);
  private readonly apiService = inject(ApiService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly $state = signal<Receiver | null>(null);
  readonly $receiver = this.$state.asReadonly();

  async lookUp(phone: string | undefined): Promise<void> {
    if (!phone) {
      this.$state.set(null);
      return;
    }
    const known = this.$state();
    const isRenewed = known?.phone === phone && known.status === 'customer';
    // A friend who is known stays on the screen while he is asked about again, and so does the amount for him.
    const asking: Receiver = isRenewed
      ? { ...known }
      : { phone, status: 'asking', maxBonus: 0, purchaseExists: false };
    this.$state.set(asking);
    // An answer belongs to the number that it was asked for, and there may be another one by now.
    const isMeant = () => this.$state() === asking && !this.destroyRef.destroyed;
    try {
      const receiver = await this.ask(asking);
      if (isMeant()) this.$state.set(receiver);
    } catch (failure) {
      if (!isMeant() || isRenewed) return;
      this.$state.set({ ...asking, status: 'failed' });
      void this.alertService.error(failure);
    }
  }

  private async ask(receiver: Receiver): Promise<Receiver> {
    const answer = await this.apiService.referralInfo(receiver.phone);
    const { is_found, is_waiting_for_install_app } = readReferral(answer);
    if (!is_found) {
      // Not kept: a friend who has just been invited may have the app in a minute.
      void this.answerCacheService.forget(answer);
      return { ...receiver, status: is_waiting_for_install_app ? 'invited' : 'stranger' };
    }
    const { max_bonus, purchase_exists } = readGiftTerms(
      await this.apiService.maxBonusForPresent(receiver.phone),
    );
    return {
      ...receiver,
      status: 'customer',
      maxBonus: max_bonus,
      purchaseExists: purchase_exists,
    };
  }
}
