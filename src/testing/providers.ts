import { provideRootStates } from '../app/state/root-states';

// The tests' browser knows no dialogs that lie over the page.
HTMLDialogElement.prototype.showModal = function () {
  this.open = true;
};
HTMLDialogElement.prototype.close = function () {
  this.open = false;
};

/** What every test finds as the app does. */
export default [provideRootStates()];
