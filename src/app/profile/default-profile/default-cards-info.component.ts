import { Component, inject, input } from '@angular/core';
import { FlexiblePaymentFlowStateService } from '../../cart/flexible-payment-flow/flexible-payment-flow-state.service';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { groupCardNumber } from '../../order-options/acquiring-card-list/group-card-number';
import { CardBrandComponent } from '../../order-options/card-brand/card-brand.component';
import type { AcquiringCard } from '../../state/acquiring-cards/acquiring-card';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { DefaultSkeletonContentComponent } from './default-skeleton-content.component';
import { SavedListBase } from './saved-list.base';

/** What the customer pays with. */
@Component({
  selector: 'app-default-cards-info',
  imports: [CardBrandComponent, DefaultSkeletonContentComponent, ErrorPageComponent, VarTextPipe],
  templateUrl: './default-cards-info.component.html',
  styleUrl: './saved-list.scss',
})
export class DefaultCardsInfoComponent extends SavedListBase {
  readonly isConfirmationTold = input(true);

  private readonly cart = inject(CartStateService);
  private readonly navigation = inject(NavigationService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  protected readonly state = inject(AcquiringCardsStateService);
  protected readonly question = 'cardsInfo.confirmation.deleteCard';
  /** That bank saves a card only while an order is paid with it. */
  protected readonly $isAcquiringSber = this.shopSettings.$isAcquiringSber;
  protected readonly $isSupportedOnProfile = inject(FlexiblePaymentFlowStateService).$isSupportedOnProfile;

  protected fetch(): Promise<void> {
    return this.state.fetchAllCards(this.destroyRef);
  }

  protected remove(id: string): Promise<void> {
    return this.state.deleteCard(id, this.appLife);
  }

  protected forget(id: string): void {
    if (this.cart.acquiringCardId === id) this.cart.setAcquiringCardId(null);
  }

  protected number({ card_number }: AcquiringCard): string {
    return groupCardNumber(card_number);
  }

  protected async addCard(): Promise<void> {
    const { acquiringId } = this.shopSettings.$settings();
    const newCardId = await this.navigation.openAcquiringCardAddModal<string | null>({ acquiringId });
    if (typeof newCardId === 'string') await this.load();
  }
}
