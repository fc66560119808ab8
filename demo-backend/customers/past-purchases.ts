import { type Dish, drawingsOf, usualSize } from '../menu/dish.ts';
import { dishesOf, hits } from '../menu/menus.ts';
import { dishPicture } from '../organizations/brand.ts';
import type { DemoOrganization } from '../organizations/organization.ts';
import { one } from '../pricing/price-cart.ts';
import { money } from './buyer.ts';
import { type Order, type OrderKind, type Purchase, type PurchaseLine, USUAL_WAY_MS } from './purchase.ts';

const DAY_MS = 24 * 3_600_000;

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
  money(lines.reduce((sum, { price, quantity }) => sum + price * quantity, 0));

/** Was on the menu for a season, and can't be ordered any more. */
const pumpkinLatte: PurchaseLine = {
  name: 'Тыквенный латте с мускатным орехом и взбитыми сливками',
  price: 340,
  quantity: 1,
  image: '',
  item: one('pumpkin-latte'),
};
const cheese: PurchaseLine = {
  name: 'Сыр от соседней фермы',
  price: 1290,
  quantity: 0.35,
  image: '',
  isByWeight: true,
};

interface Memory extends Partial<Pick<Purchase, 'lines' | 'discount' | 'writtenOff' | 'deliveryCost'>> {
  /** How it was ordered; at the till, if nothing is said. */
  kind?: OrderKind;
  order?: Partial<Order>;
}

const home: Order['address'] = {
  id: 'anna-home',
  city: 'Москва',
  street: 'Большая Ордынка',
  house: '24',
  apartment: '17',
};

/** One of each sort that a history has to show, the latest first. */
function memories(organization: DemoOrganization): Memory[] {
  const some = (count: number, start = 0) => someLines(organization, count, start);
  const variants = dishesOf(organization.menu).filter(({ features }) => features);
  return [
    {},
    {
      kind: 'takeaway',
      lines: [...some(2, 1), ...variants.slice(0, 1).map((dish) => lineOf(dish, organization, 1))],
      order: { code: '4821' },
    },
    { lines: some(3, 2) },
    {
      kind: 'delivery',
      lines: [...some(2), pumpkinLatte],
      deliveryCost: 180,
      discount: 114.5,
      writtenOff: 100,
      order: { address: home, externalCode: 'А-4127' },
    },
    { kind: 'delivery', deliveryCost: 180, order: { address: home, status: 'cancelled' } },
    { kind: 'takeaway', lines: [pumpkinLatte] },
    { kind: 'preorder', lines: some(12) },
    { kind: 'in_institution' },
    { kind: 'booking' },
    { lines: [cheese] },
    { lines: some(2).map((line) => ({ ...line, image: '' })) },
  ];
}

/** What a customer has bought so far: all sorts of orders, or that many purchases at the till alone. */
export function pastPurchases(
  organization: DemoOrganization,
  id: string,
  now: number,
  count: number,
  isAtTill = false,
): Purchase[] {
  const special = isAtTill ? [] : memories(organization);
  return Array.from({ length: count }, (_, i) => {
    const { kind, order, ...memory } = special.at(i) ?? { kind: i % 3 && !isAtTill ? 'takeaway' : undefined };
    const at = now - (2 + 7 * i) * DAY_MS;
    const venue = organization.venues[i % organization.venues.length];
    const bill = {
      lines: someLines(organization, 1, i),
      deliveryCost: 0,
      discount: 0,
      writtenOff: 0,
      ...memory,
    };
    const paid = money(sumOf(bill.lines) + bill.deliveryCost - bill.discount - bill.writtenOff);
    return {
      ...bill,
      id: `${id}-${i + 1}`,
      at,
      salePointId: venue.id,
      salePointName: venue.name,
      earned: order?.status === 'cancelled' ? 0 : Math.round(paid * 0.05),
      paid,
      order: kind
        ? {
            id: `${id}-order-${i + 1}`,
            code: String(4820 - i),
            kind,
            status: 'completed',
            since: at,
            address: null,
            dueAt: at + USUAL_WAY_MS,
            ...order,
          }
        : null,
    };
  });
}
