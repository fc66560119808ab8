import { Pipe, PipeTransform, inject } from '@angular/core';
import { quantityText } from '../core/texts/numbers';
import { PricePipe } from '../core/texts/price.pipe';
import { VariablesStateService } from '../core/texts/variables-state.service';

interface PricedLine {
  price: number | string;
  quantity: number;
  unit_type?: string | null;
}

/** What one costs, and how many or how much of it was bought: "320 ₽ * 0,5 кг". */
@Pipe({ name: 'getCorrectWeightOrPrice' })
export class GetCorrectWeightOrPricePipe implements PipeTransform {
  private readonly price = new PricePipe();
  private readonly variablesStateService = inject(VariablesStateService);

  transform({ price, quantity, unit_type }: PricedLine): string {
    const unitKey = { weight: 'global.kilogram', piece: 'global.productUnitLabel' }[unit_type || 'piece'];
    const unit = unitKey ? ` ${this.variablesStateService.getVariable(unitKey)}` : '';
    return `${this.price.transform(price)} * ${quantityText(quantity)}${unit}`;
  }
}
