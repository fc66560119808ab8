/*
 * Shows the price of the cart on a button that leads there, and hides the button at 0. The local
 * sum, corrected by the last known difference to the backend's price, gives `$sum`; an effect then
 * moves `$shownSum` towards it in ticks. A tap goes to the cart only after the address and the
 * permission to pay are settled.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { KeyboardPlugin } from '../../core/platform/keyboard.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { MobileOrderService } from '../../order-options/table/mobile-order.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { roundToHundredths } from '../../state/library/round';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderService } from '../../state/order/order.service';
import { LeaveSearchDirective } from '../leave-search.directive';

const TICK_MS = 100;
/**
 * A long way takes ten ticks, so about a second, however large the sum.
 */
const STEPS = 10;

/** What the cart costs, over the end of a list, and the way to it. */
@Component({
  selector: 'app-shop-cart-button',
  imports: [PricePipe, VarTextPipe],
  template: `
    <!-- Said once for each change, and not while the number runs. -->
    <output class="unseen">{{ $sum() ? 'В корзине: ' + ($sum() | price) : '' }}</output>
    @if ($shownSum()) {
      <button
        type="button"
        class="cart-button"
        [class.new]="$isNew()"
        [class.raised]="$isKeyboardShown()"
        (click)="openCart()"
      >
        <span class="app-icon app-icon-{{ icon() }}" aria-hidden="true"></span>
        <div>
          {{ textKey() | var_text }} <b>{{ $shownSum() | price }}</b>
        </div>
      </button>
    }
  `,
  styleUrl: './shop-cart-button.component.scss',
  hostDirectives: [{ directive: LeaveSearchDirective, inputs: ['isSearchFocus'] }],
})
export class ShopCartButtonComponent {
  readonly icon = input('shop-cart');
  readonly textKey = input('shop.cart.checkoutLabel');

  private readonly cartStore = inject(CartStore);
  private readonly keyboard = inject(KeyboardPlugin);
  private readonly mobileOrderService = inject(MobileOrderService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderService = inject(OrderService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly cartStateService = inject(CartStateService);

  /**
   * What the backend reckons otherwise than this device. It holds until the next price, since the delivery or a
   * present stays in the cart when the customer takes one dish more.
   */
  private readonly $difference = linkedSignal({
    source: computed(() => this.cartStateService.calcedCart),
    // Only a new `calcedCart` starts this again. The local sum and `loading` are read untracked,
    // or the difference would be reckoned anew with each dish and always cancel it.
    computation: ({ purchaseAmount, paymentAmount }) =>
      untracked(() => {
        const price = purchaseAmount || paymentAmount;
        // A price that comes while another is loading isn't compared with the local sum, which may
        // already be ahead of it.
        if (price && !this.cartStateService.loading) return price - this.orderCartStateService.sum;
        // Without a price to compare, the services are taken off: a sum of 500 with a delivery of
        // 150 shows as 350.
        return -this.orderCartStateService.services.reduce((total, { sum }) => total + sum, 0);
      }),
  });
  protected readonly $sum = computed(() => {
    const { sum: localSum } = this.orderCartStateService;
    // Rounded because adding fractions leaves tiny remainders. With a difference of -200, a local
    // sum of 850 gives 650.
    const sum = roundToHundredths(localSum + this.$difference());
    // Without this, removing a present could leave a sum of 0 or less.
    return localSum && sum > 0 ? sum : localSum;
  });
  /**
   * Starts at the present sum, so a button that is created over a filled cart doesn't run up from
   * 0.
   */
  protected readonly $shownSum = signal(untracked(this.$sum));
  /** It has come over a list in which a finger may still be tapping. */
  protected readonly $isNew = signal(false);
  protected readonly $isKeyboardShown = signal(false);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect((onCleanup) => {
      // The only signal that this effect follows.
      const sum = this.$sum();
      // No running number while the page opens: the sum has changed on another one.
      const isPageOpening = host.closest('.ion-page-hidden, .ion-page-invisible');
      // Returns before a timer exists; the one of the previous run has already been cleared by its
      // cleanup.
      if (isPageOpening) return this.$shownSum.set(sum);
      const timer = this.runTo(sum);
      // When the sum changes midway, the old timer stops and the new run goes on from the number
      // then shown. It also stops with the component.
      onCleanup(() => clearInterval(timer));
    });
    if (inject(PlatformService).isNativePlatform()) void this.followKeyboard(inject(DestroyRef));
  }

  protected async openCart(): Promise<void> {
    if (this.cartStore.isAddressEmpty) {
      await this.orderService.setupOrderType();
      await this.orderService.setupAddress();
      // The customer may have closed the choice without an address; then the tap leads nowhere.
      if (this.cartStore.isAddressEmpty) return;
    }
    if (!(await this.mobileOrderService.isAllowToPay())) return;
    await this.navigationService.shopCart();
  }

  /** The number runs to its new value, so that the customer sees it change without looking for it. */
  private runTo(sum: number): ReturnType<typeof setInterval> | undefined {
    // Untracked, since the calling effect would otherwise start again at each tick.
    const shown = untracked(this.$shownSum);
    if (!shown) this.$isNew.set(true);
    const distance = sum - shown;
    if (Math.abs(distance) < 1) {
      this.$shownSum.set(sum);
      return undefined;
    }
    // At least 1 a tick, as a smaller step could be rounded away and never arrive. A distance of
    // 350 gives steps of 35, one of 5 gives five steps of 1.
    const step = Math.sign(distance) * Math.max(Math.abs(distance) / STEPS, 1);
    const timer = setInterval(() => {
      // Whole numbers on the way; the last step sets the exact sum, such as 350.4.
      const next = Math.round(this.$shownSum() + step);
      // Rounding may carry the number past the sum, so it's compared by direction and not for
      // equality.
      const isThere = step > 0 ? next >= sum : next <= sum;
      this.$shownSum.set(isThere ? sum : next);
      if (isThere) clearInterval(timer);
    }, TICK_MS);
    return timer;
  }

  private async followKeyboard(destroyRef: DestroyRef): Promise<void> {
    const listeners = await Promise.all([
      this.keyboard.addListener('keyboardWillShow', () => this.$isKeyboardShown.set(true)),
      this.keyboard.addListener('keyboardWillHide', () => this.$isKeyboardShown.set(false)),
    ]);
    const stop = () => listeners.forEach((listener) => void listener.remove());
    // The component can be destroyed while the listeners are still being added; then they have to
    // be removed here.
    if (destroyRef.destroyed) stop();
    else destroyRef.onDestroy(stop);
  }
}
