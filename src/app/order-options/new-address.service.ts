/*
 * Gets a new delivery address from the customer and saves it. `ask` opens the entry modal, with a
 * map or without, and `add` sends the entered parts to the backend, with a look into the saved
 * list as the means to tell whether they arrived.
 */
import { readAddressList } from '../core/api/records/sale-point';
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { sendOrFind } from '../core/api/lost-answer';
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

  /**
   * Lets the customer enter one, as his organisation wants it. Tells whether there is a new one. A map that cannot be
   * shown yet would find no house: typing always works.
   */
  async ask(): Promise<boolean> {
    const { isAddressAddWithMap, isAddressAddWithMapAndAreas } = this.appSettingsStateService;
    const isMapWanted = isAddressAddWithMap || isAddressAddWithMapAndAreas;
    const answer = await this.navigationService.openDeliveryAddressAddModal(
      isMapWanted && this.mapsScriptService.$isReady(),
    );
    // Only an explicit true counts; closing the modal without an answer gives false.
    return answer === true;
  }

  /**
   * The second function reads the list afresh, so that an address whose answer got lost need not
   * be sent twice.
   */
  async add(address: AddressParts): Promise<void> {
    await sendOrFind(
      () => this.apiService.shippingAddressAdd(address),
      () => this.isSaved(address),
    );
  }

  /**
   * `address_for_geocode` is left out of the comparison; every other part has to match.
   */
  private async isSaved({ address_for_geocode: _, ...parts }: AddressParts): Promise<boolean> {
    const { list } = readAddressList(await this.apiService.shippingAddressList());
    const names = Object.keys(parts) as (keyof typeof parts)[];
    // Null, missing and empty count as equal: a part saved as null matches one entered as ''.
    return list.some((saved) => names.every((name) => (saved[name] ?? '') === (parts[name] ?? '')));
  }
}
