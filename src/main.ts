import { bootstrapApplication } from '@angular/platform-browser';
import { AppRootComponent } from './app/shell/root/app-root.component';
import { appConfig } from './app/shell/app.config';

bootstrapApplication(AppRootComponent, appConfig).catch((error: unknown) => console.error(error));
