import { Injector } from '@angular/core';
import { readOrganizations } from '../../core/start/read-organizations';
import { StartProgressService } from '../../core/start/start-progress.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { AppStartService } from '../app-start/app-start.service';

const LONGEST_WAIT_MS = 1000;

/**
 * Resolves when the start request is on its way, and the last start at hand. Drawing the first screen keeps a cheap
 * phone busy for about as long as the answer takes: this way both happen at once.
 */
export async function sendStartRequest(injector: Injector): Promise<void> {
  const hasOneOrganization = readOrganizations(injector.get(GlobalWindowToken).ORGANIZATIONS).length === 1;
  // With several organisations the start may have to open the page that asks for one, and needs a screen for that.
  if (!hasOneOrganization) return;
  injector.get(AppStartService);
  await Promise.race([
    injector.get(StartProgressService).recalled.ready(),
    new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT_MS)),
  ]);
}
