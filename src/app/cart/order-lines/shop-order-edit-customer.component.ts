/*
 * Shows the customer's name and phone as one button, which opens the customer info modal. The
 * parent passes the heading and the name text, while the phone and both validity checks come from
 * the user info state. As long as the customer's data is on its way, both parts count as valid, so
 * the row is not marked as missing, and a part that has no usable value yet shows a skeleton.
 */
import { Component, inject, input } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderCustomerService } from './order-customer.service';

/** Whom the café or the courier can call. */
@Component({
  selector: 'app-shop-order-edit-customer',
  imports: [VarTextPipe],
  template: `
    @let isNameValid = $isOnItsWay() || orderParamsUserInfoStateService.checkValidFullName();
    @let isPhoneValid = $isOnItsWay() || orderParamsUserInfoStateService.checkValidPhone();
    <button
      type="button"
      class="row row-link value"
      [class.missing]="!isNameValid || !isPhoneValid"
      (click)="changeCustomerInfo()"
    >
      <span class="app-icon app-icon-user" aria-hidden="true"></span>
      <span class="row-text">
        <small>{{ contactHeader() }}</small>
        @if ($isOnItsWay() && !orderParamsUserInfoStateService.getFullName()) {
          <span class="skeleton"></span>
        } @else {
          <span [class.given]="isNameValid">{{ contactDescription() }}</span>
          <br />
        }
        @if ($isOnItsWay() && !orderParamsUserInfoStateService.checkValidPhone()) {
          <span class="skeleton"></span>
        } @else {
          <span [class.given]="isPhoneValid">
            {{
              orderParamsUserInfoStateService.getFormattedPhone() ||
                ('shop.order.editCustomer.textNoPhone' | var_text)
            }}
          </span>
        }
      </span>
    </button>
  `,
})
export class ShopOrderEditCustomerComponent {
  readonly contactHeader = input<string | null>(null);
  /**
   * The look of this text does not depend on its content: the "given" class follows the name check
   * in the state, so the parent has to pass a text that agrees with it.
   */
  readonly contactDescription = input<string | null>(null);

  protected readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  protected readonly $isOnItsWay = inject(OrderCustomerService).$isOnItsWay;
  private readonly navigationService = inject(NavigationService);

  protected changeCustomerInfo(): void {
    // No result is taken from the modal; the row shows whatever the state holds.
    void this.navigationService.openShopCustomerInfoModal();
  }
}
