/*
 * Reads and changes the store record of the registered table. The setters are built from the
 * record's actions and the getters read the current record, so there is no second copy to keep in
 * step. A filled deskNumber is the one sign that a table is registered, and the answers about
 * adding and the title build on it.
 */
import { Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { SalePoint } from '../../core/api/records/sale-point';
import { stateFacade } from '../../core/store/state-facade';
import {
  ClearRegisteredDesk,
  OrderState,
  OrderStateRecord,
  SetDeskNumber,
  SetDeskTitle,
  SetIsAddOrderAllow,
  SetOrderId,
  SetPhysicalSalePoint,
  SetQrUrlDesk,
  SetShowCaseId,
} from './order.state';

/** The table at which the customer orders in the venue. */
@Injectable({ providedIn: 'root' })
export class OrderStateService extends stateFacade(OrderState) {
  readonly setQrUrlDesk = this.setter(SetQrUrlDesk, 'qrUrlDesk');
  readonly setDeskNumber = this.setter(SetDeskNumber, 'deskNumber');
  readonly setDeskTitle = this.setter(SetDeskTitle, 'deskTitle');
  readonly setShowCaseId = this.setter(SetShowCaseId, 'showCaseId');
  readonly setOrderId = this.setter(SetOrderId, 'orderId');
  readonly setIsAddOrderAllow = this.setter(SetIsAddOrderAllow, 'isAddOrderAllow');
  readonly setPhysicalSalePoint = this.setter(SetPhysicalSalePoint, 'physicalSalePoint');

  getOrderState(): OrderStateRecord {
    return this.record;
  }

  getOrderState$(): Observable<OrderStateRecord> {
    return this.stream((record) => record);
  }

  getIsMobileOrderActive(): boolean {
    return !!this.record.deskNumber;
  }

  /** Guests order again and again, and pay for it all at the end. */
  get isAddingAllowed(): boolean {
    // Both are needed: isAddOrderAllow can stay true after the table is closed, when deskNumber is
    // already empty.
    return this.getIsMobileOrderActive() && this.record.isAddOrderAllow;
  }

  /** The venue and the table, for the line below a page's title. */
  get tableTitle(): string {
    const { deskTitle, physicalSalePoint } = this.record;
    // filter(Boolean) drops a missing venue or an empty deskTitle, so no stray comma is left: with
    // the venue 'Кафе' alone the title is 'Кафе'.
    return this.getIsMobileOrderActive()
      ? [physicalSalePoint?.name, deskTitle].filter(Boolean).join(', ')
      : '';
  }

  getQrUrlDesk(): string {
    return this.record.deskQrUrl;
  }

  getShowCaseId(): string {
    return this.record.showCaseId;
  }

  getOrderId(): string {
    return this.record.orderId;
  }

  getPhysicalSalePoint(): SalePoint | null {
    return this.record.physicalSalePoint;
  }

  clearRegisteredDesk(): void {
    this.store.dispatch(ClearRegisteredDesk());
  }
}
