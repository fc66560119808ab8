import { bootstrapApplication } from '@angular/platform-browser';
import { AppRootComponent } from './app/shell/root/app-root.component';
import { appConfig } from './app/shell/app.config';
import type { AppWindow } from './app/core/start/app-window';

// Without its settings the app would take all that is on the device for somebody else's.
if (!(window as Partial<AppWindow>).SETTINGS_LOST) {
  // The scripts have come late, but they have come.
  document.getElementById('splash')?.classList.remove('failed');
  bootstrapApplication(AppRootComponent, appConfig).catch((error: unknown) => console.error(error));
}
