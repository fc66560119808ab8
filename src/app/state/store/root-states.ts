import { AnyState } from './define-state';

/** All states of the app, in the order in which the store creates them. */
export const ROOT_STATES: readonly AnyState[] = [];
