import { Pipe, PipeTransform, inject } from '@angular/core';
import { VariablesStateService } from '../core/texts/variables-state.service';
import { LibraryFunctionService } from '../state/library/library-function.service';

interface PricedLine {
  price: number | string;
  quantity: number;
  unit_type?: string | null;
}

/** What one costs, and how many or how much of it was bought: "320 ₽ * 0.50 кг". */
@Pipe({ name: 'getCorrectWeightOrPrice' })
export class GetCorrectWeightOrPricePipe implements PipeTransform {
  private readonly library = inject(LibraryFunctionService);
  private readonly texts = inject(VariablesStateService);

  transform({ price, quantity, unit_type }: PricedLine): string {
    return `${price} ${this.texts.getVariable('global.currencySign')} * ${this.amount(quantity, unit_type)}`;
  }

  private amount(quantity: number, unit: string | null | undefined): string {
    if (unit === 'weight') {
      return `${this.library.cutItemParams(quantity)} ${this.texts.getVariable('global.kilogram')}`;
    }
    const isPiece = !unit || unit === 'piece';
    return isPiece ? `${quantity} ${this.texts.getVariable('global.productUnitLabel')}` : String(quantity);
  }
}
