/*
 * Maps the names of the login's sheets and pages to loaders that import the component when called,
 * so that registering them here doesn't load their modules.
 */
import { ModalRegistry } from '../core/navigation/modal-registry';

export const loginModals: ModalRegistry = {
  AcceptNotificationsModalComponent: async () =>
    (await import('./accept-notifications/accept-notifications-modal.component'))
      .AcceptNotificationsModalComponent,
  AgreementPage: async () => (await import('./agreement/agreement.page')).AgreementPage,
  AgreementTextModalComponent: async () =>
    (await import('./agreement-text-modal/agreement-text-modal.component')).AgreementTextModalComponent,
  // Key and class name differ here: renaming the class leaves the key as it is.
  LoginConfirmModal: async () =>
    (await import('./login-confirm/login-confirm.component')).LoginConfirmComponent,
  LoginModal: async () => (await import('./login/login-modal.component')).LoginModalComponent,
  RegistrationPage: async () =>
    (await import('./registration/registration-page.component')).RegistrationPageComponent,
};
