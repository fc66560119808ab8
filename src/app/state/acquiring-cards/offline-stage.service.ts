import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { AcquiringCardsStateService } from './acquiring-cards-state.service';

/** Asks early for what the customer needs at the till, so that the device has it when the network is gone. */
@Injectable({ providedIn: 'root' })
export class OfflineStageService extends ReadyServiceBase {
  protected readonly serviceName = 'OfflineStageService';

  private readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  private readonly apiService = inject(ApiService);
  private readonly destroyRef = inject(DestroyRef);

  constructor() {
    super([inject(ApiService)]);
  }

  /** Never fails: start and login go on without a copy for later. */
  async cacheOfflineData(): Promise<void> {
    await this.attempt('profile', () => this.apiService.buyerInfo(false));
    await this.attempt('bank cards', () =>
      this.acquiringCardsStateService.prefetchCards(true, this.destroyRef),
    );
    // Never one that charges a card: such a code is made only when the customer asks for it.
    await this.attempt('till code', () =>
      this.apiService.generateCode({ card_payment: false }, false, { inBackground: true }),
    );
  }
}
