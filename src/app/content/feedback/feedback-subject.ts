import { OrderTypeValue } from '../../core/codes/order-type';
import type { PurchaseRecord } from '../../history/history-records';
import type { ShopSettings } from '../../state/shop-settings/shop-settings';

export type FeedbackType = 'restaurant' | 'takeAway' | 'delivery';

/** A visit can always be rated, an order as far as the shop takes any. */
export function feedbackTypes({
  deliveryPaymentGroups,
  isDeliveryEnabled,
  isIndividualDeliveryPayment,
  isTakeAwayEnabled,
}: ShopSettings): FeedbackType[] {
  const types: [FeedbackType, boolean][] = isIndividualDeliveryPayment
    ? [
        ['delivery', deliveryPaymentGroups.some(({ delivery }) => delivery)],
        ['takeAway', deliveryPaymentGroups.some(({ takeaway }) => takeaway)],
      ]
    : [
        ['takeAway', isTakeAwayEnabled],
        ['delivery', isDeliveryEnabled],
      ];
  return ['restaurant', ...types.filter(([, isOffered]) => isOffered).map(([type]) => type)];
}

/** The café that gets the feedback. */
export interface RatedPlace {
  id: string | null;
  name: string | null;
}

/** An order goes to the café that made it, anything else to the one that sold it. */
export function placeOf(purchase: PurchaseRecord | null | undefined): RatedPlace {
  const {
    order_physical_sale_point_id,
    order_physical_sale_point_name,
    physical_sale_point_id,
    physical_sale_point_name,
  } = purchase ?? {};
  if (order_physical_sale_point_id) {
    return { id: order_physical_sale_point_id, name: order_physical_sale_point_name ?? null };
  }
  if (physical_sale_point_id) return { id: physical_sale_point_id, name: physical_sale_point_name ?? null };
  return { id: null, name: null };
}

/** What the customer most likely wants to rate: the wanted purchase, else the latest of each kind. */
export function likelySubjects(purchases: readonly PurchaseRecord[], wantedId?: string) {
  const wanted = purchases.find(({ id }) => id === wantedId);
  const pick = (type: OrderTypeValue) =>
    [wanted, ...purchases].find((purchase) => purchase?.order_type === type) ?? null;
  const types = new Map<unknown, FeedbackType>([
    [OrderTypeValue.isDelivery, 'delivery'],
    [OrderTypeValue.isTakeAway, 'takeAway'],
  ]);
  return {
    type: types.get(wanted?.order_type) ?? 'restaurant',
    place: placeOf(wanted ?? purchases.at(0)),
    delivery: pick(OrderTypeValue.isDelivery),
    takeAway: pick(OrderTypeValue.isTakeAway),
  };
}
