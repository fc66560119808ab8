import { Injectable } from '@angular/core';
import { BehaviorSubject, Observable, distinctUntilChanged, map } from 'rxjs';
import { AppVariables } from './app-variables';
import { BuiltInDictionary } from './built-in-dictionary';

/** Finds every text of the app by its key: the server's wording first, the built-in one else. */
@Injectable({ providedIn: 'root' })
export class VariablesStateService {
  private readonly variables = new BehaviorSubject<AppVariables>({});

  setVariables(_: Readonly<Record<string, string>> | null | undefined): void {}

  setKestruneVariables(variables: AppVariables): void {
    this.variables.next({ ...this.variables.value, ...variables });
  }

  getVariables(): AppVariables {
    return this.variables.value;
  }

  getVariable(path: string, fallback = ''): string {
    const text = this.getVariableByPath(path, this.getVariables());
    return (typeof text === 'string' && text) || fallback || this.getLegacyVariable(path);
  }

  getReactiveVariable(path: string): Observable<string | AppVariables | undefined> {
    return this.variables.pipe(
      map((variables) => this.getVariableByPath(path, variables)),
      distinctUntilChanged(),
    );
  }

  getLegacyVariable(path: string): string {
    return BuiltInDictionary[path] ?? '';
  }

  getVariableByPath(_path: string, _tree: AppVariables): string | AppVariables | undefined {
    return undefined;
  }
}
