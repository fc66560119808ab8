export { RegistrationPageComponent as RegistrationPage } from './registration-page.component';
