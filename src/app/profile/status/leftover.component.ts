/*
 * Renders the amounts still to be done as one running sentence, joining them with " и ", so an
 * empty list renders no text. A part whose word equals the text of `global.currencySign` exactly
 * also gets the class `currency-sign`, which sets money apart from counts of orders.
 */
import { Component, computed, inject, input } from '@angular/core';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { Leftover } from './loyalty-status';

/** "3 000 ₽ и 2 заказ(ов)". Organisations give the parts a look of their own by their classes. */
@Component({
  selector: 'app-status-leftover',
  template: `
    @for (part of leftovers(); track $index) {
      {{ $first ? '' : ' и ' }}<span class="status__value">{{ part.value }}</span
      >&nbsp;<span class="status__description" [class.currency-sign]="part.word === $currencySign()">{{
        part.word
      }}</span>
    }
  `,
})
export class StatusLeftoverComponent {
  readonly leftovers = input<readonly Leftover[]>([]);
  private readonly variablesStateService = inject(VariablesStateService);
  protected readonly $currencySign = computed(() =>
    this.variablesStateService.getVariable('global.currencySign'),
  );
}
