import { bootstrapApplication } from '@angular/platform-browser';
import { AppRootComponent } from './app/shell/root/app-root.component';
import { appConfig } from './app/shell/app.config';
import { hasOrganization } from './app/core/start/has-organization';

if (hasOrganization(window)) {
  bootstrapApplication(AppRootComponent, appConfig).catch((error: unknown) => console.error(error));
} else {
  // An app that doesn't know whom it serves would take all that is on the device for somebody else's.
  console.error('environment.js is missing, or names no organisation');
  document.getElementById('splash')?.classList.add('failed');
}
