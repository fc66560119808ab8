/*
 * Loads the customer's saved cards and writes the one that is to pay into the cart. A tap in
 * select mode stores the card at once, while apply() also stores a card that was only preselected
 * and then closes the sheet. If no card is chosen, apply() may register a new one first, reload
 * the list and close only for the order page. The cart holds the choice, and the local signals add
 * just the preselected id, the loaded list and a flag against double registration.
 */
import { Component, DestroyRef, OnInit, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { ChoiceComponent } from '../../core/field/choice.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { type AcquiringCard, readCards } from '../../state/acquiring-cards/acquiring-card';
import { CardRegistrationService } from '../../state/acquiring-cards/card-registration.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { CardBrandComponent } from '../card-brand/card-brand.component';
import { groupCardNumber } from './group-card-number';

/** Which card pays: a saved one, or another that may be saved on the way. The cart remembers the choice. */
@MarketingPageVisit('acquiring-card-list-modal')
@Component({
  selector: 'app-acquiring-card-list-page',
  imports: [CardBrandComponent, ChoiceComponent, RadioGroupDirective, SheetComponent, VarTextPipe],
  templateUrl: './acquiring-card-list.modal.html',
})
export class AcquiringCardListModal implements OnInit {
  /**
   * When false, a tap on a card changes nothing, yet apply() still works.
   */
  readonly $selectMode = input(false);
  readonly $selectedCardId = input<string | null>();
  readonly $onlyRecurrent = input(false);
  readonly $fromOrderPage = input(false);

  protected readonly cards = signal<AcquiringCard[]>([]);
  protected readonly isRegistering = signal(false);
  protected readonly cartStateService = inject(CartStateService);
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly cartStore = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigationService = inject(NavigationService);
  private readonly cardRegistrationService = inject(CardRegistrationService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  /** Whoever opened the list may charge a card that nobody has chosen for the cart. It counts as chosen until a tap. */
  private readonly usedCardId = linkedSignal(() => this.$selectedCardId() ?? null);
  /**
   * The cart's card comes first and the preselected one fills in when the cart has null or
   * undefined. With null in the cart and 'c1' preselected this gives 'c1', and after a tap on 'c2'
   * in select mode it gives 'c2'.
   */
  protected readonly chosenCardId = computed(
    () => this.cartStateService.acquiringCardId ?? this.usedCardId(),
  );

  ngOnInit(): void {
    if (!this.cartStateService.acquiringCardId) this.cartStore.setActiveValueForNewCard(true);
    void this.loadCardList();
  }

  protected number({ card_number }: AcquiringCard): string {
    return groupCardNumber(card_number);
  }

  protected chooseCard({ id }: AcquiringCard): void {
    if (this.$selectMode()) this.payWith(id);
  }

  protected addCard(): void {
    // This must be cleared together with the cart's id. Otherwise chosenCardId would fall back to
    // the preselected card and apply() would pay with it.
    this.usedCardId.set(null);
    this.cartStore.setAcquiringCardId(null);
    this.cartStore.setActiveValueForNewCard(true);
  }

  protected changeBindCard(): void {
    this.cartStore.changeBindValueForNewCard();
  }

  protected async apply(): Promise<void> {
    // A second tap during registration must not start another one.
    if (this.isRegistering()) return;
    const cardId = this.chosenCardId();
    // A preselected card reaches the cart only here, because nobody has tapped it.
    if (cardId) this.payWith(cardId);
    const isToSave = !this.shopSettingsStateService.$isAcquiringSber() && !cardId;
    if (isToSave && this.cartStateService.newCardPayment.isBind) await this.registerCard();
    else await this.navigationService.closeModal(true);
  }

  private payWith(cardId: string): void {
    this.cartStore.setActiveValueForNewCard(false);
    this.cartStore.setAcquiringCardId(cardId);
  }

  private async registerCard(): Promise<void> {
    this.isRegistering.set(true);
    const newCard = await this.cardRegistrationService.register();
    // The reload has to come before the check below, which looks for the new card in the list.
    if (newCard) await this.loadCardList();
    this.isRegistering.set(false);
    // Whoever has left this sheet meanwhile must not lose the one below it.
    if (!this.$fromOrderPage() || this.destroyRef.destroyed) return;
    // Without a new card the id is undefined and matches no listed card, so the sheet closes with
    // undefined instead of true.
    const isUsable = this.cards().some(({ id }) => id === newCard?.id);
    await this.navigationService.closeModal(isUsable || undefined);
  }

  private async loadCardList(): Promise<void> {
    try {
      const answer = await this.apiService.loadAcquiringCard({
        acquiring_id: this.shopSettingsStateService.$settings().acquiringId || null,
        only_recurrent: this.$onlyRecurrent(),
      });
      this.cards.set(readCards(answer).data);
    } catch (failure) {
      // The failure ends here and the former list stays, so registerCard() can go on and lower its
      // flag.
      await this.alertService.error(failure);
    }
  }
}
