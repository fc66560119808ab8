import { provideRootStates } from '../app/state/root-states';

/** What every test finds as the app does. */
export default [provideRootStates()];
