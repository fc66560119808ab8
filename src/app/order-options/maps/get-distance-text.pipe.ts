/*
 * Turns a number of metres into a rounded text with a translated unit.
 */
import { Pipe, PipeTransform, inject } from '@angular/core';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** Metres, as exact as a walk needs them. */
@Pipe({ name: 'getDistanceText' })
export class GetDistanceTextPipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform(distance: number): string {
    if (distance < 300)
      return `${Math.round(distance)} ${this.variablesStateService.getVariable('global.metersShort')}`;
    // Up to 5 km one decimal is kept: 4949 gives 49 hundreds, so 4.9. Beyond that only whole
    // kilometres remain: 12400 gives 12.
    const kilometers = distance < 5000 ? Math.round(distance / 100) / 10 : Math.round(distance / 1000);
    return `${kilometers} ${this.variablesStateService.getVariable('global.kilometersShort')}`;
  }
}
