import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { Store } from '../store/store';
import { AppVariables } from './app-variables';
import { BuiltInDictionary } from './built-in-dictionary';
import { SetVariables, VariablesState } from './variables.state';

/** Finds every text of the app by its key: the server's wording first, else the built-in one. */
@Injectable({ providedIn: 'root' })
export class VariablesStateService {
  private readonly store = inject(Store);
  // A signal, so that what is computed from a text follows the server's later wording.
  private readonly $variables = toSignal(
    this.store.select(VariablesState, (variables) => variables),
    { requireSync: true },
  );

  // One brand calls its branches regions and must not speak of countries, whatever the server's texts say.
  readonly ribellonCountrySelectTitle = 'Выберите регион, в котором планируете использовать приложение';
  readonly ribellonCountrySelectConfirm =
    'Вы собираетесь сменить выбор региона приложения, для этого потребуется обновление и повторная авторизация.';

  setVariables(variables: Readonly<Record<string, string>> | null | undefined): void {
    this.setKestruneVariables(this.convertToNestedStructure(variables ?? {}));
  }

  setKestruneVariables(variables: AppVariables | null | undefined): void {
    this.store.dispatch(SetVariables({ variables }));
  }

  getVariables(): AppVariables {
    return this.$variables();
  }

  getVariable(path: string, fallback = ''): string {
    const value: unknown = this.getVariableByPath(path, this.getVariables());
    const text =
      (typeof value === 'number' ? String(value) : typeof value === 'string' && value) ||
      fallback ||
      this.getLegacyVariable(path);
    if (!text) console.warn(`Cannot resolve variable by path: ${path}`);
    return text;
  }

  /** Follows the server's text only. The built-in wording is for `getVariable`. */
  getReactiveVariable(path: string): Observable<string | AppVariables | undefined> {
    return this.store.select(VariablesState, (variables) => this.getVariableByPath(path, variables));
  }

  getLegacyVariable(path: string): string {
    return Object.hasOwn(BuiltInDictionary, path) ? BuiltInDictionary[path] : '';
  }

  getVariableByPath(path: string, tree: AppVariables): string | AppVariables | undefined {
    let node: string | AppVariables | undefined = tree;
    for (const segment of this.convertToCamelCase(path).split('.')) {
      if (!isGroup(node) || !Object.hasOwn(node, segment)) return undefined;
      node = node[segment];
    }
    return node;
  }

  convertToCamelCase(text: string): string {
    return text.replace(/-([a-z])/g, (_, letter: string) => letter.toUpperCase());
  }

  /** Of two keys that claim one place, as "a" and "a.b" do, the later one wins. */
  convertToNestedStructure(variables: Readonly<Record<string, string>>): AppVariables {
    const tree: Group = {};
    for (const [key, text] of Object.entries(variables)) {
      const segments = this.convertToCamelCase(key).split('.');
      const name = segments.pop() ?? '';
      let group = tree;
      for (const segment of segments) {
        const member = Object.hasOwn(group, segment) ? group[segment] : undefined;
        group = isGroup(member) ? member : (group[segment] = {});
      }
      group[name] = text;
    }
    return tree;
  }
}

interface Group {
  [segment: string]: string | Group;
}

function isGroup<Node extends object>(node: string | Node | undefined): node is Node {
  return typeof node === 'object' && node !== null;
}
