/*
 * Lets the customer choose how to pay and writes the choice straight to the cart, from which the
 * marks are derived again. Opening the sheet loads the saved cards and marks another card if
 * online payment has none. "Continue" either registers a card and leaves the sheet open with a
 * fresh list, or closes it and tells the opener whether a card is involved. The card id and the
 * flag for a new card are shared through the cart, so the order in which they are changed matters.
 */
import { Component, DestroyRef, OnInit, computed, inject, signal } from '@angular/core';
import { PaymentTypeCode } from '../../core/codes/payment';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { AcquiringCard } from '../../state/acquiring-cards/acquiring-card';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CardRegistrationService } from '../../state/acquiring-cards/card-registration.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderParamsPaymentsStateService } from '../../state/order-params-payments/order-params-payments-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { FlexiblePaymentFlowStateService } from '../flexible-payment-flow/flexible-payment-flow-state.service';
import { FlexiblePaymentFlowUtilsService } from '../flexible-payment-flow/flexible-payment-flow-utils.service';
import { PaymentTypeModalCardsComponent } from './payment-type-modal-cards.component';
import { PaymentTypeModalNewCardComponent } from './payment-type-modal-new-card.component';
import { PaymentTypeModalSkeletonComponent } from './payment-type-modal-skeleton.component';
import { PaymentTypeModalTypesComponent } from './payment-type-modal-types.component';

