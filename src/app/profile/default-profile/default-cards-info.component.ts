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
  readonly isConfirmationTold = input(true);

  private readonly cart = inject(CartStateService);
  private readonly navigation = inject(NavigationService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  readonly state = inject(AcquiringCardsStateService);
  /** That bank saves a card only while an order is paid with it. */
  protected readonly $isAcquiringSber = this.shopSettings.$isAcquiringSber;
  protected readonly $isSupportedOnProfile = inject(FlexiblePaymentFlowStateService).$isSupportedOnProfile;

  fetch(destroyRef: DestroyRef): Promise<void> {
    return this.state.fetchAllCards(destroyRef);
  }

  add(): Promise<unknown> {
    const { acquiringId } = this.shopSettings.$settings();
    return this.navigation.openAcquiringCardAddModal({ acquiringId });
  }

  remove(id: string, destroyRef: DestroyRef): Promise<void> {
    return this.state.deleteCard(id, destroyRef);
  }

  forget(id: string): void {
    if (this.cart.acquiringCardId === id) this.cart.setAcquiringCardId(null);
  }

  protected number({ card_number }: AcquiringCard): string {
    return groupCardNumber(card_number);
  }
}
