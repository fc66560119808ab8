import type { AcquiringCard } from './cards.ts';

export interface Child {
  name: string;
  birth_date: string;
  gender: string;
}

/** A customer of one organisation. Sessions point to him, so that a second device shows the same balance. */
export interface Buyer {
  id: string;
  phone: string;
  name: string;
  surname: string;
  email: string;
  gender: string;
  birthDate: string;
  cityId: string | null;
  children: Child[];
  refusesMessages: boolean;
  wantsReceipts: boolean;
  group: string;
  /** Bonuses earned with purchases, from promotions, and as gifts. */
  balance: { accumulated: number; action: number; present: number };
  cards: AcquiringCard[];
  stamps: number;
  visitsLeft: number;
  unreadMessages: number;
}

/** What the backend knows of one device: the app sends no other identity than its token. */
export interface Session {
  organizationId: string;
  token: string;
  buyer: Buyer | null;
  /** The order context that the app mirrors here, key by key. */
  state: Record<string, unknown>;
}

export function profileFilled(buyer: Buyer): boolean {
  return [buyer.name, buyer.surname, buyer.email, buyer.birthDate].every((value) => value !== '');
}

export function totalBalance({ balance }: Buyer): number {
  return Math.round((balance.accumulated + balance.action + balance.present) * 100) / 100;
}
