/*
 * Asks the guest what he wants of the waiter, passes it to the backend and tells him that the
 * waiter is coming. `callWaiter` lets one run through at a time, `askAndCall` decides whether
 * there is something to send, and `call` sends it, again if the guest wishes so after an error. A
 * successful call marks the button as pushed, and later taps look at that status before they ask
 * anything.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { CallWaiterIntervalService } from './call-waiter-interval.service';
import { CallWaiterType } from './call-waiter-type';
import { CallWaiterComponent } from './call-waiter.component';
import { WaiterComingComponent } from './waiter-coming.component';

/** Brings the waiter to the customer's table. */
@Injectable({ providedIn: 'root' })
export class WaiterCallService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly callWaiterIntervalService = inject(CallWaiterIntervalService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly popoverControllerService = inject(PopoverControllerService);
  private readonly variablesStateService = inject(VariablesStateService);
  private isCalling = false;

  /** A second tap, while the first one still asks or calls, must not ask for it all again. */
  async callWaiter(): Promise<void> {
    if (this.isCalling) return;
    this.isCalling = true;
    try {
      await this.askAndCall();
    } finally {
      // Also reached after errors and early returns, so the next tap is heard again.
      this.isCalling = false;
    }
  }

  private async askAndCall(): Promise<void> {
    if (this.callWaiterIntervalService.getWaiterComingStatus()) return this.tellWaiterIsComing();
    const { data: type } =
      await this.popoverControllerService.createPopover<CallWaiterType>(CallWaiterComponent);
    // Closing the question leaves no type and ends the run. A type with the value 0 would be
    // dropped here too.
    if (!type) return;
    // A question can be put before anything is ordered; the other wishes need an order id.
    if (type !== CallWaiterType.QUESTION && !this.orderStateService.getOrderId()) {
      await this.alertService.alert(
        '',
        this.variablesStateService.getVariable('shop.order.takeOrder.notRegisteredYetWarning'),
      );
      return;
    }
    await this.call(type);
  }

  private async call(type: CallWaiterType): Promise<void> {
    try {
      await this.apiService.callWaiter({ type });
    } catch (error) {
      // Calls again with the same wish, without asking for it once more.
      if ((await this.alertService.error(error, true)) === 'repeat') await this.call(type);
      // Also taken after a repeat. The inner call has then marked the button and told the guest
      // itself; going on would do both a second time.
      return;
    }
    // Marked before the popover is awaited, so the status doesn't depend on when the guest closes
    // it.
    this.callWaiterIntervalService.setButtonAsPushed();
    await this.tellWaiterIsComing();
  }

  private async tellWaiterIsComing(): Promise<void> {
    await this.popoverControllerService.createPopover(WaiterComingComponent);
  }
}
