export { AcceptNotificationsModalComponent } from './accept-notifications/accept-notifications-modal.component';
export { AgreementTextModalComponent } from './agreement-text-modal/agreement-text-modal.component';
export { AgreementPage } from './agreement/agreement.page';
export { LoginConfirmComponent as LoginConfirmModal } from './login-confirm/login-confirm.component';
export { LoginModalComponent as LoginModal } from './login/login-modal.component';
