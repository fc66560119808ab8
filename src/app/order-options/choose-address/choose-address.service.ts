import { Injectable, inject } from '@angular/core';
import { AppStateService } from '../../core/app-state/app-state.service';
import { SettingsService } from '../../core/storage/settings.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';

/** Each is remembered apart for every city or brand. */
export type StoragePointKind = 'lastDeliveryAddresses' | 'lastSalePoints';

/** Where the customer's orders go, and where they went the last time. */
@Injectable({ providedIn: 'root' })
export class ChooseAddressService {
  private readonly appState = inject(AppStateService);
  private readonly cartStore = inject(CartStore);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly settings = inject(SettingsService);

  setStoragePoint(kind: StoragePointKind, value: object | null): void {
    const remembered = { ...this.readPoints(kind), [this.matchKey(kind)]: value };
    void this.settings.set(kind, JSON.stringify(remembered));
  }

  getStoragePoint(kind: StoragePointKind): unknown {
    const remembered = this.readPoints(kind);
    const key = this.matchKey(kind);
    if (Object.hasOwn(remembered, key)) return remembered[key];
    // Remembered while there was no brand to tell apart: still true when it is all there is.
    const [onlyKey, ...others] = Object.keys(remembered);
    return onlyKey === 'null' && others.length === 0 ? remembered[onlyKey] : null;
  }

  private readPoints(kind: StoragePointKind): Record<string, unknown> {
    const text = this.settings.get(kind);
    const points =
      typeof text === 'string' && text ? (JSON.parse(text) as Record<string, unknown> | null) : null;
    return points ?? {};
  }

  private matchKey(kind: StoragePointKind): string {
    return kind === 'lastSalePoints'
      ? String(this.salePoint.brandId)
      : this.cartStore.cityName || this.appState.getOrganizationId();
  }
}
