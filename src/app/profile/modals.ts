import { ModalRegistry } from '../core/navigation/modal-registry';

export const profileModals: ModalRegistry = {
  AddChildrenModalComponent: () =>
    import('./add-children/add-children-modal.component').then((m) => m.AddChildrenModalComponent),
  CitiesListPage: () => import('./cities-list/cities-list.page').then((m) => m.CitiesListPage),
  OrderListModal: () => import('./order-list/order-list.modal').then((m) => m.OrderListModal),
  ProfilePresentItemModal: async () =>
    (await import('./presents/profile-present-item.modal')).ProfilePresentItemModal,
  ProfilePresentModal: async () => (await import('./presents/profile-present.modal')).ProfilePresentModal,
  SignupModal: async () => (await import('./signup/signup.modal')).SignupModal,
  SignupServiceListModal: async () =>
    (await import('./signup/signup-service-list.modal')).SignupServiceListModal,
};
