import { randomInt } from 'node:crypto';
import { Refusal } from '../operation.ts';
import { loyaltyLadder } from '../organizations/loyalty.ts';
import type { DemoOrganization } from '../organizations/organization.ts';
import type { Manner, World } from '../world.ts';
import { type Buyer, addBonus, money, spendBonus, totalBalance } from './buyer.ts';
import { someLines } from './past-purchases.ts';
import type { Purchase } from './purchase.ts';

/** A code on a customer's screen and what a cashier may do with it. */
export interface TillCode {
  organization: DemoOrganization;
  buyer: Buyer;
  /** The saved card that pays, for codes that charge one. */
  cardId: string | null;
  expiresAt: number;
}

const digits = (count: number) => Array.from({ length: count }, () => randomInt(10)).join('');

/** Twelve digits and the one that lets a scanner notice a misread. */
export function ean13(first: string): string {
  const sum = [...first].reduce((total, digit, i) => total + Number(digit) * (i % 2 ? 3 : 1), 0);
  return first + String((10 - (sum % 10)) % 10);
}

/** How long codes live, without and with a card behind them. */
const lifeMs: Record<Manner, [common: number, card: number]> = {
  kind: [24 * 3_600_000, 5 * 60_000],
  strict: [40_000, 40_000],
};

/** New codes of every kind for one customer: a number to dictate, a barcode and a QR code. */
export function issueCodes(
  world: World,
  organization: DemoOrganization,
  buyer: Buyer,
  cardId: string | null,
) {
  const now = world.now();
  for (const [code, { expiresAt }] of world.tillCodes) if (expiresAt <= now) world.tillCodes.delete(code);
  const expiresAt = now + lifeMs[world.manner][cardId ? 1 : 0];
  const entry: TillCode = { organization, buyer, cardId, expiresAt };
  const free = (make: () => string): string => {
    const code = make();
    return world.tillCodes.has(code) ? free(make) : code;
  };
  const number = free(() => String(randomInt(1, 10)) + digits(5));
  const barcode = free(() => ean13(`20${digits(10)}`));
  world.tillCodes.set(number, entry).set(barcode, entry);
  const expired_at = new Date(expiresAt).toISOString();
  return [
    { order_code: number, type: 1, expired_at },
    { order_code: barcode, type: 2, expired_at },
    { order_code: barcode, type: 3, expired_at },
  ];
}

const spentBy = ({ purchases }: Buyer) => purchases.reduce((sum, { paid }) => sum + paid, 0);

/** Adds what a purchase earns: bonuses by the customer's group, a stamp, and a better group when it is due. */
export function reward({ groups }: DemoOrganization, buyer: Buyer, purchase: Purchase, now: number): void {
  const ladder = loyaltyLadder(groups);
  const place = ladder.findIndex(({ name }) => name === buyer.group);
  purchase.earned = Math.round(purchase.paid * (ladder[place] ?? ladder[0]).back);
  addBonus(buyer, purchase.earned, now);
  buyer.stamps += 1;
  const reached = ladder.findLastIndex(({ from }) => from <= spentBy(buyer));
  if (place >= 0 && reached > place) buyer.group = ladder[reached].name;
}

/** What happens when a cashier reads a customer's code: the purchase and its bonuses stand on the card at once. */
export function sellAtTill(world: World, code: string, sum: number, writeOff = 0) {
  const now = world.now();
  // One client's QR codes carry a mark in front of the code.
  const entry = world.tillCodes.get(code.replace(/^zk_/, '').replace(/\s/g, ''));
  if (!entry) throw new Refusal('Касса не знает такого кода');
  if (entry.expiresAt <= now) throw new Refusal('Срок кода истёк, попросите обновить его');
  if (!(sum > 0 && sum <= 1_000_000)) throw new Refusal('Сумма покупки должна быть больше нуля');
  const { organization, buyer, cardId } = entry;
  const writtenOff = money(Math.min(writeOff, sum / 2, totalBalance(buyer)));
  if (writtenOff < 0) throw new Refusal('Нельзя списать меньше нуля бонусов');
  const card = cardId ? buyer.cards.find(({ id }) => id === cardId) : undefined;
  if (cardId && !card) throw new Refusal('Карта больше не привязана');
  if (card) card.last_used_at = new Date(now).toISOString();
  const [line] = someLines(organization, 1, buyer.purchases.length);
  const [venue] = organization.venues;
  const purchase: Purchase = {
    id: world.newId('purchase'),
    at: now,
    salePointId: venue.id,
    salePointName: venue.name,
    lines: [{ ...line, price: sum, quantity: 1 }],
    deliveryCost: 0,
    discount: 0,
    writtenOff,
    earned: 0,
    paid: money(sum - writtenOff),
    order: null,
  };
  spendBonus(buyer, writtenOff, now);
  // Whoever has a subscription uses one visit of it.
  buyer.visitsLeft = Math.max(0, buyer.visitsLeft - 1);
  buyer.purchases.unshift(purchase);
  reward(organization, buyer, purchase, now);
  return { purchase, buyer, card: card ?? null };
}
