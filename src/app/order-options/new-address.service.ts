import { readAddressList } from '../core/api/records/sale-point';
import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { OnceOnly } from '../core/api/lost-answer';
import { NavigationService } from '../core/navigation/navigation.service';
import { AppSettingsStateService } from '../state/app-settings/app-settings-state.service';
import type { AddressParts } from './address-fields.component';
import { MapsScriptService } from './maps/maps-script.service';

@Injectable({ providedIn: 'root' })
export class NewAddressService {
  private readonly apiService = inject(ApiService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly mapsScriptService = inject(MapsScriptService);
  private readonly navigationService = inject(NavigationService);
  /** The form is on its way out, and the list below it loads only then: it is no longer empty. */
  readonly $isAdded = signal(false);
  private isFormOpen = false;
  private readonly once = new OnceOnly();

  /**
   * Lets the customer enter one, as his organisation wants it. Tells whether there is a new one. A map that cannot be
   * shown yet would find no house: typing always works.
   */
  async ask(): Promise<boolean> {
    const { isAddressAddWithMap, isAddressAddWithMapAndAreas } = this.appSettingsStateService;
    const isMapWanted = isAddressAddWithMap || isAddressAddWithMapAndAreas;
    this.isFormOpen = true;
    const answer = await this.navigationService.openDeliveryAddressAddModal(
      isMapWanted && this.mapsScriptService.$isReady(),
    );
    this.isFormOpen = false;
    this.$isAdded.set(false);
    return answer === true;
  }

  async add(address: AddressParts): Promise<void> {
    await this.once.sendOrFind(
      () => this.apiService.shippingAddressAdd(address),
      () => this.isSaved(address),
    );
    this.$isAdded.set(this.isFormOpen);
  }

  private async isSaved({ address_for_geocode: _, ...parts }: AddressParts): Promise<boolean> {
    const { list } = readAddressList(await this.apiService.shippingAddressList());
    const names = Object.keys(parts) as (keyof typeof parts)[];
    return list.some((saved) => names.every((name) => (saved[name] ?? '') === (parts[name] ?? '')));
  }
}
