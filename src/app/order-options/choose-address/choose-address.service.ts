import { Injectable, inject } from '@angular/core';
import type { DeliveryAddress, SalePoint } from '../../core/api/records/sale-point';
import { AppStateService } from '../../core/app-state/app-state.service';
import { ClockService } from '../../core/clock/clock.service';
import { MarketingGoal } from '../../core/codes/marketing';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { SettingsService } from '../../core/storage/settings.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { SalePointHoursService } from '../../state/cart-store/sale-point-hours.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
import { DeliveryAddressService } from './delivery-address.service';
import { LastChoice } from '../../core/async/last-choice';
import { NearestSalePointService } from './nearest-sale-point.service';

/** Each is remembered apart for every city or brand. */
interface RememberedPlaces {
  lastDeliveryAddresses: DeliveryAddress;
  lastSalePoints: SalePoint;
}
export type StoragePointKind = keyof RememberedPlaces;

/** What is chosen without a brand is remembered under this key. */
const NO_BRAND = String(null);

/**
 * Where the customer's orders go, and where they went the last time. Everything that chooses a place does it here.
 * The last tap wins: what was chosen before it and is still being asked about is given up.
 */
@Injectable({ providedIn: 'root' })
export class ChooseAddressService {
  private readonly appStateService = inject(AppStateService);
  private readonly cartStore = inject(CartStore);
  private readonly clockService = inject(ClockService);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly deliveryAddressService = inject(DeliveryAddressService);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly nearestSalePointService = inject(NearestSalePointService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly salePointHoursService = inject(SalePointHoursService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly settingsService = inject(SettingsService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  private readonly lastChoice = new LastChoice();

  /**
   * Delivers the order to the address, or to the last one when none is given. With a date it asks who delivers on
   * that day. Resolves with true once the order goes there, and with false when another place counts.
   */
  setDeliveryAddress(address: DeliveryAddress | null = null, date: Date | null = null): Promise<boolean> {
    const chosen = address ?? this.getStoragePoint('lastDeliveryAddresses');
    if (!chosen) return Promise.resolve(false);
    return this.lastChoice.make((isOvertaken) => this.applyAddress(chosen, date, isOvertaken));
  }

  /** The same for the place where the customer picks the order up, or sits at a table. */
  setSalePoint(point: SalePoint | null = null): Promise<boolean> {
    const chosen = point ?? this.getStoragePoint('lastSalePoints');
    return this.lastChoice.make(async (isOvertaken) => {
      // An address that was being asked about is replaced by this place.
      this.orderDateTimeStateService.setIsLoadingNearestSalePoint(false);
      // A remembered place is taken only once the order type is known.
      if (chosen && (point || this.orderTypeStateService.type))
        return this.applySalePoint(chosen, isOvertaken);
      if (!chosen) this.orderSalePointStateService.clearOrderSalePoint();
      return false;
    });
  }

  /** Resolves once the place that was chosen last counts, or has been given up. */
  async settled(): Promise<void> {
    await this.lastChoice.latest;
  }

  setStoragePoint<Kind extends StoragePointKind>(kind: Kind, value: RememberedPlaces[Kind] | null): void {
    const remembered = { ...this.readPoints(kind), [this.matchKey(kind)]: value };
    void this.settingsService.set(kind, JSON.stringify(remembered));
  }

  getStoragePoint<Kind extends StoragePointKind>(kind: Kind): RememberedPlaces[Kind] | null {
    const remembered = this.readPoints(kind);
    const key = this.matchKey(kind);
    if (key !== NO_BRAND && Object.hasOwn(remembered, key)) return readRecord(remembered[key]);
    // A place that was stored without a brand counts as long as none is stored for any brand.
    const [onlyKey, ...others] = Object.keys(remembered);
    return onlyKey === NO_BRAND && others.length === 0 ? readRecord(remembered[onlyKey]) : null;
  }

  /** Removes it for every city: a later order there would go to an address that the customer has deleted. */
  forgetDeliveryAddress(id: string): void {
    const remembered = Object.entries(this.readPoints('lastDeliveryAddresses')).map(
      ([city, address]) => [city, readRecord<DeliveryAddress>(address)?.id === id ? null : address] as const,
    );
    void this.settingsService.set('lastDeliveryAddresses', JSON.stringify(Object.fromEntries(remembered)));
    if (this.orderSalePointStateService.deliveryAddressId !== id) return;
    this.orderSalePointStateService.setDeliveryAddressId(null);
    void this.serverStateService.set({ address_id: null });
  }

  private async applyAddress(
    address: DeliveryAddress,
    date: Date | null,
    isOvertaken: () => boolean,
  ): Promise<boolean> {
    this.yandexDeliveryService.setIsYandexDeliveryEnable(this.cartStore.showCaseId);
    if (!this.shopSettingsStateService.$settings().isSalepointAutodetecting) {
      this.orderSalePointStateService.setIsSalePointWork(true);
    } else if (
      !(await this.nearestSalePointService.getNearestSalePoint(address, date ?? this.pickedDay, isOvertaken))
    ) {
      return false;
    }
    // With a date and the same address, only the day has changed.
    if (!date || address.id !== this.orderSalePointStateService.deliveryAddressId) this.takeAddress(address);
    return true;
  }

  /** The day to ask about. Nothing stands for the next one possible, which may be another one for each address. */
  private get pickedDay(): Date | null {
    const { date, isNearestTime } = this.orderDateTimeStateService.wish;
    return isNearestTime || Number(date) < this.clockService.now() ? null : date;
  }

  private takeAddress(address: DeliveryAddress): void {
    this.setStoragePoint('lastDeliveryAddresses', address);
    this.orderSalePointStateService.setDeliveryAddressId(address.id);
    void this.serverStateService.set({ address_id: address.id });
    const { city = '', street = '', building = '', bld = '', str = '', apartment = '' } = address;
    this.marketingEventsService.getEvents().goal(MarketingGoal.SelectDeliveryAddress, {
      item_id: address.id,
      address: this.deliveryAddressService.prettyPrint(address),
      city,
      street,
      house: this.deliveryAddressService.getHouse(address),
      building,
      bld,
      str,
      apartment,
    });
  }

  private async applySalePoint(point: SalePoint, isOvertaken: () => boolean): Promise<boolean> {
    const order_time = await this.salePointHoursService.getOrderTime(point);
    if (isOvertaken()) return false;
    const isAccepted = this.isAccepted(point);
    this.orderSalePointStateService.setOrderSalePoint(
      isAccepted ? { ...point, order_time, order_time_additional: null } : null,
    );
    if (!isAccepted) return false;
    this.setStoragePoint('lastSalePoints', point);
    void this.serverStateService.set({ takeaway_physical_sale_point_id: point.id });
    return true;
  }

  /** Whether the place takes this type of order. Only shops where each place is paid in its own ways tell that. */
  private isAccepted({ order_types_payment: accepts }: SalePoint): boolean {
    const { type } = this.orderTypeStateService;
    return (
      !this.shopSettingsStateService.$settings().isIndividualDeliveryPayment ||
      // An order at a table is always taken: the customer sits there already.
      !!type?.isOrderInShop ||
      !!(type?.isTakeAway && accepts?.takeaway) ||
      !!(type?.isPreorder && accepts?.preorder)
    );
  }

  private readPoints(kind: StoragePointKind): Record<string, unknown> {
    return readRecord<Record<string, unknown>>(this.settingsService.get(kind)) ?? {};
  }

  private matchKey(kind: StoragePointKind): string {
    return kind === 'lastSalePoints'
      ? String(this.orderSalePointStateService.brandId)
      : this.cartStore.cityName || this.appStateService.getOrganizationId();
  }
}

/** Earlier versions stored some records as text inside the text. */
function readRecord<RecordType>(stored: unknown): RecordType | null {
  try {
    const value: unknown = typeof stored === 'string' ? JSON.parse(stored) : stored;
    return typeof value === 'object' ? (value as RecordType) : null;
  } catch {
    return null;
  }
}
