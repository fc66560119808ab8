/*
 * Joins the filled parts of a delivery address with commas and puts the short words for street,
 * house and flat before them. An order without an address gives an empty string.
 */
import { Pipe, PipeTransform, inject } from '@angular/core';
import { OrgService } from '../../core/org/org.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { PurchaseOrderDetail } from './purchase-info';

/** Where an order went, in one line. */
@Pipe({ name: 'getOrderFullAddress' })
export class GetOrderFullAddressPipe implements PipeTransform {
  private readonly orgService = inject(OrgService);
  private readonly variablesStateService = inject(VariablesStateService);

  transform(order: PurchaseOrderDetail | null | undefined): string {
    if (!order?.delivery_address) return '';
    const { city, street, house, apartment } = order.delivery_address;
    const name = (part: string) =>
      this.variablesStateService.getVariable(`modal.purchaseShow.address.${part}`);
    // An empty part stays falsy through its && and is filtered out together with its word, so no
    // lone prefix or double comma remains: with only city and house this gives "Москва, дом 7".
    return [
      city,
      // Villages have none.
      street && `${name('streetShort')} ${street}`,
      // Where this client delivers, houses have no numbers.
      !this.orgService.isAmbrisov && house && `${name('building')} ${house}`,
      apartment && `${name('apartmentShort')} ${apartment}`,
    ]
      .filter(Boolean)
      .join(', ');
  }
}
