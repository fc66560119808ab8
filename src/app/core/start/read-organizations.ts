import { Organization } from '../start/organization';

/** The host page's list. One that cannot be read is empty, which shows the customer the region page. */
export function readOrganizations(text: string): Organization[] {
  try {
    const organizations: unknown = JSON.parse(text);
    if (Array.isArray(organizations)) {
      return (organizations as Organization[]).map((organization) => ({
        ...organization,
        id: String(organization.id),
      }));
    }
  } catch {
    // Reported below like any other value that is not a list.
  }
  console.error('[AppStateService] ORGANIZATIONS is not a JSON list', text);
  return [];
}
