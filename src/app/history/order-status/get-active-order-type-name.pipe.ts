import { Pipe, PipeTransform, inject } from '@angular/core';
import { OrderTypeFlagName, OrderTypeTitleKey } from '../../core/codes/order-type';
import { VariablesStateService } from '../../core/texts/variables-state.service';

const flagNames: Readonly<Record<string, string | undefined>> = OrderTypeFlagName;

/** The name of an order type, in the organisation's wording. */
@Pipe({ name: 'getActiveOrderTypeName' })
export class GetActiveOrderTypeNamePipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform(orderType: string | null | undefined): string | null {
    const flagName = orderType && flagNames[orderType];
    if (!flagName) return null;
    // Booking has a text, but no place in the table that the order's own screens read.
    return this.variablesStateService.getVariable(OrderTypeTitleKey[flagName] ?? 'order.type.booking');
  }
}
