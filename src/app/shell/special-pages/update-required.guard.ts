import { inject } from '@angular/core';
import { CanActivateFn, Router } from '@angular/router';
import { GlobalWindowToken } from '../../core/start/tokens';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { isUpdateRequired } from '../app-start/major-version';

/** The start opens the page when it has to: an app that is up to date would find no way on from there. */
export const updateRequiredGuard: CanActivateFn = () =>
  isUpdateRequired(
    inject(GlobalWindowToken).APP_VERSION,
    inject(AppSettingsStateService).major_app_version,
  ) || inject(Router).parseUrl('/main');
