import { Component, DestroyRef, OnInit, computed, effect, inject, input, signal } from '@angular/core';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { ClockService } from '../../core/clock/clock.service';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import type { ErrorRecord } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { AppPlugin } from '../../core/platform/app.plugin';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { CodeType, PaymentCodeOptions } from './order-code';
import { OrderCodeMessageComponent } from './order-code-message.component';
import { OrderCodeModalSkeletonComponent } from './order-code-modal-skeleton.component';
import { OrderCodeStateService } from './order-code-state.service';
import { OrderCodeTemplateComponent } from './order-code-template.component';
import { ScreenLight } from './screen-light';

/** A phone's clock may be wrong: then every code looks expired the moment it comes. */
const SHORTEST_REFRESH_MS = 60_000;
/** A timer set for later than this goes off at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/** What the customer holds up at the till. */
@MarketingPageVisit('order-code-modal')
@Component({
  selector: 'app-order-code-page',
  imports: [
    OrderCodeMessageComponent,
    OrderCodeModalSkeletonComponent,
    OrderCodeTemplateComponent,
    SheetComponent,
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

  protected readonly activeType = signal<number>(CodeType.QR);
  /** Empty until the customer was asked for a card, and null when he has none to charge. */
  protected readonly selectedCardId = signal<string | null>('');
  /** Why there is no fresh code. */
  protected readonly failure = signal('');
  private readonly cards = inject(AcquiringCardsStateService);
  private readonly cart = inject(CartStateService);
  private readonly clock = inject(ClockService);
  private readonly codes = inject(OrderCodeStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly light = inject(ScreenLight);
  private readonly mainPageUpdate = inject(MainPageUpdateStateService);
  private readonly metrica = inject(MetricaService);
  private readonly navigation = inject(NavigationService);
  private readonly texts = inject(VariablesStateService);

  private readonly isRecalling = signal(false);
  protected readonly isLoading = computed(
    () => this.isRecalling() || this.cards.$loading() || this.codes.$loading(),
  );
  /** A card's code shows for that card alone; until there is one the common code serves the till. */
  protected readonly shown = computed(() => {
    const cardId = this.selectedCardId();
    const cardCodes = this.codes.$cardCodes();
    return cardId && cardCodes?.cardId === cardId ? cardCodes : this.codes.$commonCodes();
  });

  constructor() {
    effect((onCleanup) => {
      const { expiresAt } = this.shown() ?? {};
      if (!expiresAt) return;
      const wait = Math.max(expiresAt - this.clock.now(), SHORTEST_REFRESH_MS);
      // The old code stays until the new one is there.
      const refresh = () => void this.attempt(() => this.fetchCode(false));
      const timer = setTimeout(refresh, Math.min(wait, LONGEST_TIMER_MS));
      onCleanup(() => clearTimeout(timer));
    });
    const listening = inject(AppPlugin).addListener('appStateChange', ({ isActive }) => {
      // The timer stood still in the background, and with an old code the cashier would only try in vain.
      if (isActive && !this.isLoading() && !this.isCodeValid()) void this.attempt(() => this.fetchCode());
    });
    this.destroyRef.onDestroy(() => void listening.then((listener) => listener.remove()));
  }

  ngOnInit(): void {
    void this.load();
  }

  ionViewWillEnter(): void {
    void this.metrica.trackOpenQr();
  }

  ionViewWillLeave(): void {
    void this.light.restore();
    // The till may have read the code: then the card under this sheet shows the balance from before.
    if (this.shown()) this.mainPageUpdate.balanceMayHaveChanged$.next();
  }

  protected async load(): Promise<void> {
    await this.attempt(() => (this.$cardPaymentSelected() ? this.loadCardPayment() : this.loadCommonCode()));
    if (!this.failure()) await this.light.raise();
  }

  protected changeAcquiringCard(): void {
    void this.attempt(() => this.chooseCard());
  }

  private async attempt(step: () => Promise<void>): Promise<void> {
    this.failure.set('');
    try {
      await step();
    } catch (error) {
      console.error('[OrderCodePage]', error);
      // The customer has what he needs, and a new code is asked for when it runs out.
      if (this.isCodeValid()) return;
      const { error_description } = error as ErrorRecord;
      this.failure.set(error_description || this.texts.getVariable('apiHelper.checkConnectionWarning'));
    }
  }

  /** The code on the screen is the one that was asked for, and the till takes it. */
  private isCodeValid(): boolean {
    const shown = this.shown();
    return shown?.cardId === (this.selectedCardId() || null) && this.codes.areValid(shown);
  }

  /** Others are waiting behind the customer: a code that is on the device already shows before a new one comes. */
  private async loadCommonCode(): Promise<void> {
    this.isRecalling.set(true);
    try {
      await this.codes.recallCommonCodes();
    } finally {
      this.isRecalling.set(false);
    }
    if (this.isCodeValid()) void this.light.raise();
    await this.fetchCode(!this.isCodeValid());
  }

  private async loadCardPayment(): Promise<void> {
    await this.cards.prefetchCards(true, this.destroyRef);
    if (this.cards.$list().length) {
      // Another try is for the card that was selected by then.
      this.selectedCardId.update((id) => id || this.cart.acquiringCardId || '');
      await this.loadCardCode();
    }
    await this.useRecurrentCard();
  }

  /** Without a choice the first card that may be charged serves; without one the customer is asked again. */
  private async useRecurrentCard(): Promise<void> {
    if (this.selectedCardId()) return;
    const cardId = this.cards.$list().find((card) => card.is_recurrent)?.id ?? null;
    if (cardId === this.selectedCardId()) return;
    this.selectedCardId.set(cardId);
    await this.loadCardCode();
  }

  private async loadCardCode(): Promise<void> {
    if (this.selectedCardId()) await this.fetchCode();
    else if (this.$cardPaymentEnabled()) await this.chooseCard();
  }

  private async chooseCard(): Promise<void> {
    const isChosen = await this.navigation.openAcquiringCardListModal({
      selectMode: true,
      selectedCardId: this.selectedCardId(),
      onlyRecurrent: true,
      fromOrderPage: true,
    });
    // A chooser that is open already answers with an empty record, which is no choice.
    if (isChosen !== true) return;
    // At once, so that the till can no longer charge the card before.
    this.selectedCardId.set(this.cart.acquiringCardId);
    await this.cards.prefetchCards(true, this.destroyRef);
    if (this.selectedCardId()) await this.fetchCode();
    else await this.useRecurrentCard();
  }

  private fetchCode(isShowLoading = true): Promise<void> {
    const cardId = this.selectedCardId();
    return this.codes.getCodeHtml({
      codeType: Number(cardId ? this.$codeTypePayment() : this.$codeTypeCommon()),
      cardId,
      destroyRef: this.destroyRef,
      isShowLoading,
    });
  }
}
