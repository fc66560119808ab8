/*
 * Asks the backend which sale point serves an address on a given day and writes the answer into
 * the shared order state. The way leads from the question through the customer's confirmation to
 * the takeover, and a loading flag stays up meanwhile. The caller passes `isOvertaken`, which has
 * to be asked again after every wait, because a later choice may have begun by then. A failed
 * question ends in an order without a sale point, unless the customer has it repeated.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { isConnectionWarning } from '../../core/api/records/api-response-envelope';
import {
  type DeliveryAddress,
  type NearestSalePointResult,
  readNearestSalePoint,
} from '../../core/api/records/sale-point';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { formatOrderTimeAll } from '../../state/working-hours/format-order-time-all';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
import { formatDeliveryDay } from './format-delivery-day';

/** How long prices and hours take to follow the address: those on screen are marked as old until then. */
const SETTLING_MS = 250;

/** Finds who delivers to an address and when, and takes it over into the order. */
@Injectable({ providedIn: 'root' })
export class NearestSalePointService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly cartStore = inject(CartStore);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  /**
   * False when the order cannot go there. An address that could not be asked about is taken, but as one that nobody
   * serves. Once a later choice has overtaken this one, nothing is shown and nothing changed.
   */
  async getNearestSalePoint(
    address: DeliveryAddress,
    date: Date | null,
    isOvertaken: () => boolean,
  ): Promise<boolean> {
    this.orderDateTimeStateService.setIsLoadingNearestSalePoint(true);
    try {
      const answer = await this.ask(address, date);
      // Asked twice on purpose: first so that an overtaken choice shows no message, then again
      // because `confirm` may wait for the customer to close one, and another address may be
      // chosen meanwhile.
      const isAccepted = !isOvertaken() && (await this.confirm(answer)) && !isOvertaken();
      if (isAccepted) this.takeOver(answer);
      // The result is returned without waiting for this timer. An overtaken call leaves the flag
      // alone, since it then belongs to the later choice, which may still be loading.
      setTimeout(
        () => isOvertaken() || this.orderDateTimeStateService.setIsLoadingNearestSalePoint(false),
        SETTLING_MS,
      );
      return isAccepted;
    } catch (failure) {
      if (isOvertaken()) return false;
      console.error('[setDeliveryAddress] Error:', failure);
      // Lowered at once, without the settling pause, because the message that follows waits for
      // the customer.
      this.orderDateTimeStateService.setIsLoadingNearestSalePoint(false);
      // Where only the connection failed, the shop may well deliver.
      const answer = isConnectionWarning(failure)
        ? await this.alertService.error(failure, true)
        : await this.alertService.alert('', this.variablesStateService.getVariable('order.noDelivery.text'));
      if (isOvertaken()) return false;
      // Starts from the beginning, with the flag raised again and the same `isOvertaken`, so a
      // repeated question can still be overtaken.
      if (answer === 'repeat') return this.getNearestSalePoint(address, date, isOvertaken);
      this.orderSalePointStateService.setDeliverySalePointId(null);
      this.orderSalePointStateService.setIsSalePointWork(false);
      return true;
    }
  }

  private async ask(address: DeliveryAddress, date: Date | null): Promise<NearestSalePointResult> {
    const { brandId } = this.orderSalePointStateService;
    const { isBrandsEnabled } = this.shopSettingsStateService.$settings();
    // Spreading a falsy value adds nothing, so brand and day are left out of the request when they
    // don't apply. The day is counted with the offset held in the order state: 22:30 UTC on 1 May
    // with an offset of 3 is 01:30 on 2 May, and is sent as the 2nd at midnight.
    const answer = await this.apiService.getNearestSalePoint({
      address_id: address.id,
      ...(isBrandsEnabled && brandId && { brand_id: brandId }),
      ...(date && { delivery_time: formatDeliveryDay(date, this.orderDateTimeStateService.timezoneOffset) }),
    });
    return readNearestSalePoint(answer);
  }

  /**
   * The backend's warning is only shown and refuses nothing; the cart alone decides. An answer
   * without a sale point is put to the cart as an empty id.
   */
  private async confirm({ error_description: warning, result }: NearestSalePointResult): Promise<boolean> {
    if (warning && !this.yandexDeliveryService.$isYaDeliveryEnabled()) await this.alertService.error(warning);
    if (this.cartStore.isDeliveryActualSalePoint(result?.id ?? '')) return true;
    await this.alertService.error(this.variablesStateService.getVariable('salePointDelivery.notSupported'));
    return false;
  }

  /**
   * Has no `await`, so nothing can overtake it between the last check in `getNearestSalePoint` and
   * the final write.
   */
  private takeOver({ result }: NearestSalePointResult): void {
    const isCourier = this.yandexDeliveryService.$isYaDeliveryEnabled();
    this.orderSalePointStateService.setDeliverySalePointId(result?.id ?? null);
    // With courier delivery the order counts as served even when the answer names no sale point.
    this.orderSalePointStateService.setIsSalePointWork(!!result?.id || isCourier);
    this.orderDateTimeStateService.setNearestDeliveryTime(
      (!isCourier && result?.nearest_delivery_time) || null,
    );
    // For a courier the time zone and order hours already in the state stay as they were.
    if (isCourier) return;
    this.orderDateTimeStateService.setTimezoneOffset(result?.timezone_offset ?? null);
    this.orderDateTimeStateService.setDeliverySalePointOrderTime(formatOrderTimeAll(result?.order_time_all));
  }
}
