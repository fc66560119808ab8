import type { DemoOrganization } from '../organizations/organization.ts';
import { type Dish, drawingsOf, usualSize } from '../menu/dish.ts';
import { dishesOf, hits } from '../menu/menus.ts';
import { dishPicture } from '../organizations/brand.ts';
import { one } from '../pricing/price-cart.ts';
import { type Buyer, type Present, money } from './buyer.ts';
import type { AcquiringCard } from '../../src/app/state/acquiring-cards/acquiring-card';
import type { Purchase, PurchaseLine } from './purchase.ts';

const DAY_MS = 24 * 3_600_000;

export const emptyBuyer = (id: string, clientNumber: string, group: string): Buyer => ({
  id,
  clientNumber,
  phone: '',
  name: '',
  surname: '',
  email: '',
  gender: '',
  birthDate: '',
  cityId: null,
  children: [],
  refusesMessages: false,
  wantsReceipts: false,
  group,
  balance: { accumulated: 0, action: 0, present: 0 },
  operations: [],
  cards: [],
  addresses: [],
  purchases: [],
  messages: [],
  presents: [],
  usedPromoCodes: [],
  stamps: 0,
  visitsLeft: 4,
  gotProfileGift: false,
});

/** A dish as it was bought, in its usual size and in the last of its variants. */
function lineOf(dish: Dish, { brand }: DemoOrganization, quantity: number): PurchaseLine {
  const size = usualSize(dish);
  const feature = dish.features?.at(-1);
  return {
    name: size ? `${dish.name} ${size.label}` : dish.name,
    price: money((size ?? dish).price + Number(feature?.price_diff ?? 0)),
    quantity,
    image: dishPicture(brand, drawingsOf(dish)[0]),
    item: { ...one(size?.id ?? dish.id), count: quantity, featureId: feature?.feature_id ?? null },
  };
}

/** Some dishes of the organisation, as a cashier would ring them up. */
export function someLines(organization: DemoOrganization, count: number, start = 0): PurchaseLine[] {
  const dishes = hits(organization.menu).filter(({ combo }) => !combo);
  return Array.from({ length: count }, (_, i) =>
    lineOf(dishes[(start + i) % dishes.length], organization, i === 0 ? 2 : 1),
  );
}

export const sumOf = (lines: readonly PurchaseLine[]): number =>
  lines.reduce((sum, { price, quantity }) => sum + price * quantity, 0);

/** The second one was ordered in the app and can be ordered again, with a variant where the menu has any. */
function oldPurchases(organization: DemoOrganization, id: string, now: number): Purchase[] {
  const variant = dishesOf(organization.menu).filter(({ features }) => features);
  return [2, 9, 23].map((daysAgo, i) => {
    const at = now - daysAgo * DAY_MS;
    const isOrder = i === 1;
    const lines = someLines(organization, i + 1, i);
    if (isOrder) lines.push(...variant.slice(0, 1).map((dish) => lineOf(dish, organization, 1)));
    const venue = organization.venues[i % organization.venues.length];
    return {
      id: `${id}-${i + 1}`,
      at,
      salePointId: venue.id,
      salePointName: venue.name,
      lines,
      deliveryCost: 0,
      discount: 0,
      writtenOff: 0,
      earned: Math.round(sumOf(lines) * 0.05),
      paid: sumOf(lines),
      order: isOrder
        ? { id: `${id}-order`, code: '4821', kind: 'takeaway', status: 'completed', since: at, address: null }
        : null,
    };
  });
}

/** One present for each way of getting it, from what the café has. */
function somePresents({ menu }: DemoOrganization, now: number): Present[] {
  const treats = ['croissant', 'lemonade', 'donut', 'soup', 'rolls'];
  const offered = treats.filter((id) => dishesOf(menu).some((dish) => dish.id === id));
  return offered.slice(0, 3).map((productId, i) => ({ productId, channel: i, givenAt: now - i * DAY_MS }));
}

