import { ModalLoader, ModalRegistry } from '../core/navigation/modal-registry';

const article: ModalLoader = async () => (await import('./content-show/content-show.modal')).ContentShowModal;

export const contentModals: ModalRegistry = {
  ContentShowModal: article,
  // A second name, as the gift lies over the article that leads to it.
  ContentShowModalVaskeline: article,
  CrossModal: async () => (await import('./cross/cross.modal')).CrossModal,
  FeedbackAddModal: async () => (await import('./feedback/feedback-add.modal')).FeedbackAddModal,
  MessagesListModal: async () => (await import('./messages-list/messages-list.modal')).MessagesListModal,
  UrlInternalModal: async () => (await import('./url-internal/url-internal.modal')).UrlInternalModal,
};
