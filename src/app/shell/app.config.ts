import { provideHttpClient, withInterceptors, withNoXsrfProtection } from '@angular/common/http';
import {
  APP_BOOTSTRAP_LISTENER,
  ApplicationConfig,
  ErrorHandler,
  Injector,
  inject,
  provideAppInitializer,
  provideBrowserGlobalErrorListeners,
} from '@angular/core';
import {
  RouteReuseStrategy,
  provideRouter,
  withComponentInputBinding,
  withHashLocation,
} from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { BrandCardService } from '../balance-card/brand-card.service';
import { apiInterceptors } from '../core/api/interceptors';
import { GlobalErrorHandler } from '../core/metrica/global-error-handler';
import { MODAL_REGISTRY } from '../core/navigation/modal-registry';
import { provideToolkit } from '../core/overlay/provide-toolkit';
import { PreviewContextService } from '../core/start/preview-context.service';
import { provideRootStates } from '../state/root-states';
import { sendStartRequest } from './bootstrap/send-start-request';
import { modals } from './modals';
import { PreloadService } from './preload/preload.service';
import { reliablePages } from './preload/reliable-pages';
import { pageTransition } from './root/page-transition';
import { AppRoutes } from './routes';
import { SplashService } from './splash/splash.service';

export const appConfig: ApplicationConfig = {
  providers: [
    provideRootStates(),
    provideBrowserGlobalErrorListeners(),
    { provide: ErrorHandler, useClass: GlobalErrorHandler },
    // The backend knows a customer by a header, so there is no cookie to look for before each request.
    provideHttpClient(withInterceptors(apiInterceptors), withNoXsrfProtection()),
    // Comes first: in a preview, the page's address names the organisation that everything else asks for.
    provideAppInitializer(async () => {
      const injector = inject(Injector);
      await inject(PreviewContextService).ready();
      const requestSent = sendStartRequest(injector);
      // Runs while the device still reads what it has stored.
      injector.get(SplashService).init();
      await requestSent;
    }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideToolkit({
      mode: 'ios',
      // Many texts of alerts carry line breaks and bold words.
      innerHTMLTemplatesEnabled: true,
      navAnimation: pageTransition,
      // Sheets have signal inputs, which only setInput can fill.
      useSetInputAPI: true,
      // In browsers, too: there the page around the demo sends the event.
      hardwareBackButton: true,
      // The only setting that a link may change.
      animated:
        !location.search.includes('ionic:animated=false') &&
        !matchMedia('(prefers-reduced-motion: reduce)').matches,
    }),
    { provide: MODAL_REGISTRY, useValue: modals },
    provideRouter(reliablePages(AppRoutes), withHashLocation(), withComponentInputBinding()),
    {
      provide: APP_BOOTSTRAP_LISTENER,
      multi: true,
      useFactory:
        (preload = inject(PreloadService)) =>
        () =>
          void preload.preloadAll(),
    },
    {
      provide: APP_BOOTSTRAP_LISTENER,
      multi: true,
      useFactory:
        (card = inject(BrandCardService)) =>
        () =>
          void card.preload(),
    },
  ],
};
