/*
 * Lets a simulated customer order fifty times a day over a bad network, then compares what he was
 * told with what the kitchen cooked and what was paid. Time is virtual, and each day has its own
 * seed, which the test's title names so that a failed day can be run again.
 */
import { manners } from '../../../../demo-backend/world.ts';
import { Customer, type Outcome } from '../../../testing/ordering/customer';
import { passTimeUntil } from '../../../testing/ordering/virtual-time';

const ORDERS_OF_A_DAY = 50;
/** A long trial, by hand: `SEED=100 DAYS=200 npm run unit -- --include=…`. */
const seed = Number(process.env['SEED'] ?? 1);
const days = Number(process.env['DAYS'] ?? 4);

/**
 * How many cooked orders each outcome allows. An order of unknown fate may have arrived or not,
 * but never twice.
 */
const expectedOrders: Record<Outcome, number[]> = {
  accepted: [1],
  failed: [0],
  unknown: [0, 1],
};

describe('ordering over a network that loses, delays, doubles and breaks answers', () => {
  beforeEach(() => {
    vi.stubEnv('TZ', 'Europe/Moscow');
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
    vi.setSystemTime('2027-03-01T12:30:00+03:00');
    vi.stubGlobal('requestAnimationFrame', (draw: () => void) => draw());
    for (const method of ['warn', 'error', 'log'] as const) vi.spyOn(console, method).mockReturnValue();
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
    vi.unstubAllEnvs();
  });

  // By default the seeds are 1 to 4, and the manner changes from day to day with the seed's
  // parity.
  it.each(
    Array.from({ length: days }, (_, day) => ({ seed: seed + day, manner: manners[(seed + day) % 2] })),
  )(
    'brings each order to the kitchen once, as the customer has seen it (SEED=$seed, $manner)',
    async ({ seed, manner }) => {
      const customer = new Customer(seed, manner);
      await passTimeUntil(customer.orderAgainAndAgain(ORDERS_OF_A_DAY));
      const { confirmed, outcomes, wanted } = customer;
      const cooked = customer.getCookedOrders();

      const numbers = cooked.map(({ number }) => number);
      const wrong = outcomes
        .map((outcome, number) => ({ number, outcome, orders: numbers.filter((n) => n === number).length }))
        .filter(({ outcome, orders }) => !expectedOrders[outcome].includes(orders));
      expect(wrong).toEqual([]);
      // The comment serves as the key that leads from a cooked order to what its customer wanted.
      expect(cooked.map(({ order }) => order)).toEqual(cooked.map(({ comment }) => wanted.get(comment)));
      expect(cooked.filter(({ id }) => !confirmed.has(id))).toEqual([]);
      const ids = cooked.map(({ id }) => id);
      // With the check before, this makes both sets equal: nothing cooked unconfirmed, nothing
      // confirmed uncooked.
      expect([...confirmed].filter((id) => !ids.includes(id))).toEqual([]);
      expect(customer.getPaidCodes().filter((code) => !cooked.some((order) => order.code === code))).toEqual(
        [],
      );
    },
  );
});
