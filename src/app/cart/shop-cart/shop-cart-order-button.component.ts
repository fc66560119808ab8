import { Component, inject, input, signal } from '@angular/core';
import { AuthService } from '../../core/auth/auth.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { MobileOrderService } from '../../order-options/table/mobile-order.service';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { ShopOrderFooterComponent } from '../shop-order-footer/shop-order-footer.component';

/** Leads on to the checkout, and says what the customer will pay there. */
@Component({
  selector: 'app-shop-cart-order-button',
  imports: [ShopOrderFooterComponent],
  template: `
    <app-shop-order-footer
      [disabled]="disabled()"
      [isWaiting]="$isWaiting() || cartState.loadingOrder"
      (placeOrderEvent)="onClick()"
    />
  `,
  styles: ':host { display: contents }',
})
export class ShopCartOrderButtonComponent {
  readonly disabled = input(false);

  private readonly alerts = inject(AlertService);
  private readonly auth = inject(AuthService);
  private readonly metrica = inject(MetricaService);
  private readonly mobileOrder = inject(MobileOrderService);
  private readonly navigation = inject(NavigationService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly texts = inject(VariablesStateService);
  /** An order on its way keeps the button busy, too: its customer may have gone back here meanwhile. */
  protected readonly cartState = inject(CartStateService);
  protected readonly $isWaiting = signal(false);

  /** The price of the last tap may still be on its way, and could end the order. */
  protected async onClick(): Promise<void> {
    if (this.$isWaiting()) return;
    this.$isWaiting.set(true);
    try {
      await this.cartState.priced();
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
