import { Component, DestroyRef, OnInit, computed, effect, inject, input, signal } from '@angular/core';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { Subject } from 'rxjs';
import { ClockService } from '../../core/clock/clock.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ModalSwipeToCloseDirective } from '../../core/overlay/modal-swipe-to-close.directive';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { MarketingPageVisit } from '../../marketing/marketing-page-visit';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { CodeType, PaymentCodeOptions } from './order-code';
import { OrderCodeMessageComponent } from './order-code-message.component';
import { OrderCodeModalSkeletonComponent } from './order-code-modal-skeleton.component';
import { OrderCodeStateService } from './order-code-state.service';
import { OrderCodeTemplateComponent } from './order-code-template.component';
import { ScreenLight } from './screen-light';

/** A phone's clock may be wrong: then every code looks expired the moment it comes. */
const SHORTEST_REFRESH_MS = 60_000;

/** What the customer holds up at the till. */
@MarketingPageVisit('order-code-modal')
@Component({
  selector: 'app-order-code-page',
  imports: [
    ModalSwipeToCloseDirective,
    OrderCodeMessageComponent,
    OrderCodeModalSkeletonComponent,
    OrderCodeTemplateComponent,
    VarTextPipe,
  ],
  providers: [AcquiringCardsStateService, ScreenLight],
  templateUrl: './order-code.page.html',
  styleUrl: './order-code.page.scss',
})
export class OrderCodePage implements OnInit, ViewWillEnter, ViewWillLeave {
  readonly $commonCodeEnabled = input(false);
  readonly $cardPaymentEnabled = input(false);
  readonly $cardPaymentSelected = input(false);
  readonly $codeTypeCommon = input<PaymentCodeOptions['codeTypeCommon']>(CodeType.NUMBERING);
  readonly $codeTypePayment = input<PaymentCodeOptions['codeTypePayment']>(null);

  protected readonly viewWillEnterEvent$ = new Subject<void>();
  protected readonly selectedCardId = signal<string | null>('');
  protected readonly hasFailed = signal(false);
  private readonly cards = inject(AcquiringCardsStateService);
  private readonly cart = inject(CartStateService);
  private readonly clock = inject(ClockService);
  private readonly codes = inject(OrderCodeStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly light = inject(ScreenLight);
  private readonly metrica = inject(MetricaService);
  private readonly navigation = inject(NavigationService);
  private readonly isPreparing = signal(false);
  private isChangeAllowed = true;

  protected readonly isLoading = computed(() => this.isPreparing() || this.codes.$loading());
  /** A card's code shows for that card alone; until there is one the common code serves the till. */
  protected readonly shown = computed(() => {
    const cardCodes = this.codes.$cardCodes();
    const isForCard =
      this.$cardPaymentSelected() && !!cardCodes && cardCodes.cardId === this.selectedCardId();
    return isForCard ? cardCodes : this.codes.$commonCodes();
  });

  constructor() {
    effect((onCleanup) => {
      const { expiresAt } = this.shown() ?? {};
      if (!expiresAt) return;
      const wait = Math.max(expiresAt - this.clock.now(), SHORTEST_REFRESH_MS);
      const timer = setTimeout(() => void this.refresh(), wait);
      onCleanup(() => clearTimeout(timer));
    });
  }

  ngOnInit(): void {
    void this.load();
  }

  ionViewWillEnter(): void {
    void this.metrica.trackOpenQr();
    this.viewWillEnterEvent$.next();
  }

  ionViewWillLeave(): void {
    void this.light.restore();
  }

  protected async load(): Promise<void> {
    this.hasFailed.set(false);
    try {
      if (this.$cardPaymentSelected()) await this.loadCardPayment();
      else await this.loadCode();
      await this.light.raise();
    } catch (error) {
      console.error('[OrderCodePage]', error);
      this.isPreparing.set(false);
      this.hasFailed.set(true);
    }
  }

  protected async changeAcquiringCard(): Promise<void> {
    const isChosen = await this.navigation.openAcquiringCardListModal({
      selectMode: true,
      selectedCardId: this.selectedCardId(),
      onlyRecurrent: true,
      fromOrderPage: true,
    });
    // A chooser that is open already answers with an empty record, which is no choice.
    if (isChosen !== true) return;
    await this.cards.fetchCards(true, this.destroyRef);
    this.selectedCardId.set(this.cart.acquiringCardId);
    this.isChangeAllowed = false;
    await this.loadCode();
    await this.useRecurrentCard();
  }

  protected closeModal(): void {
    void this.navigation.closeModal();
  }

  private async loadCardPayment(): Promise<void> {
    this.isPreparing.set(true);
    await this.cards.fetchCards(true, this.destroyRef);
    if (this.cards.$list().length) {
      this.selectedCardId.set(this.cart.acquiringCardId);
      await this.loadCode();
    }
    this.isPreparing.set(false);
    await this.useRecurrentCard();
  }

  /** Without a choice the first card that may be charged serves; without one the customer is asked again. */
  private async useRecurrentCard(): Promise<void> {
    if (this.selectedCardId()) return;
    const cardId = this.cards.$list().find((card) => card.is_recurrent)?.id ?? null;
    if (cardId === this.selectedCardId()) return;
    this.selectedCardId.set(cardId);
    await this.loadCode();
  }

  private async loadCode(): Promise<void> {
    if (!this.$cardPaymentSelected()) return this.fetchCode();
    if (!this.selectedCardId() && this.$cardPaymentEnabled() && this.isChangeAllowed) {
      await this.changeAcquiringCard();
    } else if (this.selectedCardId()) {
      await this.fetchCode();
    }
    this.isChangeAllowed = true;
  }

  private fetchCode(isShowLoading = true): Promise<void> {
    const isCard = this.$cardPaymentSelected();
    return this.codes.getCodeHtml({
      codeType: Number(isCard ? this.$codeTypePayment() : this.$codeTypeCommon()),
      cardId: isCard ? this.selectedCardId() : null,
      destroyRef: this.destroyRef,
      isShowLoading,
    });
  }

  /** The old code stays until the new one is there. */
  private async refresh(): Promise<void> {
    try {
      await this.fetchCode(false);
    } catch (error) {
      console.error('[OrderCodePage]', error);
      this.hasFailed.set(true);
    }
  }
}
