import { Pipe, PipeTransform, inject } from '@angular/core';
import { VariablesStateService } from '../core/texts/variables-state.service';
import type { HistoryItem } from './history-records';

/** What one costs, as it came, and how many or how much of it was bought: "320 ₽ * 0.50 кг". */
@Pipe({ name: 'getCorrectWeightOrPrice' })
export class GetCorrectWeightOrPricePipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform({ price, quantity, unit_type }: Pick<HistoryItem, 'price' | 'quantity' | 'unit_type'>): string {
    const text = (key: string) => this.variablesStateService.getVariable(`global.${key}`);
    const unitKey = { weight: 'kilogram', piece: 'productUnitLabel' }[unit_type || 'piece'];
    const amount = unit_type === 'weight' ? Number(quantity).toFixed(2) : quantity;
    return `${price} ${text('currencySign')} * ${amount}${unitKey ? ` ${text(unitKey)}` : ''}`;
  }
}
