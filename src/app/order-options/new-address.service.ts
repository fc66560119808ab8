import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { CacheKey } from '../core/codes/cache-key';
import { CacheStateService } from '../core/screen-state/cache-state.service';
import type { AddressParts } from './address-fields.component';

@Injectable({ providedIn: 'root' })
export class NewAddressService {
  private readonly api = inject(ApiService);
  private readonly cache = inject(CacheStateService);

  async add(address: AddressParts): Promise<void> {
    await this.api.shippingAddressAdd(address);
    // Whoever has closed the form meanwhile must not find the list without it, and add it again.
    this.cache.deleteCache(CacheKey.DELIVERY_ADDRESS);
  }
}
