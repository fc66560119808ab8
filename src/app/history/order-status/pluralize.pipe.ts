import { Pipe, PipeTransform, inject } from '@angular/core';
import { num2str } from '../../core/texts/numbers';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** A number of products with its word: Russian has three forms of it. */
@Pipe({ name: 'pluralize' })
export class PluralizePipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform(count: number | null | undefined): string {
    if (count === null || count === undefined) return '';
    const form = num2str(count, ['one', 'two', 'more']);
    return `${count} ${this.variablesStateService.getVariable(`order.statuses.productCount.${form}`)}`;
  }
}
