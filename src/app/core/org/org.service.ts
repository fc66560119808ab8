import { Injectable, inject } from '@angular/core';
import { GlobalWindowToken } from '../start/tokens';
import { ClientName, organizationIds } from './organization-ids';

/** One flag for each client in the table of ids: `ketto` gives `isKetto`. */
type ClientFlags = { readonly [Name in ClientName as `is${Capitalize<Name>}`]: boolean };

class ClientDetector {
  private readonly globalWindow = inject(GlobalWindowToken);

  // The organisation may change while the app starts, so nothing here is remembered.
  isOrg(organizationId: string): boolean {
    return organizationId === this.globalWindow.ORGANIZATION_ID;
  }
}

for (const [name, ids] of Object.entries(organizationIds)) {
  Object.defineProperty(ClientDetector.prototype, `is${name[0].toUpperCase()}${name.slice(1)}`, {
    get(this: ClientDetector) {
      return ids.some((id) => this.isOrg(id));
    },
  });
}

/** Tells for which client the app runs. Every difference between clients is decided here. */
@Injectable({ providedIn: 'root' })
export class OrgService extends (ClientDetector as new () => ClientDetector & ClientFlags) {
  get isRibellonOrRibellonPyrelle(): boolean {
    return this.isRibellon || this.isRibellonPyrelle;
  }
}
