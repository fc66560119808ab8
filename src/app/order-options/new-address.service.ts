import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { CacheKey } from '../core/codes/cache-key';
import { NavigationService } from '../core/navigation/navigation.service';
import { CacheStateService } from '../core/screen-state/cache-state.service';
import { AppSettingsStateService } from '../state/app-settings/app-settings-state.service';
import type { AddressParts } from './address-fields.component';

@Injectable({ providedIn: 'root' })
export class NewAddressService {
  private readonly api = inject(ApiService);
  private readonly appSettings = inject(AppSettingsStateService);
  private readonly cache = inject(CacheStateService);
  private readonly navigation = inject(NavigationService);

  /** Lets the customer enter one, as his organisation wants it. Tells whether there is a new one. */
  async ask(): Promise<boolean> {
    const { isAddressAddWithMap, isAddressAddWithMapAndAreas } = this.appSettings;
    const isWithMap = isAddressAddWithMap || isAddressAddWithMapAndAreas;
    return (await this.navigation.openDeliveryAddressAddModal(isWithMap)) === true;
  }

  async add(address: AddressParts): Promise<void> {
    await this.api.shippingAddressAdd(address);
    // Whoever has closed the form meanwhile must not find the list without it, and add it again.
    this.cache.deleteCache(CacheKey.DELIVERY_ADDRESS);
  }
}
