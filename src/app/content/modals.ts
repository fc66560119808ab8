import { ModalRegistry } from '../core/navigation/modal-registry';

export const contentModals: ModalRegistry = {
  FeedbackAddModal: async () => (await import('./feedback/feedback-add.modal')).FeedbackAddModal,
  MessagesListModal: async () => (await import('./messages-list/messages-list.modal')).MessagesListModal,
};
