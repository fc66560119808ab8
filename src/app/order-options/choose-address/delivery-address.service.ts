import { Injectable, inject } from '@angular/core';
import type { DeliveryAddress } from '../../core/api/records/sale-point';
import { OrgService } from '../../core/org/org.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** Writes delivery addresses the way people do. */
@Injectable({ providedIn: 'root' })
export class DeliveryAddressService {
  private readonly orgService = inject(OrgService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** One line, without entrance, floor and door code. */
  prettyPrint(address: DeliveryAddress | null | undefined): string {
    if (typeof address !== 'object' || !address) return '';
    const { city, street = '', building, bld, str, apartment } = address;
    const word = (name: string) => this.variablesStateService.getVariable(`deliveryAddress.${name}`);
    return [
      city?.trim() && `${city.trim()}, `,
      `${street} ${this.getHouse(address)}`,
      building && ` ${word('building')} ${building}`,
      bld && `${word('buildingShort')}${bld}`,
      str && `${word('streetShort')}${str}`,
      apartment && `, ${word('apartmentShort')} ${apartment}`,
    ]
      .filter(Boolean)
      .join('');
  }

  getAddressTitle(addresses: readonly DeliveryAddress[], id: string | null): string {
    return this.prettyPrint(addresses.find((address) => address.id === id));
  }

  /** One client delivers to halls instead of streets; the house only fills a field that must not be empty. */
  getHouse({ house = '' }: DeliveryAddress): string {
    return this.orgService.isAmbrisov ? '' : house;
  }
}
