/*
 * Hands a fixed set of text keys to the shared totals list and places a delivery row inside it
 * when $courierPrice yields a price. That value is false while the outside courier is off and
 * undefined when no service is named exactly 'Доставка'. The template tests it for truth, so a
 * price of 0 leaves the row out as well. A button in the row opens a modal that explains the
 * price.
 */
import { Component, computed, inject } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
import { TotalComponent } from '../total/total.component';
import { TotalsComponent } from '../total/totals.component';

/** What the customer pays. The price of an outside courier may still change, and says so. */
@Component({
  selector: 'app-shop-cart-totals',
  imports: [TotalComponent, TotalsComponent, VarTextPipe],
  template: `
    <app-totals [keys]="keys">
      @if ($courierPrice(); as price) {
        <div app-total [label]="'shop.cart.total.deliveryTitle' | var_text" [sum]="price">
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="'shop.cart.deliveryInformationModal.header' | var_text"
            (click)="openDeliveryInformationModal()"
          >
            <span class="app-icon app-icon-info-circle" aria-hidden="true"></span>
          </button>
        </div>
      }
    </app-totals>
  `,
  styles: `
    .icon-button {
      margin: -12px -4px;
      vertical-align: middle;

      .app-icon {
        font-size: 18px;
      }
    }
  `,
})
export class ShopCartTotalsComponent {
  private readonly navigationService = inject(NavigationService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  /**
   * These are keys of texts, not the texts themselves; `as const` keeps each value as a literal
   * type instead of a plain string.
   */
  protected readonly keys = {
    positions: 'shop.cart.total.positionsTitle',
    sum: 'shop.cart.total.orderAmount',
    discount: 'shop.cart.total.discountTitle',
    bonuses: 'shop.cart.total.payByBonusesTitle',
    result: 'shop.cart.total.totalAmount',
  } as const;
  /** Tills send it among the services, and know it by its name alone. */
  protected readonly $courierPrice = computed(
    () =>
      this.yandexDeliveryService.$isYaDeliveryEnabled() &&
      this.orderCartStateService.services.find(({ product }) => product.name === 'Доставка')?.amount,
  );

  /**
   * The description goes along as a text key. Nothing here depends on the modal's result, so the
   * promise is dropped with void.
   */
  protected openDeliveryInformationModal(): void {
    void this.navigationService.openDeliveryInformationModal(
      'shop.cart.deliveryInformationModal.description',
    );
  }
}
