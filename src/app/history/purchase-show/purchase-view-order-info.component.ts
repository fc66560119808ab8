/*
 * Prepares the head of a purchase: its date, the order's code and the copying of that code. The
 * purchase is required, but the order may be null; then there is no code, and the date comes from
 * the purchase. Copying ends with a toast that tells of success or failure.
 */
import { Component, computed, inject, input } from '@angular/core';
import { ToastColor, ToastControllerService } from '../../core/overlay/toast-controller.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { readMoment } from '../../core/texts/backend-date';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { GetActiveOrderTypeNamePipe } from '../order-status/get-active-order-type-name.pipe';
import { StatusOrderComponent } from '../order-status/status-order.component';
import { GetOrderFullAddressPipe } from './get-order-full-address.pipe';
import type { PurchaseDetail, PurchaseOrderDetail } from './purchase-info';

/** When and where, under which number, and how far it has come. */
@Component({
  selector: 'app-purchase-view-order-info',
  imports: [GetActiveOrderTypeNamePipe, GetOrderFullAddressPipe, StatusOrderComponent, VarTextPipe],
  templateUrl: './purchase-view-order-info.component.html',
  styleUrl: './purchase-view-order-info.component.scss',
})
export class PurchaseViewOrderInfoComponent {
  readonly purchase = input.required<PurchaseDetail>();
  readonly order = input<PurchaseOrderDetail | null>(null);

  /**
   * The DOM types declare the clipboard as present, so the cast adds undefined and makes the
   * compiler ask for the check in copyOrderNumber.
   */
  private readonly clipboard = inject(GlobalWindowToken).navigator.clipboard as Clipboard | undefined;
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly toastControllerService = inject(ToastControllerService);

  /**
   * With || an empty external code also gives way to order_code; ?? would keep the empty string.
   */
  protected readonly $code = computed(() => this.order()?.external_order_code || this.order()?.order_code);
  protected readonly $date = computed(() => {
    // The delivery date goes first: an order placed on the 3rd for the 5th shows the 5th. The
    // purchase's own date serves when that gives nothing.
    const date = readMoment(this.order()?.delivery_date) ?? readMoment(this.purchase().date);
    if (!date) return '';
    const day = date.toLocaleDateString('ru', { day: 'numeric', month: 'long' });
    // Day and time are formatted apart and joined here, as in "5 марта, 12:00".
    return `${day}, ${date.toLocaleTimeString('ru', { hour: '2-digit', minute: '2-digit' })}`;
  });

  protected async copyOrderNumber(): Promise<void> {
    // Browsers have no clipboard for pages without encryption.
    if (!this.clipboard) return;
    const tell = (result: 'success' | 'error', color: ToastColor) =>
      this.toastControllerService.showToast(
        this.variablesStateService.getVariable(`modal.purchaseShow.order.copyClipboard.${result}`),
        color,
      );
    try {
      // The browser may refuse the write, for instance without permission. The promise then
      // rejects, and the error toast follows.
      await this.clipboard.writeText(String(this.$code()));
      await tell('success', ToastColor.DARK);
    } catch {
      await tell('error', ToastColor.DANGER);
    }
  }
}
