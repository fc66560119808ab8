import { Pipe, PipeTransform, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { VariablesStateService } from './variables-state.service';

/** A text that only the organisation can give, as a stream that follows every new set of texts. */
@Pipe({ name: 'var_text_reactive' })
export class VarTextReactivePipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform(path: string): Observable<string | undefined> {
    return this.variablesStateService
      .getReactiveVariable(path)
      .pipe(map((text) => (typeof text === 'string' ? text : undefined)));
  }
}
