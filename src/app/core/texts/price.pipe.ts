import { Pipe, PipeTransform, inject } from '@angular/core';
import { VariablesStateService } from './variables-state.service';

// One for all: making it takes longer than formatting a whole menu with it.
const format = new Intl.NumberFormat('ru-RU', { maximumFractionDigits: 2 });

/** A number without a unit, in the same way: "1 290,5". */
export function numberText(number: number | string | null | undefined): string {
  return format.format(Number(number ?? 0)).replace('-', '−');
}

/** A sum as customers read it: "1 290,5 ₽". Bonuses have a unit of their own, named by its text's key. */
@Pipe({ name: 'price' })
export class PricePipe implements PipeTransform {
  private readonly texts = inject(VariablesStateService);

  transform(sum: number | string | null | undefined, unitKey = 'global.currencySign'): string {
    return `${numberText(sum)}\u00a0${this.texts.getVariable(unitKey)}`;
  }
}
