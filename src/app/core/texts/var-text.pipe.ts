import { Pipe, PipeTransform, inject } from '@angular/core';
import { VariablesStateService } from './variables-state.service';

@Pipe({ name: 'var_text' })
export class VarTextPipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform(path: string, _parameters?: object | null): string {
    return this.variablesStateService.getVariable(path);
  }
}
