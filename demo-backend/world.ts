import { randomInt } from 'node:crypto';
import type { Buyer } from './customers/buyer.ts';
import type { Payment } from './customers/payments.ts';
import { emptyBuyer, personas } from './customers/personas.ts';
import { type Session, newSession } from './customers/session.ts';
import type { TillCode } from './customers/till.ts';
import { fullStock } from './menu/menus.ts';
import { Refusal } from './operation.ts';
import type { Picture } from './pictures/picture.ts';
import { StrictIds } from './strict/ids.ts';
import { organizations } from './organizations/index.ts';
import type { DemoOrganization, LoginSettings } from './organizations/organization.ts';

/** A disturbance that the demo page or a test has switched on. */
export interface Fault {
  /**
   * Name of the operation, or "*" for all. Marketing's services are called "events", "widget", "widget-register" and
   * "widget-lead".
   */
  operation: string;
  /** Milliseconds before the answer. */
  delay?: number;
  /** HTTP status in place of the answer. */
  status?: number;
  /** Ordinary failure with this text. */
  error?: string;
  /** Only on the proxy path: the same operation at the server's root still works. */
  proxyOnly?: boolean;
  /** The operation is carried out all the same: only its answer is lost. */
  isDone?: boolean;
  /** How many calls it lasts; without it, until it is switched off. */
  times?: number;
}

/**
 * How the backend speaks: as is easiest for the app, or as hard as the app must be able to bear from a backend that
 * keeps its word all the same.
 */
export type Manner = (typeof manners)[number];
export const manners = ['kind', 'strict'] as const;

/** An SMS or e-mail that would have gone to a real person. */
export interface SentMessage {
  id: number;
  at: number;
  organizationId: string;
  to: string;
  text: string;
  /** The code to enter, when the message brings one. */
  code?: string;
}

/** Something that the app has told marketing, numbered because only the latest are kept. */
export interface ReportedEvent {
  id: number;
  event: Record<string, unknown>;
}

/** Everything the demo backend remembers. It lives in memory and starts anew with the process. */
export class World {
  readonly organizations = new Map(organizations.map((entry) => [entry.id, entry]));
  readonly sessions = new Map<string, Session>();
  readonly tillCodes = new Map<string, TillCode>();
  readonly payments = new Map<string, Payment>();
  /** What customers have sent along with their feedback. */
  readonly photos = new Map<string, Picture>();
  /** What customers have done in the demo's social network: "<customer> <task>". */
  readonly networkDeeds = new Set<string>();
  readonly sent: SentMessage[] = [];
  /** The latest marketing events, for whoever wants to see what the app reports. */
  readonly events: ReportedEvent[] = [];
  /** By which the strict manner calls what has a word for its id. */
  readonly ids = new StrictIds();
  faults: Fault[] = [];
  manner: Manner = 'kind';
  /** How late a strict backend hears from the bank how a payment has ended, at least and at most. */
  bankNewsMs: [from: number, till: number] = [5000, 15_000];
  /** Replaces the lowest app version that may run, to show the forced update. */
  majorAppVersion: number | null = null;
  /** Milliseconds by which the demo's clock is ahead, to show closed hours and expired codes. */
  clockShift = 0;
  /** Ways to log in that were switched on or off since the start. */
  private readonly loginChanges = new Map<string, Partial<LoginSettings>>();
  private readonly buyers = new Map<string, Buyer[]>();
  private readonly stocks = new Map<string, Map<string, number>>();
  private lastId = 0;

  get isStrict(): boolean {
    return this.manner === 'strict';
  }

  /** The id by which an app knows what the world calls by this word. */
  idForApps(name: string): string {
    return this.isStrict ? String(this.ids.numberOf(name)) : name;
  }

  /** The word behind an id that an app has put into an address. */
  nameFromApp(id: string): string {
    return this.isStrict ? (this.ids.nameOf(Number(id)) ?? '') : id;
  }

  now(): number {
    return Date.now() + this.clockShift;
  }

  newId(kind: string): string {
    return `${kind}-${++this.lastId}-${randomInt(1_000_000)}`;
  }

  organization(id: string): DemoOrganization {
    const organization = this.organizations.get(id);
    // Not the text by which the real backend says so: it would make the app restart for ever.
    if (!organization) throw new Refusal('Такой демо-организации нет');
    return organization;
  }

  session(organizationId: string, token: string): Session {
    const key = `${organizationId} ${token}`;
    let session = this.sessions.get(key);
    if (!session) {
      session = newSession(organizationId, token);
      this.sessions.set(key, session);
    }
    return session;
  }

  buyersOf(organization: DemoOrganization): Buyer[] {
    let buyers = this.buyers.get(organization.id);
    if (!buyers) {
      buyers = personas(organization, this.now());
      this.buyers.set(organization.id, buyers);
    }
    return buyers;
  }

  /** Somebody new, of whom only the phone or the e-mail is known. */
  addBuyer(organization: DemoOrganization, address: string): Buyer {
    const buyers = this.buyersOf(organization);
    const buyer = emptyBuyer(this.newId('buyer'), String(100_101 + buyers.length), organization.groups[0]);
    buyer[address.includes('@') ? 'email' : 'phone'] = address;
    buyers.push(buyer);
    return buyer;
  }

  /** What an organisation's kitchen has left of the dishes that can run out. */
  stockOf({ id, menu, showcaseMenus }: DemoOrganization): Map<string, number> {
    let stock = this.stocks.get(id);
    if (!stock) {
      stock = fullStock([menu, ...Object.values(showcaseMenus)].flat());
      this.stocks.set(id, stock);
    }
    return stock;
  }

  loginSettings({ id, login }: DemoOrganization): LoginSettings {
    return { ...login, ...this.loginChanges.get(id) };
  }

  changeLogin({ id }: DemoOrganization, changes: Partial<LoginSettings>): void {
    this.loginChanges.set(id, { ...this.loginChanges.get(id), ...changes });
  }

  /** Forgets what customers did in one organisation, or everywhere. The backend's manner stays. */
  reset(organizationId?: string): void {
    for (const [key, session] of this.sessions)
      if (!organizationId || session.organizationId === organizationId) this.sessions.delete(key);
    for (const [code, { organization }] of this.tillCodes)
      if (!organizationId || organization.id === organizationId) this.tillCodes.delete(code);
    if (organizationId) {
      this.buyers.delete(organizationId);
      this.stocks.delete(organizationId);
      this.loginChanges.delete(organizationId);
      return;
    }
    this.buyers.clear();
    this.stocks.clear();
    this.payments.clear();
    this.photos.clear();
    this.networkDeeds.clear();
    this.loginChanges.clear();
    this.sent.length = 0;
    this.events.length = 0;
    this.faults = [];
    this.majorAppVersion = null;
    this.clockShift = 0;
  }

  send(organizationId: string, to: string, text: string, code?: string): void {
    this.sent.unshift({
      id: ++this.lastId,
      at: this.now(),
      organizationId,
      to,
      text,
      ...(code ? { code } : {}),
    });
    this.sent.length = Math.min(this.sent.length, 100);
  }

  report(events: readonly Record<string, unknown>[]): void {
    // An open app says every few seconds that it is there, which would push everything else out.
    const telling = events.filter(({ ecom_event_name }) => ecom_event_name !== 'ecom_online');
    this.events.push(...telling.map((event) => ({ id: ++this.lastId, event })));
    this.events.splice(0, this.events.length - 500);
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
