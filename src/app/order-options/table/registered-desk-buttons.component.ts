/*
 * Serves the two header buttons of a seated guest. The bill button loads the bill of the current
 * order and opens it, or says that there is nothing on it yet. The exit button has the backend
 * close the table, and only after its consent forgets the table, clears the cart and goes to the
 * main page. Both go through `alone` and share its busy flag, so a tap on one is also ignored
 * while the other is at work.
 */
import { Component, computed, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { isConnectionWarning, reasonOf } from '../../core/api/records/api-response-envelope';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderStateService } from '../../state/order/order-state.service';
import { RegisteredDeskLogoutService } from './registered-desk-logout.service';
import { readTableBill } from './table-bill';
import { TablePopoverService } from './table-popover.service';

/** The backend's words for a bill that is still open. */
const UNPAID = 'невозможно закрыть стол';

/** In page headers, while the customer sits at a table: its bill, and the way to leave. */
@Component({
  selector: 'app-registered-desk-buttons',
  template: `
    @if ($table().deskNumber) {
      @if ($table().isAddOrderAllow) {
        <button type="button" class="icon-button" aria-label="Предварительный счет" (click)="showPreorder()">
          <span class="app-icon app-icon-precheck" aria-hidden="true"></span>
        </button>
      }
      <button type="button" class="icon-button" aria-label="Выйти из стола" (click)="closeDesk()">
        <span class="app-icon app-icon-logout" aria-hidden="true"></span>
      </button>
    }
  `,
  styles: ':host { display: flex }',
})
export class RegisteredDeskButtonsComponent {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly cartStore = inject(CartStore);
  private readonly navigationService = inject(NavigationService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly tablePopoverService = inject(TablePopoverService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly registeredDeskLogoutService = inject(RegisteredDeskLogoutService);
  private isBusy = false;

  protected readonly $table = computed(() => this.orderStateService.getOrderState());

  protected showPreorder(): Promise<void> {
    return this.alone(async () => {
      const { orderId } = this.$table();
      try {
        // With an empty order id, `&&` stops before the request and `order` stays empty, so the
        // guest gets the `preorder` popover just as for a bill without items.
        const order = orderId && readTableBill(await this.apiService.prepaymentBill({ order_id: orderId }));
        if (order && order.items.length) void this.navigationService.openPrepaymentListModal({ order });
        else await this.tablePopoverService.show('preorder');
      } catch (failure) {
        // Without an answer, "nothing ordered yet" could be wrong.
        if (isConnectionWarning(failure)) await this.alertService.error(failure);
        else await this.tablePopoverService.show('preorder');
      }
    });
  }

  protected closeDesk(): Promise<void> {
    return this.alone(async () => {
      // Both values are taken before the question is asked, so the request and the later
      // explanation use the table and order of the moment of the tap.
      const { deskQrUrl, orderId } = this.$table();
      // Only a guest without an order is asked: for all others, the backend looks at the bill.
      if (!orderId && !(await this.tablePopoverService.show('exitSubmit'))) return;
      try {
        await this.apiService.closeDesk({ code_qr: deskQrUrl });
      } catch (failure) {
        // Leaves before the clean-up below, so a refused guest keeps both table and cart. The
        // buttons stay busy until the explanation has been dealt with.
        return this.explain(reasonOf(failure), !!orderId);
      }
      // Must not move above the request: the table would be gone on the device while still open at
      // the backend.
      this.registeredDeskLogoutService.forgetTable();
      void this.cartStore.clear();
      await this.navigationService.main();
    });
  }

  /**
   * A guest without an order reads the backend's reason as it came. With an order, he gets
   * `exitImpossible` if the reason is the one in `UNPAID`, otherwise a general text. Just the case
   * is ignored: "НЕВОЗМОЖНО закрыть стол" matches, but the same words with a full stop would not.
   */
  private async explain(reason: string, hasOrdered: boolean): Promise<void> {
    if (!hasOrdered) await this.tablePopoverService.show('unavailableDesk', reason);
    else if (reason.toLowerCase() === UNPAID) await this.tablePopoverService.show('exitImpossible');
    else await this.alertService.alert('', this.variablesStateService.getVariable('global.baseErrorText'));
  }

  /** Ignores further taps until the first one is answered. */
  private async alone(work: () => Promise<void>): Promise<void> {
    if (this.isBusy) return;
    // Set before anything is awaited, so even a second tap right behind the first finds it.
    this.isBusy = true;
    try {
      await work();
    } finally {
      // Also runs when the work fails; otherwise one error would leave both buttons dead for as
      // long as the component lives.
      this.isBusy = false;
    }
  }
}