const card = (
  id: string,
  number: string,
  type: string,
  recurrent: boolean,
  lastUsed: string,
): AcquiringCard => ({
  id,
  acquiring_card_id: `acquirer-${id}`,
  card_number: number,
  card_type: type,
  is_recurrent: recurrent,
  last_used_at: lastUsed,
});

const mir = card('card-mir', '220011******1234', 'mir', true, '2025-11-03 12:40:00');
const visa = card('card-visa', '411111******1111', 'visa', true, '2025-12-20 19:05:00');
const oneTime = card('card-jcb', '353011******0505', 'jcb', false, '2025-06-01 10:00:00');

/**
 * The customers every organisation knows. Any other phone belongs to a new one.
 *
 * - 7 900 111-22-33 Анна: an ordinary regular with one saved card, 790 bonuses and three presents
 * - 7 900 222-33-44 Константин: long names, a large balance, two cards, has refused messages
 * - 7 900 333-44-55 nobody has told us his name yet: no card, no bonuses, incomplete profile
 * - 7 900 444-55-66 Мария: 500 bonuses, two cards of which one has to be confirmed each time
 * - mail@demo.example Ольга: knows the e-mail login only; her card can't be charged without her
 */
export function personas(organization: DemoOrganization, now: number): Buyer[] {
  const groups = organization.groups;
  const group = (place: number) => groups[Math.min(place, groups.length - 1)];
  const id = (name: string) => `${organization.id.slice(0, 8)}-${name}`;
  const welcome = {
    read: false,
    createdAt: now - DAY_MS,
    text: `${organization.brand.name}: на выходных двойные бонусы за всё меню. Подробности на https://demo.example/news`,
  };
  return [
    {
      ...emptyBuyer(id('anna'), '100101', group(1)),
      phone: '79001112233',
      name: 'Анна',
      surname: 'Соколова',
      email: 'anna@demo.example',
      gender: 'female',
      birthDate: '1994-04-12',
      cityId: '1',
      balance: { accumulated: 640, action: 100, present: 50 },
      operations: [{ at: now - 2 * DAY_MS, amount: 42, expiresAt: now + 180 * DAY_MS }],
      cards: [mir],
      addresses: [
        {
          id: 'anna-home',
          city: 'Москва',
          street: 'Большая Ордынка',
          house: '24',
          apartment: '17',
          porch: '2',
          level: '4',
        },
      ],
      purchases: oldPurchases(organization, id('anna'), now),
      messages: [
        {
          ...welcome,
          id: 'welcome',
          button: { title: 'Все акции', action: 'content_category', param: 'news' },
        },
        {
          id: 'gift',
          createdAt: now - 9 * DAY_MS,
          read: true,
          text: 'Спасибо, что вы с нами! Подарили вам 50 бонусов.',
        },
      ],
      presents: somePresents(organization, now),
      stamps: 3,
      gotProfileGift: true,
    },
    {
      ...emptyBuyer(id('konstantin'), '100102', group(groups.length - 1)),
      phone: '79002223344',
      name: 'Константин-Александр',
      surname: 'Преображенский-Вознесенский',
      email: 'konstantin@demo.example',
      gender: 'male',
      birthDate: '1979-12-30',
      cityId: '2',
      refusesMessages: true,
      wantsReceipts: true,
      balance: { accumulated: 123_000, action: 400.5, present: 56.28 },
      cards: [visa, mir],
      purchases: oldPurchases(organization, id('konstantin'), now),
      messages: [{ ...welcome, id: 'welcome' }],
      stamps: 5,
      gotProfileGift: true,
    },
    { ...emptyBuyer(id('nameless'), '100103', group(0)), phone: '79003334455' },
    {
      ...emptyBuyer(id('maria'), '100105', group(0)),
      phone: '79004445566',
      name: 'Мария',
      balance: { accumulated: 500, action: 0, present: 0 },
      cards: [mir, oneTime],
    },
    {
      ...emptyBuyer(id('olga'), '100104', group(0)),
      name: 'Ольга',
      email: 'mail@demo.example',
      balance: { accumulated: 120, action: 0, present: 0 },
      cards: [oneTime],
      stamps: 1,
    },
  ];
}
