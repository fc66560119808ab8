/*
 * Keeps the server's texts in the store as one tree, which `SetVariables` extends.
 */
import { action, on, state } from '../store/define-state';
import { AppVariables } from './app-variables';

export const SetVariables = action<{ variables: AppVariables | null | undefined }>(
  '[Variables] Set variables',
);

/**
 * The spread goes one level deep: a group that comes again replaces the old one whole, other
 * groups stay, and null or undefined changes no text.
 */
export const VariablesState = state<AppVariables>('VariablesState', {}, [
  on(SetVariables, (record, { variables }) => ({ ...record, ...variables })),
]);
