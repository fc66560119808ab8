import { Pipe, PipeTransform, inject } from '@angular/core';
import { VariablesStateService } from './variables-state.service';

/**
 * Shows the text of a key and fills its placeholders from a small record or from the screen itself. Pure: a
 * text that is on screen before the server's texts arrive stays as it is.
 */
@Pipe({ name: 'var_text' })
export class VarTextPipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform(path: string, parameters?: object | null): string {
    const text = this.variablesStateService.getVariable(path);
    if (!parameters) return text;
    return text.replace(/\{\{(\S+)\}\}/g, (placeholder, name: string) => {
      const [first, second] = name.split('.');
      return (
        printable(member(parameters, name)) ||
        printable(member(member(parameters, first), second)) ||
        placeholder
      );
    });
  }
}

function member(record: unknown, name: string | undefined): unknown {
  if (typeof record !== 'object' || record === null || name === undefined) return undefined;
  return (record as Record<string, unknown>)[name];
}

function printable(value: unknown): string {
  return typeof value === 'string' || (typeof value === 'number' && value) || value === true
    ? String(value)
    : '';
}
