import { Pipe, PipeTransform, inject } from '@angular/core';
import { numberText } from './numbers';
import { VariablesStateService } from './variables-state.service';

/** A sum as customers read it: "1 290,5 ₽". Bonuses have a unit of their own, named by its text's key. */
@Pipe({ name: 'price' })
export class PricePipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform(sum: number | string | null | undefined, unitKey = 'global.currencySign'): string {
    return `${numberText(sum)}\u00a0${this.variablesStateService.getVariable(unitKey)}`;
  }
}
