import { Component, inject, input } from '@angular/core';
import type { CalcCartResponse, CartLine } from '../../core/api/records/cart';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
import { TotalComponent } from '../total/total.component';

/** How the backend comes to the sum that the customer pays. */
@Component({
  selector: 'app-shop-cart-totals',
  imports: [TotalComponent, VarTextPipe],
  template: `
    @let cart = calcedCart();
    <dl class="totals">
      <div>
        <dt>{{ 'shop.cart.total.positionsTitle' | var_text }}</dt>
        <dd>{{ totalPosition() }}</dd>
      </div>
      <div app-total [label]="'shop.cart.total.orderAmount' | var_text" [sum]="cart.purchaseAmount"></div>
      @if (cart.discountQuorvane) {
        <div
          app-total
          [label]="'shop.cart.total.discountTitle' | var_text"
          [sum]="-cart.discountQuorvane"
        ></div>
      }
      @if (cart.writeOffBonus) {
        <div
          app-total
          [label]="'shop.cart.total.payByBonusesTitle' | var_text"
          [sum]="-cart.writeOffBonus"
        ></div>
      }
      @for (service of services(); track service.product.id) {
        <div app-total [label]="service.product.name + ':'" [sum]="service.amount"></div>
      }
      @if (yandexDeliveryService.$isYaDeliveryEnabled() && yaDeliveryPrice()) {
        <div app-total [label]="'shop.cart.total.deliveryTitle' | var_text" [sum]="yaDeliveryPrice()">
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
      <div
        app-total
        class="result"
        [label]="'shop.cart.total.totalAmount' | var_text"
        [sum]="cart.paymentAmount"
      ></div>
    </dl>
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
  readonly calcedCart = input.required<CalcCartResponse>();
  readonly totalPosition = input(0);
  /** What the order costs beside the food. */
  readonly services = input<readonly CartLine[]>([]);
  readonly yaDeliveryPrice = input(0);

  protected readonly yandexDeliveryService = inject(YandexDeliveryService);
  private readonly navigationService = inject(NavigationService);

  protected openDeliveryInformationModal(): void {
    void this.navigationService.openDeliveryInformationModal(
      'shop.cart.deliveryInformationModal.description',
    );
  }
}
