/*
 * Puts the order button into the cart and decides what a press leads to. A press first waits for
 * the pending price, then checks that the cart can be ordered, that paying is allowed and that the
 * sum is above zero; after that a logged-in customer goes to the checkout, and a guest gets there
 * by way of the login. A signal keeps the button waiting for the whole of that path.
 */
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
      [isWaiting]="$isWaiting() || cartStateService.loadingOrder"
      (placeOrderEvent)="onClick()"
    />
  `,
  styles: ':host { display: contents }',
})
export class ShopCartOrderButtonComponent {
  readonly disabled = input(false);

  private readonly alertService = inject(AlertService);
  private readonly authService = inject(AuthService);
  private readonly metricaService = inject(MetricaService);
  private readonly mobileOrderService = inject(MobileOrderService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  /** An order on its way keeps the button busy, too: its customer may have gone back here meanwhile. */
  protected readonly cartStateService = inject(CartStateService);
  protected readonly $isWaiting = signal(false);

  /** Waits for the price of the last tap, after which the cart may no longer be orderable. */
  protected async onClick(): Promise<void> {
    // The flag is set before the first await, so a second click finds it set even if the button
    // has not been drawn anew yet.
    if (this.$isWaiting()) return;
    this.$isWaiting.set(true);
    try {
      await this.cartStateService.priced();
      if (this.cartStateService.calcedCart.canOrder) await this.goToShopCartOrder();
    } finally {
      // Runs after a failure as well, which would otherwise leave the button waiting for good. The
      // login and the alert are awaited, too, so the flag also covers them.
      this.$isWaiting.set(false);
    }
  }

  private async goToShopCartOrder(): Promise<void> {
    if (!(await this.mobileOrderService.isAllowToPay())) return;
    // Read only after the waits, so it is the sum as it stands now and not that of the click.
    const { sum } = this.orderCartStateService;
    if (sum <= 0) {
      await this.alertService.error(
        this.variablesStateService.getVariable('showCartPage.error.zeroOrderSum'),
      );
    } else if (this.authService.isLogged) {
      // Not awaited, so that counting the visit does not hold up the way to the checkout.
      void this.metricaService.trackOpenCheckout(sum);
      await this.navigationService.shopOrder();
    } else if (await this.navigationService.openLoginModal()) {
      await this.navigationService.shopOrder();
    }
  }
}
