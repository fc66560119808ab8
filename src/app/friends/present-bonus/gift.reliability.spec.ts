/*
 * Gives a row of gifts through the real gift service to a demo backend over an unreliable network,
 * and checks that the backend has booked each amount exactly once. Time is virtual, so long waits
 * cost nothing. The random choices come from one seed, shown in the title, by which a failed run
 * can be repeated.
 */
import { TestBed } from '@angular/core/testing';
import { addBonus } from '../../../../demo-backend/customers/buyer.ts';
import { coffee } from '../../../../demo-backend/organizations/coffee.ts';
import { World } from '../../../../demo-backend/world.ts';
import { Phone } from '../../../testing/ordering/phone';
import { Random } from '../../../testing/ordering/random';
import { ShakyNetwork } from '../../../testing/ordering/shaky-network';
import { passTimeUntil, wait } from '../../../testing/ordering/virtual-time';
import { GiftService } from './gift.service';

/** Another one each time. What has failed can be had again: `SEED=… npm run unit -- --include=…`. */
const seed = Number(process.env['SEED'] ?? Date.now() % 1_000_000);
/**
 * Also the largest amount given: 30 gifts of 1 to 30 bonuses come to 465, far below the million on
 * the account.
 */
const TIMES = Number(process.env['TIMES'] ?? 30);

describe(`gifts over a network that loses, delays, doubles and breaks answers (SEED=${seed})`, () => {
  const random = new Random(seed);
  let world: World;
  let network: ShakyNetwork;

  beforeEach(() => {
    // Only these are replaced; promises go on by themselves between the steps of the virtual
    // clock.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
    for (const method of ['warn', 'error', 'log'] as const) vi.spyOn(console, method).mockReturnValue();
    world = new World();
    network = new ShakyNetwork(world, coffee, random);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  it('books each gift once', async () => {
    let isThere = false;
    // Whoever reads that it has arrived gives no other.
    const confirm = ({ header }: { header: string }) => (isThere = header.includes('похоже'));
    // Each gift has its own amount, which serves as its mark among the bookings: one given twice
    // would show up twice, a lost one would be missing.
    const giveAll = async () => {
      const [buyer, friend] = world.buyersOf(coffee);
      world.session(coffee.id, 'phone').buyer = buyer;
      const phone = new Phone(coffee, network, { confirm });
      await phone.start();
      // Emptied after the start, so that only the top-up and the gifts are counted.
      buyer.operations = [];
      addBonus(buyer, 1_000_000, Date.now());
      for (let amount = 1; amount <= TIMES; amount++) {
        // Tries until the service reports a sum or the question says that the gift has probably
        // arrived. In the latter case the answer true means to give no other; otherwise false lets
        // the service send again.
        for (isThere = false; !isThere;) {
          network.shakiness = 0.5;
          const gift = { phone: friend.phone, friend: '', amount };
          if (await TestBed.inject(GiftService).give(gift)) break;
          // After about one failed try in five the phone is started again, so the memory of an
          // unanswered gift has to outlast that.
          if (random.chance(0.2)) await phone.start();
          await wait(random.between(500, 20_000));
        }
      }
      // Gifts are booked as negative amounts. Turning the sign makes them positive and the top-up
      // negative, which the filter removes.
      return buyer.operations.map(({ amount }) => -amount).filter((amount) => amount > 0);
    };
    const booked = await passTimeUntil(giveAll());
    // The newest booking comes first, so the list is turned round before it is compared with 1, 2,
    // 3 and so on.
    expect(booked.toReversed()).toEqual(Array.from({ length: TIMES }, (_, i) => i + 1));
  });
});
