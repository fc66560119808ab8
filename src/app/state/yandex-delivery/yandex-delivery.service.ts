import { Injectable, inject } from '@angular/core';
import { YandexDeliveryFlagService } from '../../core/api/yandex-delivery-flag.service';
import {
  ChangeTimeMode,
  DeliveryCalculationServiceType,
  DeliveryTimeOption,
} from '../../core/codes/order-time';
import { AppSettingsStateService } from '../app-settings/app-settings-state.service';
import { DeliveryOverrideFlagService } from '../delivery-override/delivery-override-flag.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { ShowCase } from '../shop-settings/shop-settings';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';

/**
 * Finds out whether an outside courier service prices and carries the delivery. Then the order needs no
 * sale point that serves the address, and it can only come as soon as possible.
 */
@Injectable({ providedIn: 'root' })
export class YandexDeliveryService {
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly deliveryOverrideFlagService = inject(DeliveryOverrideFlagService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  readonly $isYaDeliveryEnabled = inject(YandexDeliveryFlagService).$isYaDeliveryEnabled;

  isYaDelivery(): boolean {
    return this.$isYaDeliveryEnabled() && this.orderTypeStateService.isDelivery;
  }

  getChangeTimeModeByOrderType(): ChangeTimeMode {
    if (this.isYaDelivery()) return ChangeTimeMode.YANDEX;
    return this.deliveryOverrideFlagService.isNeedOverride
      ? ChangeTimeMode.DATE_ONLY
      : ChangeTimeMode.INTERVAL;
  }

  setIsYandexDeliveryEnable(showCaseId: string | null): void {
    const { isSalepointAutodetecting, showCases } = this.shopSettingsStateService.$settings();
    const showCase = this.appSettingsStateService.isMonoShowCase
      ? showCases.at(0)
      : showCases.find(({ id }) => id === showCaseId);

    if (isSalepointAutodetecting && showCase?.delivery_time_option === DeliveryTimeOption.NEAREST) {
      this.setIsEnableByCalculationServices(showCase);
    } else {
      this.$isYaDeliveryEnabled.set(false);
    }
  }

  setIsEnableByCalculationServices({ delivery_calculation_services_id: serviceId }: ShowCase): void {
    const { deliveryCalculationServices } = this.shopSettingsStateService.$settings();
    const service = deliveryCalculationServices.find(({ id }) => id === serviceId);
    this.$isYaDeliveryEnabled.set(service?.type === DeliveryCalculationServiceType.YANDEX);
  }
}
