/*
 * Supplies the saved list with the customer's delivery addresses by fulfilling the SavedThings
 * contract. Loading and deleting go to DeliveryAddressStateService, which is also exposed as the
 * state, so list and actions work on the same source. Adding goes through NewAddressService, and a
 * separate step clears the address from the choice made for an order.
 */
import { Component, DestroyRef, inject } from '@angular/core';
import type { DeliveryAddress } from '../../core/api/records/sale-point';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { DeliveryAddressService } from '../../order-options/choose-address/delivery-address.service';
import { NewAddressService } from '../../order-options/new-address.service';
import { DeliveryAddressStateService } from '../../state/delivery-address/delivery-address-state.service';
import { SavedListComponent, type SavedThings } from './saved-list.component';

/** Where the customer has his orders brought. */
@Component({
  selector: 'app-default-addresses-info',
  imports: [SavedListComponent, VarTextPipe],
  templateUrl: './default-addresses-info.component.html',
})
export class DefaultAddressesInfoComponent implements SavedThings {
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly deliveryAddressService = inject(DeliveryAddressService);
  private readonly newAddressService = inject(NewAddressService);
  private readonly deliveryAddressStateService = inject(DeliveryAddressStateService);
  /**
   * The shared service itself and not a copy, so changes made to it elsewhere show up here too.
   */
  readonly state = this.deliveryAddressStateService;

  fetch(destroyRef: DestroyRef): Promise<void> {
    return this.deliveryAddressStateService.prefetchDeliveryAddresses(destroyRef, true);
  }

  add(): Promise<unknown> {
    return this.newAddressService.ask();
  }

  /**
   * Deletes the saved address; the choice for the order is left to forget, which works on another
   * service.
   */
  remove(id: string, destroyRef: DestroyRef): Promise<void> {
    return this.deliveryAddressStateService.deleteAddress(id, destroyRef);
  }

  forget(id: string): void {
    this.chooseAddressService.forgetDeliveryAddress(id);
  }

  /**
   * Keeps the wording of an address in DeliveryAddressService, so the template does not put its
   * parts together itself.
   */
  protected addressPrettyPrint(address: DeliveryAddress): string {
    return this.deliveryAddressService.prettyPrint(address);
  }
}
