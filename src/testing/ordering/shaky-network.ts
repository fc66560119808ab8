import { Body } from '../../../demo-backend/body.ts';
import { type Answer, Refusal } from '../../../demo-backend/operation.ts';
import { operations } from '../../../demo-backend/operations/index.ts';
import type { DemoOrganization } from '../../../demo-backend/organizations/organization.ts';
import type { World } from '../../../demo-backend/world.ts';
import type { Random } from './random';

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Then the browser itself gives a connection up. */
const LONGEST_SILENCE_MS = 120_000;

/** How long the backend may still be at work, in milliseconds, when the phone has long heard of a break. */
const lateWork: Partial<Record<string, number>> = {
  'shop-place-order': 9000,
  'present-bonus': 60_000,
  'buyer-update': 60_000,
  'send-brand-rating-with-image': 60_000,
};
/** A protocol without a key for each of them can't stand a gateway that repeats them. */
const unrepeatable = ['shop-place-order', 'present-bonus', 'send-brand-rating-with-image'];

const noConnection = () => new TypeError('Failed to fetch');

/** What may happen to a request on its way, and to its answer on the way back. */
const faults = {
  /** It never leaves the phone. */
  unsent: 4,
  refused: 1,
  /** The backend has done it, but the phone hears nothing, a break, or a gateway's error. */
  silent: 1,
  lost: 4,
  gatewayError: 4,
  garbled: 2,
  /** The phone hears of a break while the backend is still at work. */
  late: 2,
  /** The answer takes its time. */
  slow: 4,
  /** A gateway asks twice. */
  doubled: 3,
} as const;
type Fault = keyof typeof faults;
const dice = (Object.keys(faults) as Fault[]).flatMap((name) => Array<Fault>(faults[name]).fill(name));

/** Between the phones and the demo backend, in the place of `fetch`. */
export class ShakyNetwork {
  /** How many of the requests meet with something. */
  shakiness = 0;
  /** Operations that never get through. */
  readonly broken = new Set<string>();
  /** Operations that are carried out, of which the phone hears nothing. */
  readonly unheard = new Set<string>();
  /** What the backend was asked to order, by the ids that it has given to these orders. */
  readonly orders = new Map<string, Body>();

  constructor(
    private readonly world: World,
    private readonly organization: DemoOrganization,
    private readonly random: Random,
  ) {}

  /** A phone of its own for each run of the app: one that is switched off neither sends nor hears anything. */
  connect(isOn: () => boolean): (url: string, init?: RequestInit) => Promise<Response> {
    return async (url, init = {}) => {
      const never = new Promise<never>((_, fail) =>
        init.signal?.addEventListener('abort', () => fail(init.signal!.reason as Error)),
      );
      if (!isOn()) return never;
      const answer = await Promise.race([this.carry(url, init), never]);
      return isOn() ? answer : never;
    };
  }

  private async carry(url: string, init: RequestInit): Promise<Response> {
    const operation = url.slice(url.lastIndexOf('/') + 1);
    const execute = () => this.execute(operation, init);
    const { random } = this;
    await wait(random.between(20, 200));
    if (this.unheard.has(operation)) execute();
    if (this.broken.has(operation) || this.unheard.has(operation)) throw noConnection();
    const fault = random.chance(this.shakiness) ? random.pick(dice) : null;
    const longestWork = lateWork[operation];
    switch (fault) {
      case 'unsent':
        throw noConnection();
      case 'refused':
        return new Response('', { status: 503 });
      case 'silent':
        execute();
        await wait(LONGEST_SILENCE_MS);
        throw noConnection();
      case 'lost':
        execute();
        await wait(random.between(0, 5000));
        throw noConnection();
      case 'gatewayError':
        execute();
        return new Response('<h1>Bad gateway</h1>', { status: random.pick([500, 502, 503, 504]) });
      case 'garbled':
        return new Response(execute().slice(0, 20));
      case 'late':
        setTimeout(execute, longestWork ? random.between(0, longestWork) : 0);
        throw noConnection();
      case 'doubled':
        if (!unrepeatable.includes(operation)) execute();
    }
    const answer = execute();
    await wait(fault === 'slow' ? random.between(1000, 25_000) : random.between(20, 200));
    return new Response(answer);
  }

  private execute(operation: string, { headers, body: text }: RequestInit): string {
    const token = new Headers(headers).get('Authorization') ?? '';
    const { world, organization } = this;
    const body = new Body(text ? (JSON.parse(text as string) as Record<string, unknown>) : {});
    const call = {
      body,
      organization,
      world,
      session: world.session(organization.id, token),
      origin: location.origin,
    };
    let answer: Answer;
    try {
      answer = { success: true, ...operations[operation](call) };
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      answer = { success: false, error_description: error.message };
    }
    if (answer.success && operation === 'shop-place-order') this.orders.set(answer.order_id as string, body);
    return JSON.stringify(answer);
  }
}
