import { ModalRegistry } from '../core/navigation/modal-registry';

export const loginModals: ModalRegistry = {
  AcceptNotificationsModalComponent: async () =>
    (await import('./accept-notifications/accept-notifications-modal.component'))
      .AcceptNotificationsModalComponent,
  AgreementPage: async () => (await import('./agreement/agreement.page')).AgreementPage,
  AgreementTextModalComponent: async () =>
    (await import('./agreement-text-modal/agreement-text-modal.component')).AgreementTextModalComponent,
};
