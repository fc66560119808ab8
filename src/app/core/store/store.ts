import { Injectable, InjectionToken, inject } from '@angular/core';
import { BehaviorSubject, Observable, distinctUntilChanged, map } from 'rxjs';
import { Action, AnyState, StateDefinition } from './define-state';

/** All states of the app. Most belong to floors above the store, so they are handed to it. */
export const ROOT_STATES = new InjectionToken<readonly AnyState[]>('ROOT_STATES');

interface Slot {
  readonly record$: BehaviorSubject<unknown>;
  readonly reduce: (record: unknown, payload: unknown) => unknown;
}

/** The app's global state. A dispatch runs its handler at once: whoever reads next sees the change. */
@Injectable({ providedIn: 'root' })
export class Store {
  private readonly records = new Map<string, BehaviorSubject<unknown>>();
  private readonly handlers = new Map<string, Slot>();

  constructor() {
    for (const { name, defaults, handlers } of inject(ROOT_STATES)) {
      const record$ = new BehaviorSubject<unknown>(defaults);
      this.records.set(name, record$);
      for (const { type, reduce } of handlers) {
        this.handlers.set(type, { record$, reduce: reduce as Slot['reduce'] });
      }
    }
  }

  dispatch({ type, payload }: Action): void {
    const slot = this.handlers.get(type);
    slot?.record$.next(slot.reduce(slot.record$.value, payload));
  }

  /** Gives the present value at once and every later one that differs from it. */
  select<RecordType, Value>(
    state: StateDefinition<RecordType>,
    project: (record: RecordType) => Value,
  ): Observable<Value> {
    return this.record(state).pipe(
      // A reader may dispatch while others still wait for the older value: they get the newest instead.
      map(() => project(this.selectSnapshot(state))),
      distinctUntilChanged(),
    );
  }

  selectSnapshot<RecordType>(state: StateDefinition<RecordType>): RecordType {
    return this.record(state).value as RecordType;
  }

  private record({ name }: AnyState): BehaviorSubject<unknown> {
    const record$ = this.records.get(name);
    if (!record$) throw new Error(`The state ${name} is not among the root states`);
    return record$;
  }
}
