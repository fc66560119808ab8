import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';

/** Only the start opens the page, beside the address: an app that is up to date would find no way on from there. */
export const updateRequiredGuard: CanActivateFn = () => {
  const router = inject(Router);
  return !!router.currentNavigation()?.extras.skipLocationChange || router.parseUrl('/main');
};
