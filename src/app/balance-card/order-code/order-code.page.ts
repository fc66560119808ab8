import { Component, DestroyRef, OnInit, computed, effect, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { reasonOf } from '../../core/api/records/api-response-envelope';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { NetworkStateService } from '../../core/network/network-state.service';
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

/**
 * How long before the end of a code the next one is asked for. By then it has come, or nobody waits for it any more.
 */
const RENEWAL_MS = 10_000;

/**
 * What the customer holds up at the till: a code that charges what he has chosen, for as long as the till takes it. In
 * its place he sees that a new one is on its way, and after a few seconds why there is none and what he can do.
 */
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
  /** The card to charge: null for none, and empty until it is known which. */
  protected readonly selectedCardId = signal<string | null>(null);
  private readonly failure = signal('');
  private readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  private readonly cartStateService = inject(CartStateService);
  private readonly orderCodeStateService = inject(OrderCodeStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly light = inject(ScreenLight);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);

  private readonly isRecalling = signal(false);
  /** The codes that charge what the customer has chosen. */
  private readonly asked = computed(() => {
    const cardId = this.selectedCardId();
    const codes =
      cardId === null ? this.orderCodeStateService.$commonCodes() : this.orderCodeStateService.$cardCodes();
    return codes?.cardId === cardId ? codes : null;
  });
  protected readonly isLoading = computed(
    () =>
      !this.asked() &&
      (this.isRecalling() ||
        this.acquiringCardsStateService.$loading() ||
        this.orderCodeStateService.$loading()),
  );
  /** Where there is none that charges the card, the common code still brings the bonuses. */
  protected readonly shown = computed(() => this.asked() ?? this.orderCodeStateService.$commonCodes());
  /** Why there is no code, or none for the card. */
  protected readonly problem = computed(() => (this.asked() ? '' : this.failure()));

  constructor() {
    effect((onCleanup) => {
      const codes = this.shown();
      if (!codes) return;
      const left = this.orderCodeStateService.timeLeft(codes);
      const timers = [left - RENEWAL_MS, Math.max(left, 0)]
        .filter((wait) => wait >= 0)
        .map((wait) => setTimeout(() => this.renew(), wait));
      onCleanup(() => timers.forEach(clearTimeout));
    });
    const isCodeShown = computed(() => !!this.shown());
    effect(() => {
      if (isCodeShown()) void this.light.raise();
    });
    const listening = inject(AppPlugin).addListener('appStateChange', ({ isActive }) => {
      // The timer stood still in the background.
      if (isActive) this.catchUp();
    });
    inject(NetworkStateService)
      .returned()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.catchUp());
    this.destroyRef.onDestroy(() => {
      void listening.then((listener) => listener.remove());
      this.orderCodeStateService.forgetCardCodes();
    });
  }

  ngOnInit(): void {
    if (this.$cardPaymentSelected()) this.selectedCardId.set('');
    this.load();
  }

  ionViewWillEnter(): void {
    void this.metricaService.trackOpenQr();
  }

  ionViewWillLeave(): void {
    void this.light.restore();
    // The till may have read the code: then the card under this sheet shows the balance from before.
    if (this.shown()) this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
  }

  protected load(): void {
    void this.attempt(async () => {
      await this.recallCommonCodes();
      await (this.$cardPaymentSelected() ? this.loadCardPayment() : this.fetchCode());
    });
  }

  protected changeAcquiringCard(): void {
    void this.attempt(() => this.chooseCard());
  }

  private catchUp(): void {
    if (this.isLoading()) return;
    if (this.problem()) this.load();
    else if (!this.hasCode()) this.renew();
  }

  private renew(): void {
    void this.attempt(() => this.fetchCode());
  }

  private async attempt(step: () => Promise<void>): Promise<void> {
    this.failure.set('');
    try {
      await step();
    } catch (error) {
      console.error('[OrderCodePage]', error);
      // With a code the customer has what he needs, and a new one is asked for before it runs out.
      if (this.hasCode()) return;
      this.failure.set(reasonOf(error) || this.variablesStateService.getVariable('global.baseErrorText'));
    }
  }

  /** One that charges what was chosen, and that the till still takes. */
  private hasCode(): boolean {
    this.orderCodeStateService.dropOldCodes();
    return !!this.asked();
  }

  /** Others are waiting behind the customer: a code that is on the device already shows before a new one comes. */
  private async recallCommonCodes(): Promise<void> {
    this.isRecalling.set(true);
    try {
      await this.orderCodeStateService.recallCommonCodes();
    } finally {
      this.isRecalling.set(false);
    }
  }

  private async loadCardPayment(): Promise<void> {
    await this.acquiringCardsStateService.prefetchCards(true, this.destroyRef);
    if (this.selectedCardId() === null) return this.fetchCode();
    // Another try is for the card that was selected by then. Whichever it is, it may have been removed since.
    this.selectedCardId.update(
      (id) => this.findSaved(id) ?? this.findSaved(this.cartStateService.acquiringCardId) ?? '',
    );
    if (this.acquiringCardsStateService.$list().length) await this.loadCardCode();
    await this.useRecurrentCard();
  }

  private findSaved(cardId: string | null): string | undefined {
    return this.acquiringCardsStateService.$list().find(({ id }) => id === cardId)?.id;
  }

  /** Without a choice the first card that may be charged serves; without one the customer is asked again. */
  private async useRecurrentCard(): Promise<void> {
    if (this.selectedCardId()) return;
    const cardId = this.acquiringCardsStateService.$list().find((card) => card.is_recurrent)?.id ?? null;
    if (cardId === this.selectedCardId()) return;
    this.selectedCardId.set(cardId);
    await this.loadCardCode();
  }

  private async loadCardCode(): Promise<void> {
    if (this.selectedCardId()) await this.fetchCode();
    else if (this.$cardPaymentEnabled()) await this.chooseCard();
  }

  private async chooseCard(): Promise<void> {
    const isChosen = await this.navigationService.openAcquiringCardListModal({
      selectMode: true,
      selectedCardId: this.selectedCardId(),
      onlyRecurrent: true,
      fromOrderPage: true,
    });
    // A chooser that is open already answers with an empty record, which is no choice.
    if (isChosen !== true) return;
    // At once, so that the till can no longer charge the card before.
    this.selectedCardId.set(this.cartStateService.acquiringCardId);
    await this.acquiringCardsStateService.prefetchCards(true, this.destroyRef);
    // Another card than the saved ones is none that a till could charge: until he chooses again, none is.
    if (this.selectedCardId()) await this.fetchCode();
  }

  private fetchCode(): Promise<void> {
    const cardId = this.selectedCardId();
    return this.orderCodeStateService.getCodeHtml({
      // A single code of no known type can still be typed in.
      codeType: Number(cardId ? this.$codeTypePayment() : this.$codeTypeCommon()) || CodeType.NUMBERING,
      cardId,
      destroyRef: this.destroyRef,
      // A code that is still good stays until the new one is there.
      isShowLoading: !this.hasCode(),
    });
  }
}
