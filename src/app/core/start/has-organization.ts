import type { AppWindow } from './app-window';

/** Whether the page is that of an organisation, with its customers. Any other one is a preview. */
export function hasOrganization({ ORGANIZATION_ID, ORGANIZATIONS = '' }: Partial<AppWindow>): boolean {
  return !!ORGANIZATION_ID && ORGANIZATIONS.length > '[]'.length;
}