/** How the order is paid. Each tap counts at once; "Continue" saves a new card where that has to be done first. */
@MarketingPageVisit('shop-payment-type-modal')
@Component({
  selector: 'app-shop-payment-type-modal',
  imports: [
    PaymentTypeModalCardsComponent,
    PaymentTypeModalNewCardComponent,
    PaymentTypeModalSkeletonComponent,
    PaymentTypeModalTypesComponent,
    RadioGroupDirective,
    SheetComponent,
    VarTextPipe,
  ],
  providers: [AcquiringCardsStateService],
  templateUrl: './shop-payment-type.modal.html',
  styles: `
    [role='radiogroup'] {
      display: grid;
      gap: var(--space-8);
    }
  `,
})
export class ShopPaymentTypeModal implements OnInit {
  private readonly cartStore = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  private readonly flexiblePaymentFlowStateService = inject(FlexiblePaymentFlowStateService);
  private readonly flexiblePaymentFlowUtilsService = inject(FlexiblePaymentFlowUtilsService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orderParamsPaymentsStateService = inject(OrderParamsPaymentsStateService);
  private readonly cardRegistrationService = inject(CardRegistrationService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  protected readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  protected readonly cartStateService = inject(CartStateService);

  /**
   * Up from the start of a registration until the list is loaded again; meanwhile "Continue" does
   * nothing.
   */
  protected readonly $isRegistering = signal(false);
  protected readonly $isFlexibleFlow = computed(() =>
    this.flexiblePaymentFlowUtilsService.isSupportedByOrderTypeCode(
      this.flexiblePaymentFlowStateService.$flexiblePaymentFlowByOrderTypeCodes(),
      this.orderTypeStateService.type,
    ),
  );
  /** A card that the café does not take would only block the order. */
  protected readonly $isCardTaken = computed(
    () =>
      !this.cartStore.correctPaymentTypesCount ||
      PaymentTypeCode.CARD_ONLINE in this.cartStore.correctPaymentTypes,
  );
  /** The id of a saved card, or null for another one. Nothing while no card pays. */
  protected readonly $payingCardId = computed(() =>
    this.cartStore.isCardPayment ? this.cartStateService.acquiringCardId : undefined,
  );
  /** Kept while another way to pay is chosen, since some orders need a card all the same. */
  private readonly $chosenCard = computed(() =>
    this.acquiringCardsStateService.$list().find(({ id }) => id === this.cartStateService.acquiringCardId),
  );

  ngOnInit(): void {
    void this.loadCardList();
    // Does not wait for the cards. With an id in the cart nothing changes here, and `loadCardList`
    // checks that id later.
    this.setCardDependencies();
  }

  /**
   * Shared by all the choices. It switches the new card off first, so `addCard` has to switch it
   * on again afterwards. The card id stays as it was: going from a saved card to cash keeps that
   * card in the cart.
   */
  protected changePaymentType(code: PaymentTypeCode): void {
    this.cartStore.setActiveValueForNewCard(false);
    const { type } = this.orderTypeStateService;
    // Without an order type there is nothing to remember the choice for, but the cart gets it all
    // the same.
    if (type) this.orderParamsPaymentsStateService.setNewPaymentType(type, code);
    this.cartStateService.setPaymentType(code, true);
  }

  protected chooseCard({ id }: AcquiringCard): void {
    this.changePaymentType(PaymentTypeCode.CARD_ONLINE);
    this.cartStore.setAcquiringCardId(id);
  }

  protected addCard(): void {
    this.changePaymentType(PaymentTypeCode.CARD_ONLINE);
    // Has to come after the change to online payment and before `setCardDependencies`, which acts
    // when a card pays and its id is null. With the old id still there, the new card would stay
    // off.
    this.cartStore.setAcquiringCardId(null);
    this.setCardDependencies();
  }

  protected changeBindCard(): void {
    this.cartStore.changeBindValueForNewCard();
  }

  protected async savePaymentType(): Promise<void> {
    if (this.$isRegistering()) return;
    if (this.isCardToRegister()) {
      await this.registerCard();
      return;
    }
    // Not awaited, so the sheet closes without waiting for the statistics.
    void this.metricaService.trackChangePaymentType(this.cartStateService.paymentType);
    // True for a saved card or an active new one, even if cash is the way to pay: cash with a kept
    // card gives true, cash with no card gives false.
    await this.navigationService.closeModal(
      !!this.cartStateService.acquiringCardId || this.cartStateService.newCardPayment.isActive,
    );
  }

  private isCardToRegister(): boolean {
    // With this bank, a card is saved by the payment itself.
    const isSber = this.shopSettingsStateService.$isAcquiringSber();
    const { isActive, isBind } = this.cartStateService.newCardPayment;
    // Holds for another card with saving ticked: no card id, `isActive` and `isBind` both true.
    // Unticking the box is enough to go on without registering.
    const isToSave = !isSber && !this.cartStateService.acquiringCardId && isActive && isBind;
    // In the flexible flow neither the bank nor the way to pay counts. Cash with no card leads to
    // registration, and so does a saved card that is not recurrent; cash with a recurrent one does
    // not.
    return isToSave || (this.$isFlexibleFlow() && !this.$chosenCard()?.is_recurrent);
  }

  private async registerCard(): Promise<void> {
    this.$isRegistering.set(true);
    await this.cardRegistrationService.register();
    // Loaded again after registering, because `$chosenCard` finds a card by looking in this list.
    // An id missing from it would be taken for a removed card.
    await this.loadCardList();
    this.$isRegistering.set(false);
  }

  /**
   * Also checks the cart against the cards that arrived. A failed load returns before that check,
   * so a missing answer does not cost the customer the chosen card.
   */
  private async loadCardList(): Promise<void> {
    try {
      await this.acquiringCardsStateService.fetchCards(false, this.destroyRef);
    } catch {
      // The customer has been told, and can still pay in any other way.
      return;
    }
    if (!this.cartStateService.acquiringCardId || this.$chosenCard()) return;
    // The customer has removed the card.
    this.cartStore.setAcquiringCardId(null);
    // Marks another card if online payment is chosen. With cash the id is cleared and the new card
    // stays off.
    this.setCardDependencies();
  }

  /** Online payment without a saved card means another one. */
  private setCardDependencies(): void {
    // Null and undefined differ here: undefined means that no card pays, and then the flag is left
    // alone.
    if (this.$payingCardId() === null) this.cartStore.setActiveValueForNewCard(true);
  }
}
