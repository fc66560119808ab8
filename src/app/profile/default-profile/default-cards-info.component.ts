import { Component, DestroyRef, EnvironmentInjector, OnInit, inject, input, signal } from '@angular/core';
import { FlexiblePaymentFlowStateService } from '../../cart/flexible-payment-flow/flexible-payment-flow-state.service';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService, type ErrorRecord } from '../../core/overlay/alert.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { groupCardNumber } from '../../order-options/acquiring-card-list/group-card-number';
import { CardBrandComponent } from '../../order-options/card-brand/card-brand.component';
import type { AcquiringCard } from '../../state/acquiring-cards/acquiring-card';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { DefaultSkeletonContentComponent } from './default-skeleton-content.component';
import { deletionQuestion } from './deletion-question';

/** What the customer pays with. */
@Component({
  selector: 'app-default-cards-info',
  imports: [CardBrandComponent, DefaultSkeletonContentComponent, ErrorPageComponent, VarTextPipe],
  templateUrl: './default-cards-info.component.html',
  styleUrl: './saved-list.scss',
})
export class DefaultCardsInfoComponent implements OnInit {
  readonly isConfirmationTold = input(true);

  private readonly alerts = inject(AlertService);
  private readonly cart = inject(CartStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigation = inject(NavigationService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly texts = inject(VariablesStateService);
  /** What is deleted has to be forgotten, too, wherever the customer is by then. */
  private readonly appLife = inject(EnvironmentInjector).get(DestroyRef);
  protected readonly state = inject(AcquiringCardsStateService);
  /** That bank saves a card only while an order is paid with it. */
  protected readonly $isAcquiringSber = this.shopSettings.$isAcquiringSber;
  protected readonly $isSupportedOnProfile = inject(FlexiblePaymentFlowStateService).$isSupportedOnProfile;

  protected readonly $hasFailed = signal(false);
  protected readonly $deletedId = signal<string | null>(null);

  ngOnInit(): void {
    void this.openCards();
  }

  protected async openCards(): Promise<void> {
    this.$hasFailed.set(false);
    try {
      await this.state.fetchAllCards(this.destroyRef);
    } catch (error) {
      console.warn('[ProfileCards]', error);
      this.$hasFailed.set(true);
    }
  }

  protected number({ card_number }: AcquiringCard): string {
    return groupCardNumber(card_number);
  }

  protected async addCard(): Promise<void> {
    const { acquiringId } = this.shopSettings.$settings();
    const newCardId = await this.navigation.openAcquiringCardAddModal<string | null>({ acquiringId });
    if (typeof newCardId === 'string') await this.openCards();
  }

  protected async deleteCard({ id }: AcquiringCard): Promise<void> {
    if (this.$deletedId()) return;
    this.$deletedId.set(id);
    try {
      if (await this.alerts.confirm(deletionQuestion(this.texts, 'cardsInfo.confirmation.deleteCard'))) {
        await this.state.deleteCard(id, this.appLife);
        if (this.cart.acquiringCardId === id) this.cart.setAcquiringCardId(null);
      }
    } catch (failure) {
      await this.alerts.error(failure as ErrorRecord);
    }
    this.$deletedId.set(null);
  }
}
