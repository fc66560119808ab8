import { Component, inject, input } from '@angular/core';
import { RecalcCartLocation } from '../../core/codes/app-codes';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderChangesService } from './order-changes.service';
import { OrderParamsAndPageService } from './order-params-and-page.service';

/** Where the order goes, or where the customer picks it up. */
@Component({
  selector: 'app-shop-order-change-address',
  imports: [VarTextPipe],
  template: `
    <button
      type="button"
      class="row row-link value"
      [class.missing]="isInvalidAddress()"
      (click)="changeAddress()"
    >
      <span class="app-icon app-icon-placeholder" aria-hidden="true"></span>
      <span class="row-text">
        <small>{{ orderParams.getAddressHeader() }}</small>
        @if (addressDescription() === null) {
          <span class="skeleton"></span>
        } @else if (isInvalidAddress() && !cart.isAddressEmpty) {
          <span class="given">{{ addressDescription() }}</span>
          <br />
          {{ 'order.noDelivery.text' | var_text }}
        } @else {
          {{ addressDescription() }}
        }
      </span>
    </button>
  `,
})
export class ShopOrderChangeAddressComponent {
  readonly location = input<RecalcCartLocation>(RecalcCartLocation.DEFAULT);
  readonly isInvalidAddress = input(false);
  /** Nothing while it is on its way. */
  readonly addressDescription = input<string | null>(null);

  private readonly changes = inject(OrderChangesService);
  private readonly navigation = inject(NavigationService);
  private readonly orderType = inject(OrderTypeStateService);
  protected readonly cart = inject(CartStore);
  protected readonly orderParams = inject(OrderParamsAndPageService);

  /** Both sheets close only once the order goes to what was chosen there. */
  protected async changeAddress(): Promise<void> {
    if (this.orderType.isDelivery) {
      await this.navigation.openDeliveryAddressListModal({ selectMode: true });
    } else {
      await this.navigation.openOrderSalePointListModal();
    }
    await this.changes.changePlace(this.location());
  }
}
