import { provideRootStates } from '../app/state/root-states';

// The tests' browser knows no dialogs that lie over the page.
HTMLDialogElement.prototype.showModal = function () {
  this.open = true;
};
HTMLDialogElement.prototype.close = function () {
  this.open = false;
};

// There is no deployment whose settings would name an organisation.
Object.assign(window, { PREVIEW: true });

/** What every test finds as the app does. */
export default [provideRootStates()];
