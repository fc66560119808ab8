/*
 * Holds the brand's look, starting from the defaults and read anew with every SetStyle action.
 */
import { action, on, state } from '../store/define-state';
import { type StyleSettings, readStyle } from './style-settings';

export const SetStyle = action<{ style: unknown }>('[Style] Set style');

export const StyleState = state<StyleSettings>('StyleState', readStyle({}), [
  on(SetStyle, (_, { style }) => readStyle(style)),
]);
