import { type DemoOrganization } from './organizations/organization.ts';
import { organizations } from './organizations/index.ts';
import { Refusal } from './operation.ts';
import type { Session } from './session.ts';

/** A disturbance that the demo page or a test has switched on. */
export interface Fault {
  /** Name of the operation, or "*" for all. */
  operation: string;
  /** Milliseconds before the answer. */
  delay?: number;
  /** HTTP status in place of the answer. */
  status?: number;
  /** Ordinary failure with this text. */
  error?: string;
  /** Only on the proxy path: the same operation at the server's root still works. */
  proxyOnly?: boolean;
  /** How many calls it lasts; without it, until it is switched off. */
  times?: number;
}

/** Everything the demo backend remembers. It lives in memory and starts anew with the process. */
export class World {
  readonly organizations = new Map(organizations.map((entry) => [entry.id, entry]));
  readonly sessions = new Map<string, Session>();
  faults: Fault[] = [];
  /** Replaces the lowest app version that may run, to show the forced update. */
  majorAppVersion: number | null = null;
  /** Milliseconds by which the demo's clock is ahead, to show closed hours and expired codes. */
  clockShift = 0;

  now(): number {
    return Date.now() + this.clockShift;
  }

  organization(id: string): DemoOrganization {
    const organization = this.organizations.get(id);
    if (!organization) throw new Refusal('Такой демо-организации нет');
    return organization;
  }

  session(organizationId: string, token: string): Session {
    const key = `${organizationId} ${token}`;
    let session = this.sessions.get(key);
    if (!session) {
      session = { organizationId, token, buyer: null, state: {} };
      this.sessions.set(key, session);
    }
    return session;
  }

  /** The fault that hits this call, counted down when it lasts for some calls only. */
  takeFault(operation: string, throughProxy: boolean): Fault | undefined {
    const fault = this.faults.find(
      (entry) =>
        (entry.operation === '*' || entry.operation === operation) && (throughProxy || !entry.proxyOnly),
    );
    if (fault?.times !== undefined && --fault.times <= 0)
      this.faults = this.faults.filter((entry) => entry !== fault);
    return fault;
  }
}
