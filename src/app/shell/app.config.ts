import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { ApplicationConfig, provideBrowserGlobalErrorListeners } from '@angular/core';
import { RouteReuseStrategy, provideRouter, withHashLocation } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideIonicAngular } from '@ionic/angular/provide';
import { apiInterceptors } from '../core/api/interceptors';
import { MODAL_REGISTRY } from '../core/navigation/modal-registry';
import { modals } from './modals';
import { routes } from './routes';

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideHttpClient(withInterceptors(apiInterceptors)),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    // Sheets have signal inputs, which only setInput can fill.
    provideIonicAngular({ mode: 'ios', useSetInputAPI: true }),
    { provide: MODAL_REGISTRY, useValue: modals },
    provideRouter(routes, withHashLocation()),
  ],
};
