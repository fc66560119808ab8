import { Pipe, PipeTransform, inject } from '@angular/core';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { HistoryEntry } from '../history-entry';
import { GetOrderStatusNamePathPipe } from '../order-status/get-order-status-name-path.pipe';

/** How an order stands, in the organisation's words where it has any for that, else in the backend's. */
@Pipe({ name: 'historyStatus' })
export class HistoryStatusPipe implements PipeTransform {
  private readonly paths = new GetOrderStatusNamePathPipe();
  private readonly variablesStateService = inject(VariablesStateService);

  transform({ internalStatus, orderType, statusName }: HistoryEntry): string {
    if (!internalStatus) return statusName ?? '';
    return this.variablesStateService.getVariable(this.paths.transform(orderType, internalStatus));
  }
}
