import { Injectable } from '@angular/core';
import type { OrderType } from '../../core/codes/order-type';

@Injectable({ providedIn: 'root' })
export class FlexiblePaymentFlowUtilsService {
  isSupportedByOrderTypeCode(
    support: Readonly<Record<number, boolean | undefined>>,
    orderType: OrderType | null,
  ): boolean {
    return !!orderType && !!support[orderType.code];
  }
}
