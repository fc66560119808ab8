import { bootstrapApplication } from '@angular/platform-browser';
import { AppRootComponent } from './app/shell/root/app-root.component';
import { appConfig } from './app/shell/app.config';
import { hasOrganization } from './app/core/start/has-organization';

const splash = document.getElementById('splash');

if (hasOrganization(window)) {
  // The scripts have come late, but they have come.
  splash?.classList.remove('failed');
  bootstrapApplication(AppRootComponent, appConfig).catch((error: unknown) => console.error(error));
} else {
  // An app that doesn't know whom it serves would take all that is on the device for somebody else's.
  console.error('environment.js is missing, or names no organisation');
  splash?.classList.add('failed');
}
