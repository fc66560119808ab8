import { DestroyRef, Injectable, inject } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { CartStore } from '../cart-store/cart-store';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import type { AcquiringCard } from './acquiring-card';
import { AcquiringCardsStateService } from './acquiring-cards-state.service';

/** Saves a new bank card at the bank; from then on it is the one that pays. */
@Injectable({ providedIn: 'root' })
export class CardRegistrationService {
  private readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  private readonly cartStore = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigationService = inject(NavigationService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  /** Gives nothing when customer or bank gave up. All lists of cards loaded from then on hold the new one. */
  async register(): Promise<AcquiringCard | undefined> {
    try {
      const known = new Set((await this.loadCards()).map(({ id }) => id));
      const registeredId = await this.navigationService.openAcquiringCardAddModal<string | null>({
        acquiringId: this.shopSettingsStateService.$settings().acquiringId,
      });
      if (typeof registeredId !== 'string') return undefined;
      const cards = await this.loadCards(true);
      // A card that was saved before, and is only confirmed now, isn't new in the list: the bank names its id.
      const card =
        cards.find(({ acquiring_card_id }) => acquiring_card_id === registeredId) ??
        cards.find(({ id }) => !known.has(id));
      this.cartStore.setAcquiringCardId(card?.id ?? null);
      if (card) this.cartStore.setActiveValueForNewCard(false);
      return card;
    } catch {
      // The customer has been told; the card is in the list when he looks again.
      return undefined;
    }
  }

  private async loadCards(isForceCache = false): Promise<AcquiringCard[]> {
    await this.acquiringCardsStateService.fetchCards(isForceCache, this.destroyRef);
    return this.acquiringCardsStateService.$list();
  }
}
