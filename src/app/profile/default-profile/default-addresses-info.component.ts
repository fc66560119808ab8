import { Component, DestroyRef, EnvironmentInjector, OnInit, inject, signal } from '@angular/core';
import type { DeliveryAddress } from '../../core/api/records/sale-point';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { AlertService, type ErrorRecord } from '../../core/overlay/alert.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { DeliveryAddressService } from '../../order-options/choose-address/delivery-address.service';
import { NewAddressService } from '../../order-options/new-address.service';
import { DeliveryAddressStateService } from '../../state/delivery-address/delivery-address-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { deletionQuestion } from './deletion-question';
import { DefaultSkeletonContentComponent } from './default-skeleton-content.component';

/** Where the customer has his orders brought. */
@Component({
  selector: 'app-default-addresses-info',
  imports: [DefaultSkeletonContentComponent, ErrorPageComponent, VarTextPipe],
  templateUrl: './default-addresses-info.component.html',
  styleUrl: './saved-list.scss',
})
export class DefaultAddressesInfoComponent implements OnInit {
  private readonly alerts = inject(AlertService);
  private readonly chooseAddress = inject(ChooseAddressService);
  private readonly deliveryAddress = inject(DeliveryAddressService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly newAddress = inject(NewAddressService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly serverState = inject(ServerStateService);
  private readonly texts = inject(VariablesStateService);
  /** What is deleted has to be forgotten, too, wherever the customer is by then. */
  private readonly appLife = inject(EnvironmentInjector).get(DestroyRef);
  protected readonly state = inject(DeliveryAddressStateService);

  protected readonly $hasFailed = signal(false);
  protected readonly $deletedId = signal<string | null>(null);

  ngOnInit(): void {
    void this.openAddresses();
  }

  protected async openAddresses(): Promise<void> {
    this.$hasFailed.set(false);
    try {
      await this.state.prefetchDeliveryAddresses(this.destroyRef, true);
    } catch (error) {
      console.warn('[ProfileAddresses]', error);
      this.$hasFailed.set(true);
    }
  }

  protected async addAddress(): Promise<void> {
    if (await this.newAddress.ask()) await this.openAddresses();
  }

  protected async deleteAddress({ id }: DeliveryAddress): Promise<void> {
    if (this.$deletedId()) return;
    this.$deletedId.set(id);
    const question = deletionQuestion(this.texts, 'addressesInfo.confirmation.deleteAddress');
    try {
      if (await this.alerts.confirm(question)) {
        await this.state.deleteAddress(id, this.appLife);
        this.forget(id);
      }
    } catch (failure) {
      await this.alerts.error(failure as ErrorRecord);
    }
    this.$deletedId.set(null);
  }

  protected addressPrettyPrint(address: DeliveryAddress): string {
    return this.deliveryAddress.prettyPrint(address);
  }

  /** Else the next order would go there. */
  private forget(id: string): void {
    if (this.chooseAddress.getStoragePoint('lastDeliveryAddresses')?.id === id) {
      this.chooseAddress.setStoragePoint('lastDeliveryAddresses', null);
    }
    if (this.salePoint.deliveryAddressId !== id) return;
    this.salePoint.setDeliveryAddressId(null);
    void this.serverState.set({ address_id: null });
  }
}
