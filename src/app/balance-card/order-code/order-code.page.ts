import {
  Component,
  DestroyRef,
  OnInit,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { reasonOf } from '../../core/api/records/api-response-envelope';
import { ClockService } from '../../core/clock/clock.service';
import { NetworkStatus } from '../../core/codes/app-codes';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { NetworkStateService } from '../../core/network/network-state.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { CodeType, PaymentCodeOptions } from './order-code';
import { OrderCodeMessageComponent } from './order-code-message.component';
import { OrderCodeModalSkeletonComponent } from './order-code-modal-skeleton.component';
import { type IssuedCodes, OrderCodeStateService } from './order-code-state.service';
import { OrderCodeTemplateComponent } from './order-code-template.component';
import { ScreenLight } from './screen-light';

/** Longest time that a timer can be set for: beyond it, it goes off at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/**
 * What the customer holds up at the till: a code that charges what he has chosen. As long as that is on its way the one
 * for his account serves, which at least brings the bonuses.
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
  private readonly clockService = inject(ClockService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** The codes that charge the selected card. Gone with another choice, so that the till can't charge the last one. */
  private readonly $cardCodes = linkedSignal<string | null, IssuedCodes | null>({
    source: this.selectedCardId,
    computation: () => null,
  });
  private readonly $attempts = signal(0);
  /** Set by the first slow request, and kept: between two of them the line counts as good, and the code would go. */
  private readonly $isSlow = toSignal(
    inject(NetworkStateService)
      .networkStatus()
      .pipe(filter((status) => status === NetworkStatus.Slow)),
  );
  protected readonly commonCodes = this.orderCodeStateService.$commonCodes;
  /** The codes that charge what the customer has chosen. */
  private readonly asked = computed(() =>
    this.selectedCardId() === null ? this.commonCodes() : this.$cardCodes(),
  );
  protected readonly shown = computed(() => this.asked() ?? this.commonCodes());
  protected readonly isLoading = computed(() => {
    // On a slow line, the code for the account shows until the other one comes.
    const isEnough = this.asked() ?? (this.$isSlow() && this.shown());
    return this.$attempts() > 0 && !isEnough;
  });
  /** Why there is no code, or none for the card. */
  protected readonly problem = computed(() => (this.asked() ? '' : this.failure()));

  constructor() {
    const { $isAppInFront } = inject(ScreenLight);
    effect((onCleanup) => {
      this.orderCodeStateService.$isOnScreen.set(!!this.shown());
      onCleanup(() => this.orderCodeStateService.$isOnScreen.set(false));
    });
    effect((onCleanup) => {
      const left = (this.shown()?.goodUntil ?? Infinity) - this.clockService.now();
      // Timers stand still while the phone sleeps, so this one is set anew when the app is back.
      if (!$isAppInFront() || left > LONGEST_TIMER_MS) return;
      const timer = setTimeout(() => {
        this.$cardCodes.set(null);
        this.load();
      }, left);
      onCleanup(() => clearTimeout(timer));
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
    // The till may have read the code: then the card under this sheet shows the balance from before.
    if (this.shown()) this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
  }

  protected load(): void {
    void this.attempt(async () => {
      // One that is on the device already shows before a new one comes.
      await this.orderCodeStateService.recallCommonCodes();
      await (this.$cardPaymentSelected() ? this.loadCardPayment() : this.fetchCode());
    });
  }

  protected changeAcquiringCard(): void {
    void this.attempt(() => this.chooseCard());
  }

  private async attempt(step: () => Promise<void>): Promise<void> {
    this.failure.set('');
    this.$attempts.update((count) => count + 1);
    try {
      await step();
    } catch (error) {
      console.error('[OrderCodePage]', error);
      this.failure.set(reasonOf(error) || this.variablesStateService.getVariable('global.baseErrorText'));
    }
    this.$attempts.update((count) => count - 1);
  }

  private async loadCardPayment(): Promise<void> {
    await this.acquiringCardsStateService.prefetchCards(true, this.destroyRef);
    if (this.selectedCardId() === null) return this.fetchCode();
    // On another try the card stays selected, unless it has been removed meanwhile.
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
    this.selectedCardId.set(this.cartStateService.acquiringCardId);
    await this.acquiringCardsStateService.prefetchCards(true, this.destroyRef);
    // The till can only charge a saved card. Without one, there is no code until the customer chooses again.
    if (this.selectedCardId()) await this.fetchCode();
  }

  private async fetchCode(): Promise<void> {
    const cardId = this.selectedCardId();
    const codes = await this.orderCodeStateService.getCodeHtml({
      codeType: Number(cardId ? this.$codeTypePayment() : this.$codeTypeCommon()),
      cardId,
      inBackground: !!this.asked(),
    });
    // The customer may have chosen another card meanwhile.
    if (cardId && cardId === this.selectedCardId()) this.$cardCodes.set(codes);
  }
}
