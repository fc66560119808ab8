import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { ProfileStateService } from '../../profile/profile-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';

/**
 * Takes from the customer's profile what the order doesn't know of him yet. The screen provides it, so that neither
 * his line nor the notes around it call missing what is only on its way.
 */
@Injectable()
export class OrderCustomerService {
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly profileStateService = inject(ProfileStateService);

  readonly $isOnItsWay = signal(false);
  private loading = Promise.resolve();

  load(): void {
    this.loading = this.loadProfile();
  }

  /** Resolves once all that can be known of him is. */
  async settled(): Promise<void> {
    await this.loading;
  }

  private async loadProfile(): Promise<void> {
    this.$isOnItsWay.set(true);
    try {
      await this.profileStateService.fetchProfile(false, this.destroyRef);
      this.setUnfilledVariables(this.profileStateService.$data());
    } catch (error) {
      // The customer can type his data.
      console.warn('[OrderCustomer] No profile', error);
    }
    this.$isOnItsWay.set(false);
  }

  private setUnfilledVariables({ name, surname, phone }: BuyerInfo = {}): void {
    if (!this.orderParamsUserInfoStateService.getName())
      this.orderParamsUserInfoStateService.setName(name ?? '');
    if (!this.orderParamsUserInfoStateService.getSurname())
      this.orderParamsUserInfoStateService.setSurname(surname ?? '');
    if (!this.orderParamsUserInfoStateService.getPhone())
      this.orderParamsUserInfoStateService.setPhone(phone ?? '');
  }
}
