import { Signal, WritableSignal, computed, signal, untracked } from '@angular/core';

/** A small keyed state of one screen or one topic, held in a single signal. */
export abstract class SignalStateBase<State extends object> {
  readonly $state: WritableSignal<State>;

  constructor(initialState: State) {
    this.$state = signal(initialState);
  }

  updateState<Key extends keyof State>(key: Key, value: State[Key]): void {
    this.$state.update((state) => ({ ...state, [key]: value }));
  }

  getComputedProp<Key extends keyof State>(key: Key): Signal<State[Key]> {
    return computed(() => this.$state()[key]);
  }

  /** A snapshot: an effect that loads data reads it without running again when the data arrives. */
  getProp<Key extends keyof State>(key: Key): State[Key] {
    return untracked(this.$state)[key];
  }
}
