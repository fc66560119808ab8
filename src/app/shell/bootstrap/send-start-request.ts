import { Injector } from '@angular/core';
import { filter, firstValueFrom, merge, timer } from 'rxjs';
import { AppStateService } from '../../core/app-state/app-state.service';
import { readOrganizations } from '../../core/app-state/read-organizations';
import { LoadingStatus } from '../../core/codes/app-codes';
import { ShellService } from '../../core/platform/shell.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { AppStartService } from '../app-start/app-start.service';

const LONGEST_WAIT_MS = 1000;

/**
 * Resolves when the start request is on its way. Drawing the first screen keeps a cheap phone busy for about as
 * long as the answer takes, so the one happens during the other.
 */
export async function sendStartRequest(injector: Injector): Promise<void> {
  const hasOneOrganization = readOrganizations(injector.get(GlobalWindowToken).ORGANIZATIONS).length === 1;
  // Otherwise the app may have to open a page first, for which there must be a screen.
  if (!hasOneOrganization || injector.get(ShellService).platform === 'android') return;
  injector.get(AppStartService);
  const status$ = injector.get(AppStateService).loadingStatus();
  const sent$ = status$.pipe(filter((status) => status >= LoadingStatus.Loading));
  await firstValueFrom(merge(sent$, timer(LONGEST_WAIT_MS)));
}
