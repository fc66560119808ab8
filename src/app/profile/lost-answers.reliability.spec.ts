/*
 * Plays a customer who gives gifts and edits his name while the network fails at random, and then
 * compares the demo backend's own records with what he meant to do. The world and the network are
 * new for each test, the random numbers go on from one to the next, and time is virtual, so waits
 * of many seconds cost little. Each change is tried again until it is reported or found to be
 * done.
 */
import { TestBed } from '@angular/core/testing';
import { addBonus } from '../../../demo-backend/customers/buyer.ts';
import { coffee } from '../../../demo-backend/organizations/coffee.ts';
import { World } from '../../../demo-backend/world.ts';
import { Phone } from '../../testing/ordering/phone';
import { Random } from '../../testing/ordering/random';
import { ShakyNetwork } from '../../testing/ordering/shaky-network';
import { passTimeUntil, wait } from '../../testing/ordering/virtual-time';
import { GiftService } from '../friends/present-bonus/gift.service';
import { BuyerUpdateService } from './buyer-update.service';

/** Another one each time. What has failed can be had again: `SEED=… npm run unit -- --include=…`. */
const seed = Number(process.env['SEED'] ?? Date.now() % 1_000_000);
/**
 * How many gifts, and how many edits, one run makes.
 */
const TIMES = Number(process.env['TIMES'] ?? 30);

describe(`a customer's changes over a network that loses, delays, doubles and breaks answers (SEED=${seed})`, () => {
  // Shared by the network and both tests, so the second test may draw other numbers when it runs
  // without the first, even with the same seed.
  const random = new Random(seed);
  let world: World;
  let network: ShakyNetwork;

  beforeEach(() => {
    // Only what is named here is faked; promises still settle by themselves between the steps of
    // virtual time.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
    for (const method of ['warn', 'error', 'log'] as const) vi.spyOn(console, method).mockReturnValue();
    world = new World();
    network = new ShakyNetwork(world, coffee, random);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  // Puts the buyer into the phone's session before the phone starts. What comes back are the
  // backend's own records, which the tests change and compare directly.
  async function start(confirm?: (question: { header: string }) => boolean) {
    const [buyer, friend] = world.buyersOf(coffee);
    world.session(coffee.id, 'phone').buyer = buyer;
    const phone = new Phone(coffee, network, { confirm });
    await phone.start();
    return { buyer, friend, phone };
  }

  it('books each gift once', async () => {
    // Set by the dialog and read by the loop below: it ends the tries for one amount even where
    // give() reports no success.
    let isThere = false;
    // Whoever reads that it has arrived gives no other.
    const confirm = ({ header }: { header: string }) => (isThere = header.includes('похоже'));
    const giveAll = async () => {
      const { buyer, friend, phone } = await start(confirm);
      buyer.operations = [];
      // Far more than is needed: 30 gifts of 1 to 30 take 465 together.
      addBonus(buyer, 1_000_000, Date.now());
      // Each gift has its own amount, so one that is booked twice shows up as a repeated number,
      // and a lost one as a gap.
      for (let amount = 1; amount <= TIMES; amount++) {
        for (isThere = false; !isThere;) {
          network.shakiness = 0.5;
          const gift = { phone: friend.phone, friend: '', amount };
          if (await TestBed.inject(GiftService).give(gift)) break;
          // Now and then the phone starts anew between two tries, so a gift may have to be
          // finished after a restart.
          if (random.chance(0.2)) await phone.start();
          await wait(random.between(500, 20_000));
        }
      }
      // With the sign turned, what was taken is positive, and a credit falls out.
      return buyer.operations.map(({ amount }) => -amount).filter((amount) => amount > 0);
    };
    const booked = await passTimeUntil(giveAll());
    // The operations are expected newest first, hence the reversal.
    expect(booked.toReversed()).toEqual(Array.from({ length: TIMES }, (_, i) => i + 1));
  });

  it('keeps the name that was confirmed last, and what another phone has changed', async () => {
    const faults: unknown[] = [];
    const editAll = async () => {
      const { buyer } = await start();
      for (let edit = 0; edit < TIMES; edit++) {
        // Written straight into the backend's record, as another phone would do it. An update of
        // the name that sent an old email along would undo this.
        buyer.email = `${edit}@mail.ru`;
        let name = '';
        for (let isSaved = false; !isSaved;) {
          network.shakiness = 0.5;
          // Sometimes he thinks better of it.
          if (!name || random.chance(0.5)) name = `${edit}-${random.next()}`;
          const update = TestBed.inject(BuyerUpdateService).update({ name });
          // A failed update becomes false instead of an exception, so the loop tries again.
          isSaved = await update.then(
            () => true,
            () => false,
          );
          await wait(random.between(500, 20_000));
        }
        // Gives delayed requests time to arrive late, when they could overwrite the newer name.
        if (random.chance(0.3)) await wait(60_000);
        if (buyer.name !== name || buyer.email !== `${edit}@mail.ru`) faults.push([buyer.name, name]);
      }
    };
    await passTimeUntil(editAll());
    expect(faults).toEqual([]);
  });
});
