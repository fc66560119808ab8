/*
 * Supplies the saved list with the customer's payment cards through the same SavedThings contract
 * that the addresses use. Loading and deleting go to AcquiringCardsStateService, which doubles as
 * the state to show, while adding opens a modal for the shop's acquiring. The cart keeps its own
 * id of the chosen card, so a removed card has to be cleared there as well, which is what forget
 * does.
 */
import { Component, DestroyRef, inject, input } from '@angular/core';
import { FlexiblePaymentFlowStateService } from '../../cart/flexible-payment-flow/flexible-payment-flow-state.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { groupCardNumber } from '../../order-options/acquiring-card-list/group-card-number';
import { CardBrandComponent } from '../../order-options/card-brand/card-brand.component';
import type { AcquiringCard } from '../../state/acquiring-cards/acquiring-card';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { SavedListComponent, type SavedThings } from './saved-list.component';

/** What the customer pays with. */
@Component({
  selector: 'app-default-cards-info',
  imports: [CardBrandComponent, SavedListComponent, VarTextPipe],
  templateUrl: './default-cards-info.component.html',
  styles: `
    .number {
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class DefaultCardsInfoComponent implements SavedThings {
  /**
   * True unless the parent passes something else; a brand's view carries a setting of the same
   * name.
   */
  readonly isConfirmationTold = input(true);

  private readonly cartStateService = inject(CartStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  readonly state = this.acquiringCardsStateService;
  /** With this bank no card can be added here: it saves one only while that pays for an order. */
  protected readonly $isAcquiringSber = this.shopSettingsStateService.$isAcquiringSber;
  protected readonly $isSupportedOnProfile = inject(FlexiblePaymentFlowStateService).$isSupportedOnProfile;

  fetch(destroyRef: DestroyRef): Promise<void> {
    return this.acquiringCardsStateService.fetchAllCards(destroyRef);
  }

  add(): Promise<unknown> {
    // Read at the press and not at creation, so the modal gets the acquiring that the settings
    // name at that moment.
    const { acquiringId } = this.shopSettingsStateService.$settings();
    return this.navigationService.openAcquiringCardAddModal({ acquiringId });
  }

  remove(id: string, destroyRef: DestroyRef): Promise<void> {
    return this.acquiringCardsStateService.deleteCard(id, destroyRef);
  }

  forget(id: string): void {
    // Clears the choice only if it is this card: with '7' chosen, forgetting '9' leaves '7' in
    // place, while forgetting '7' sets null. Without the comparison, removing an unused card would
    // also undo the choice in the cart.
    if (this.cartStateService.acquiringCardId === id) this.cartStateService.setAcquiringCardId(null);
  }

  /**
   * Formats for display only; the card itself is not changed.
   */
  protected number({ card_number }: AcquiringCard): string {
    return groupCardNumber(card_number);
  }
}
