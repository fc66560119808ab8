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
    const knownCards = this.findKnownCards();
    const registeredId = await this.navigationService.openAcquiringCardAddModal<string | null>({
      acquiringId: this.shopSettingsStateService.$settings().acquiringId,
    });
    if (typeof registeredId !== 'string') return undefined;
    try {
      await this.acquiringCardsStateService.fetchCards(true, this.destroyRef);
    } catch {
      // The customer has been told; the card is in the list when he looks again.
      return undefined;
    }
    const known = await knownCards;
    const cards = this.acquiringCardsStateService.$list();
    // Not every backend tells the bank's id of a card. Then the new one is the only one that wasn't there before.
    const unnamed = cards.filter(({ id, acquiring_card_id }) => !acquiring_card_id && !known.has(id));
    const card =
      cards.find(({ acquiring_card_id }) => acquiring_card_id === registeredId) ??
      (unnamed.length === 1 ? unnamed[0] : undefined);
    this.cartStore.setAcquiringCardId(card?.id ?? null);
    if (card) this.cartStore.setActiveValueForNewCard(false);
    return card;
  }

  /** Mostly the list that the customer has just seen; without one, all cards count as new. */
  private async findKnownCards(): Promise<ReadonlySet<string>> {
    await this.acquiringCardsStateService
      .prefetchCards(false, this.destroyRef)
      .catch((error) => console.warn('[CardRegistration] No bank cards', error));
    return new Set(this.acquiringCardsStateService.$list().map(({ id }) => id));
  }
}
