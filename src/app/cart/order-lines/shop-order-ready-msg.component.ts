/*
 * Shows one line about when the order can be picked up, or nothing at all, depending on the
 * override flag and the shop's delivery type.
 */
import { Component, computed, inject } from '@angular/core';
import { DeliveryTimeType } from '../../core/codes/order-time';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { DeliveryOverrideFlagService } from '../../state/delivery-override/delivery-override-flag.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

/**
 * A delivery type without an entry here would give undefined, and the template would leave the row
 * out.
 */
const messageKeys = {
  [DeliveryTimeType.INTERVAL]: 'shop.order.takeOrder.inWorkingTimeMessage',
  [DeliveryTimeType.TIME]: 'shop.order.takeOrder.readyInMessage',
};

/** Where the showcase decides how the order is made, it also decides when it can be picked up. */
@Component({
  selector: 'app-shop-order-ready-msg',
  imports: [VarTextPipe],
  template: `
    @if ($messageKey(); as key) {
      <p class="row">
        <span class="app-icon app-icon-information" aria-hidden="true"></span>
        <span class="row-text">
          <small>{{ key | var_text }}</small>
        </span>
      </p>
    }
  `,
})
export class ShopOrderReadyMsgComponent {
  private readonly deliveryOverrideFlagService = inject(DeliveryOverrideFlagService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  protected readonly $messageKey = computed(() => {
    const deliveryType = this.shopSettingsStateService.$deliveryType();
    return this.deliveryOverrideFlagService.isNeedOverride && deliveryType && messageKeys[deliveryType];
  });
}
