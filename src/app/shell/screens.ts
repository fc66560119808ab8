export { RedirectUpdatePageComponent } from './special-pages/redirect-update-page.component';
export { SetCountryPageComponent } from './special-pages/set-country-page.component';
