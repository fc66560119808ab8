import { ModalRegistry } from '../core/navigation/modal-registry';

export const loginModals: ModalRegistry = {
  AgreementTextModalComponent: async () =>
    (await import('./agreement-text-modal/agreement-text-modal.component')).AgreementTextModalComponent,
};
