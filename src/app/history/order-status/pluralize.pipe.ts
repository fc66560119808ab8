import { Pipe, PipeTransform, inject } from '@angular/core';
import { VariablesStateService } from '../../core/texts/variables-state.service';

function formOf(count: number): 'one' | 'two' | 'more' {
  const rest = Math.abs(count) % 100;
  const digit = rest % 10;
  if (rest > 10 && rest < 20) return 'more';
  if (digit > 1 && digit < 5) return 'two';
  return digit === 1 ? 'one' : 'more';
}

/** A number of products with its word: Russian has three forms of it. */
@Pipe({ name: 'pluralize' })
export class PluralizePipe implements PipeTransform {
  private readonly texts = inject(VariablesStateService);

  transform(count: number | null | undefined): string {
    if (count === null || count === undefined) return '';
    return `${count} ${this.texts.getVariable(`order.statuses.productCount.${formOf(count)}`)}`;
  }
}
