import { Pipe, PipeTransform } from '@angular/core';
import { statusKeysOf } from './order-status';

/** The key of the text that names a status. */
@Pipe({ name: 'getOrderStatusNamePath' })
export class GetOrderStatusNamePathPipe implements PipeTransform {
  transform(orderType: string | null | undefined, status: string | null | undefined): string {
    return statusKeysOf(orderType)?.get(status ?? '') ?? 'order.statuses.default';
  }
}
