import '../core/texts/built-in-dictionary';

export { AddChildrenModalComponent } from './add-children/add-children-modal.component';
export { CitiesListPage } from './cities-list/cities-list.page';
export { OrderListModal } from './order-list/order-list.modal';
export { ProfilePresentItemModal } from './presents/profile-present-item.modal';
export { ProfilePresentModal } from './presents/profile-present.modal';
export { ProfileBonusModalComponent } from './profile-bonus/profile-bonus-modal.component';
export { ProfileStatusModal } from './profile-status/profile-status.modal';
export { ProfileViewPage } from './profile-view/profile-view.page';
export { SetCountryModalComponent } from './set-country/set-country-modal.component';
export { SetPhoneModalComponent } from './set-phone/set-phone-modal.component';
export { SignupServiceListModal } from './signup/signup-service-list.modal';
export { SignupModal } from './signup/signup.modal';
