import { ModalRegistry } from '../core/navigation/modal-registry';

export const contentModals: ModalRegistry = {
  MessagesListModal: async () => (await import('./messages-list/messages-list.modal')).MessagesListModal,
};
