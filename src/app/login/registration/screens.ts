import '../../core/texts/built-in-dictionary';

export { RegistrationPageComponent as RegistrationPage } from './registration-page.component';
