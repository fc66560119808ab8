import { Component, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons/components';
import { cartOutline } from 'ionicons/icons';
import { filter, firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/auth/auth.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { MobileOrderService } from '../../order-options/table/mobile-order.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';

/** Leads on to the checkout, and says what the customer will pay there. */
@Component({
  selector: 'app-shop-cart-order-button',
  imports: [IonIcon, PricePipe, VarTextPipe],
  template: `
    <button type="button" class="button button-main sum-button" [disabled]="disabled()" (click)="onClick()">
      @if ($isWaiting()) {
        <span class="wait"></span>
      } @else {
        <ion-icon name="cart-outline" aria-hidden="true" />
      }
      {{ 'shop.cart.checkoutLabel' | var_text }}
      @if (paymentAmount() !== undefined) {
        <b [class.renewing]="cartState.loading">{{ paymentAmount() | price }}</b>
      }
    </button>
  `,
  host: { class: 'sheet-footer' },
})
export class ShopCartOrderButtonComponent {
  readonly disabled = input(false);
  readonly paymentAmount = input<number>();

  protected readonly cartState = inject(CartStateService);
  private readonly alerts = inject(AlertService);
  private readonly auth = inject(AuthService);
  private readonly metrica = inject(MetricaService);
  private readonly mobileOrder = inject(MobileOrderService);
  private readonly navigation = inject(NavigationService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly texts = inject(VariablesStateService);
  protected readonly $isWaiting = signal(false);

  constructor() {
    addIcons({ cartOutline });
  }

  /** The price of the last tap may still be on its way, and could end the order. */
  protected async onClick(): Promise<void> {
    if (this.$isWaiting()) return;
    this.$isWaiting.set(true);
    try {
      await firstValueFrom(this.cartState.loading$.pipe(filter((isLoading) => !isLoading)));
      if (this.cartState.calcedCart.canOrder) await this.goToShopCartOrder();
    } finally {
      this.$isWaiting.set(false);
    }
  }

  private async goToShopCartOrder(): Promise<void> {
    if (!(await this.mobileOrder.isAllowToPay())) return;
    const { sum } = this.orderCart;
    if (sum <= 0) {
      await this.alerts.error(this.texts.getVariable('showCartPage.error.zeroOrderSum'));
    } else if (this.auth.isLogged) {
      void this.metrica.trackOpenCheckout(sum);
      await this.navigation.shopOrder();
    } else if (await this.navigation.openLoginModal()) {
      await this.navigation.shopOrder();
    }
  }
}
