import { DestroyRef, Injectable, inject } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { CartStore } from '../cart-store/cart-store';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import type { AcquiringCard } from './acquiring-card';
import { AcquiringCardsStateService } from './acquiring-cards-state.service';

/** Saves a new bank card at the bank; from then on it is the one that pays. */
@Injectable({ providedIn: 'root' })
export class CardRegistrationService {
  private readonly cards = inject(AcquiringCardsStateService);
  private readonly cartStore = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigation = inject(NavigationService);
  private readonly shopSettings = inject(ShopSettingsStateService);

  /** Gives nothing when customer or bank gave up. All lists of cards loaded from then on hold the new one. */
  async register(): Promise<AcquiringCard | undefined> {
    const registeredId = await this.navigation.openAcquiringCardAddModal<string | null>({
      acquiringId: this.shopSettings.$settings().acquiringId,
    });
    if (typeof registeredId !== 'string') return undefined;
    try {
      await this.cards.fetchCards(true, this.destroyRef);
    } catch {
      // The customer has been told; the card is in the list when he looks again.
      return undefined;
    }
    // The bank's page and the backend may write the same id as text and as a number.
    const card = this.cards.$list().find((saved) => String(saved.acquiring_card_id) === registeredId);
    this.cartStore.setAcquiringCardId(card?.id ?? null);
    if (card) this.cartStore.setActiveValueForNewCard(false);
    return card;
  }
}
