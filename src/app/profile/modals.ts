/*
 * Maps the names of the profile's modals to functions that load them. Each class is imported only
 * when its function is called, so the map can be read at the start without loading the modals
 * themselves. Whoever opens one awaits the function and gets the component class.
 */
import { ModalRegistry } from '../core/navigation/modal-registry';

/**
 * In each entry the key is the name of the exported class. The paths stay literal so that the
 * bundler can split them off.
 */
export const profileModals: ModalRegistry = {
  AddChildrenModalComponent: async () =>
    (await import('./add-children/add-children-modal.component')).AddChildrenModalComponent,
  CitiesListPage: async () => (await import('./cities-list/cities-list.page')).CitiesListPage,
  OrderListModal: async () => (await import('./order-list/order-list.modal')).OrderListModal,
  ProfileBonusModalComponent: async () =>
    (await import('./profile-bonus/profile-bonus-modal.component')).ProfileBonusModalComponent,
  ProfilePresentItemModal: async () =>
    (await import('./presents/profile-present-item.modal')).ProfilePresentItemModal,
  ProfilePresentModal: async () => (await import('./presents/profile-present.modal')).ProfilePresentModal,
  ProfileStatusModal: async () => (await import('./profile-status/profile-status.modal')).ProfileStatusModal,
  SetCountryModalComponent: async () =>
    (await import('./set-country/set-country-modal.component')).SetCountryModalComponent,
  SetPhoneModalComponent: async () =>
    (await import('./set-phone/set-phone-modal.component')).SetPhoneModalComponent,
  SignupModal: async () => (await import('./signup/signup.modal')).SignupModal,
  SignupServiceListModal: async () =>
    (await import('./signup/signup-service-list.modal')).SignupServiceListModal,
};
