import { ModalRegistry } from '../core/navigation/modal-registry';

export const orderOptionsModals: ModalRegistry = {
  AcquiringCardListModal: async () =>
    (await import('./acquiring-card-list/acquiring-card-list.modal')).AcquiringCardListModal,
  ChangeOrderTimeModalComponent: async () =>
    (await import('./order-time/change-order-time-modal.component')).ChangeOrderTimeModalComponent,
};
