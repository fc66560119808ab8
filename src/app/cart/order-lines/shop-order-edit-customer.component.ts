import { Component, inject, input } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';

/** Whom the café or the courier can call. */
@Component({
  selector: 'app-shop-order-edit-customer',
  imports: [VarTextPipe],
  template: `
    @let isNameValid = customer.checkValidFullName();
    @let isPhoneValid = customer.checkValidPhone();
    <button
      type="button"
      class="row row-link value"
      [class.missing]="!isNameValid || !isPhoneValid"
      (click)="changeCustomerInfo()"
    >
      <span class="app-icon app-icon-user" aria-hidden="true"></span>
      <span class="row-text">
        <small>{{ contactHeader() }}</small>
        <span [class.given]="isNameValid">{{ contactDescription() }}</span>
        <br />
        <span [class.given]="isPhoneValid">
          {{ customer.getFormattedPhone() || ('shop.order.editCustomer.textNoPhone' | var_text) }}
        </span>
      </span>
    </button>
  `,
})
export class ShopOrderEditCustomerComponent {
  readonly contactHeader = input<string | null>(null);
  readonly contactDescription = input<string | null>(null);

  protected readonly customer = inject(OrderParamsUserInfoStateService);
  private readonly navigation = inject(NavigationService);

  protected changeCustomerInfo(): void {
    void this.navigation.openShopCustomerInfoModal();
  }
}
