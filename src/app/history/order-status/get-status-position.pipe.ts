import { Pipe, PipeTransform } from '@angular/core';
import { statusKeysOf } from './order-status';

/** How far an order has come: a place on its progress bar, and -1 for a status that this bar doesn't know. */
@Pipe({ name: 'getStatusPosition' })
export class GetStatusPositionPipe implements PipeTransform {
  transform(orderType: string | null | undefined, status: string | null | undefined): number {
    const table = statusKeysOf(orderType);
    if (!table || typeof status !== 'string') return 0;
    return [...table.keys()].indexOf(status.toLowerCase());
  }
}
