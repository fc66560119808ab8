import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class MobileOrderService {
  async registerDesk(_tableValue: string, _fromDeepLink = false): Promise<void> {}

  /** Whether the kitchen still takes orders from the customer's table. */
  async isAllowToPay(): Promise<boolean> {
    return true;
  }
}
