import type { DemoOrganization } from '../organizations/organization.ts';
import { presentsOf } from '../menu/menus.ts';
import type { BonusOperation, Buyer, Present } from './buyer.ts';
import type { AcquiringCard } from '../../src/app/state/acquiring-cards/acquiring-card';
import { longConversation, shortConversation } from './messages.ts';
import { pastPurchases } from './past-purchases.ts';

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
  usedScripts: [],
  paidTasks: [],
  friends: 0,
  stamps: 0,
  visitsLeft: 4,
  gotProfileGift: false,
});

/** Three months of going up and down; not all of the gains expire. */
function bonusHistory(now: number): BonusOperation[] {
  return [42, -120, 66, 100, -300, 54, 35, 50, -80].map((amount, i) => {
    const at = now - (2 + i * 10) * DAY_MS;
    return { at, amount, expiresAt: amount > 0 && i !== 3 ? at + 180 * DAY_MS : null };
  });
}

/** One present for each way of getting it, from what the café has. */
function somePresents({ menu }: DemoOrganization, now: number): Present[] {
  const { dishes } = presentsOf(menu);
  return dishes.slice(0, 3).map(({ id }, i) => ({ productId: id, channel: i, givenAt: now - i * DAY_MS }));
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
 * - 7 900 111-22-33 Анна: an ordinary regular with one saved card, 790 bonuses, three presents and 45 purchases of all sorts
 * - 7 900 222-33-44 Константин: long names, a large balance, two cards, has refused messages, buys at the till only
 * - 7 900 333-44-55 nobody has told us his name yet: no card, no bonuses, incomplete profile
 * - 7 900 444-55-66 Мария: 500 bonuses, two cards of which one has to be confirmed each time
 * - mail@demo.example Ольга: knows the e-mail login only; her card can't be charged without her
 */
export function personas(organization: DemoOrganization, now: number): Buyer[] {
  const groups = organization.groups;
  const group = (place: number) => groups[Math.min(place, groups.length - 1)];
  const id = (name: string) => `${organization.id.slice(0, 8)}-${name}`;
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
      operations: bonusHistory(now),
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
      purchases: pastPurchases(organization, id('anna'), now, 45),
      messages: longConversation(organization, now),
      presents: somePresents(organization, now),
      paidTasks: ['instagram-group'],
      friends: 3,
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
      purchases: pastPurchases(organization, id('konstantin'), now, 3, true),
      messages: shortConversation(organization, now),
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
