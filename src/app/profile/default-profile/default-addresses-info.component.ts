import { Component, inject } from '@angular/core';
import type { DeliveryAddress } from '../../core/api/records/sale-point';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { DeliveryAddressService } from '../../order-options/choose-address/delivery-address.service';
import { NewAddressService } from '../../order-options/new-address.service';
import { DeliveryAddressStateService } from '../../state/delivery-address/delivery-address-state.service';
import { DefaultSkeletonContentComponent } from './default-skeleton-content.component';
import { SavedListBase } from './saved-list.base';

/** Where the customer has his orders brought. */
@Component({
  selector: 'app-default-addresses-info',
  imports: [DefaultSkeletonContentComponent, ErrorPageComponent, VarTextPipe],
  templateUrl: './default-addresses-info.component.html',
  styleUrl: './saved-list.scss',
})
export class DefaultAddressesInfoComponent extends SavedListBase {
  private readonly chooseAddress = inject(ChooseAddressService);
  private readonly deliveryAddress = inject(DeliveryAddressService);
  private readonly newAddress = inject(NewAddressService);
  protected readonly state = inject(DeliveryAddressStateService);
  protected readonly question = 'addressesInfo.confirmation.deleteAddress';

  protected fetch(): Promise<void> {
    return this.state.prefetchDeliveryAddresses(this.destroyRef, true);
  }

  protected remove(id: string): Promise<void> {
    return this.state.deleteAddress(id, this.appLife);
  }

  protected forget(id: string): void {
    this.chooseAddress.forgetDeliveryAddress(id);
  }

  protected async addAddress(): Promise<void> {
    if (await this.newAddress.ask()) await this.load();
  }

  protected addressPrettyPrint(address: DeliveryAddress): string {
    return this.deliveryAddress.prettyPrint(address);
  }
}
