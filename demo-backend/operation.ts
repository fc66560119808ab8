import type { Body } from './body.ts';
import type { Buyer } from './customers/buyer.ts';
import type { Session } from './customers/session.ts';
import type { DemoOrganization } from './organizations/organization.ts';
import type { World } from './world.ts';

export type Answer = Record<string, unknown>;

/** One call of a backend operation, with everything that may decide its answer. */
export interface Call {
  body: Body;
  session: Session;
  organization: DemoOrganization;
  world: World;
  /** Scheme and host the app asked at: pictures have to be reachable under the same name. */
  origin: string;
}

export type Operation = (call: Call) => Answer;
export type Operations = Record<string, Operation>;

/** An ordinary "no": the app shows the text to the customer. */
export class Refusal extends Error {}

/** The customer of a call. A guest gets an ordinary refusal: the named login errors would restart the app. */
export function customer({ session }: Call): Buyer {
  if (!session.buyer) throw new Refusal('Войдите, чтобы продолжить');
  return session.buyer;
}
