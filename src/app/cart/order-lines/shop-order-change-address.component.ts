/*
 * Shows where the order goes as a line that opens the matching list when tapped. The parent passes
 * in the description and says whether the address is invalid, while the header comes from the
 * shared text service. Once the list is closed, OrderChangesService waits for the place to count
 * and then brings payment flow, time and price in line with it. That service isn't provided in
 * root, so the component needs a parent that provides it.
 */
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
        <small>{{ orderParamsAndPageService.getAddressHeader() }}</small>
        @if (addressDescription() === null) {
          <span class="skeleton"></span>
        } @else if (isInvalidAddress() && !cartStore.isAddressEmpty) {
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
  /**
   * Handed on unchanged to the recalculation of the cart that follows a change of place.
   */
  readonly location = input<RecalcCartLocation>(RecalcCartLocation.DEFAULT);
  /**
   * Marks the line as missing. If there is an address all the same, the template keeps it visible
   * and adds the text that there is no delivery; with an empty address the description stands
   * alone.
   */
  readonly isInvalidAddress = input(false);
  /** Nothing while it is on its way. */
  readonly addressDescription = input<string | null>(null);

  private readonly orderChangesService = inject(OrderChangesService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  protected readonly cartStore = inject(CartStore);
  protected readonly orderParamsAndPageService = inject(OrderParamsAndPageService);

  /** Both sheets close only once the order goes to what was chosen there. */
  protected async changeAddress(): Promise<void> {
    // Read at the tap, so the list fits the type that is set at that moment.
    if (this.orderTypeStateService.isDelivery) {
      await this.navigationService.openDeliveryAddressListModal({ selectMode: true });
    } else {
      await this.navigationService.openOrderSalePointListModal();
    }
    // Called whether or not another place was chosen, since the sheets don't report it here. The
    // service logs failures of the update itself, so they don't reject this promise.
    await this.orderChangesService.changePlace(this.location());
  }
}
