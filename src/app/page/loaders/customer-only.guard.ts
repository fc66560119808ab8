import { inject } from '@angular/core';
import { CanActivateFn } from '@angular/router';
import { switchMap } from 'rxjs';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { PageLoadingService } from './page-loading.service';

/**
 * For pages about the customer himself: a guest is asked to log in on the main page, and then gets the page that he
 * wanted. In the route table: `canActivate: [customerOnly]`.
 */
export const customerOnly: CanActivateFn = (_route, { url }) => {
  const authService = inject(AuthService);
  const navigationService = inject(NavigationService);
  const pageLoadingService = inject(PageLoadingService);
  const { settled } = inject(StartProgressService);
  const waiting = pageLoadingService.during(async () => {
    await authService.ready();
    // The start may still find out who the customer is: then he need not log in.
    if (!authService.isLogged) await settled.ready();
  });
  return waiting.pipe(
    switchMap(async () => {
      // The page would open beneath the sheets.
      await navigationService.removeAllModals();
      if (authService.isLogged) return true;
      void authService
        .suggestLoginIfUnlogged(true)
        .then((isLogged) => (isLogged ? navigationService.forward(url) : undefined));
      return false;
    }),
  );
};
