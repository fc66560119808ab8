import type { AppWindow } from './app-window';
import { readOrganizations } from './read-organizations';

/** Whether the deployment's settings have come. A preview has its organisation from the page's address. */
export function hasOrganization({ PREVIEW, ORGANIZATION_ID, ORGANIZATIONS }: Partial<AppWindow>): boolean {
  return !!PREVIEW || (!!ORGANIZATION_ID && readOrganizations(ORGANIZATIONS ?? '').length > 0);
}
