import { type OrderType, OrderTypeValue } from '../../core/codes/order-type';
import { PaymentKindTitle, PaymentTypeCode } from '../../core/codes/payment';
import type { PaymentCondition, ShopSettings } from '../shop-settings/shop-settings';

/** Names by payment type code, in the order in which they are offered. */
export type PaymentTypeNames = Record<string, string>;

type PaymentSettings = Pick<
  ShopSettings,
  'paymentTypes' | 'orderAndPaymentTypesTree' | 'deliveryPaymentGroups'
>;

const CONDITIONS: Readonly<Record<PaymentTypeCode, keyof PaymentCondition>> = {
  [PaymentTypeCode.CASH]: 'cash',
  [PaymentTypeCode.CARD_ONLINE]: 'card_online',
  [PaymentTypeCode.CARD_COURIER]: 'card_offline',
};

const OWN_NAMES: Readonly<Record<PaymentTypeCode, string>> = {
  [PaymentTypeCode.CASH]: 'Наличными',
  [PaymentTypeCode.CARD_ONLINE]: PaymentKindTitle.CARD_ONLINE,
  [PaymentTypeCode.CARD_COURIER]: PaymentKindTitle.CARD_COURIER,
};

export function paymentTypesOfShop(shop: PaymentSettings, orderType: OrderType): PaymentTypeNames {
  return nameTypes(shop, orderType, (code) => !!shop.paymentTypes[code]);
}

/**
 * For shops where each group of sale points is paid in its own ways. A sale point may stand in several groups, for other
 * types of order; which one delivers is not always known.
 */
export function paymentTypesOfSalePoint(
  shop: PaymentSettings,
  orderType: OrderType,
  salePointId: string | null,
): PaymentTypeNames {
  const { value = OrderTypeValue.isDelivery } = orderType;
  const group = shop.deliveryPaymentGroups.find(
    (group) => group[value] && (salePointId === null || group.sale_point_ids.includes(salePointId)),
  );
  const condition = group?.condition?.[value];
  return nameTypes(shop, orderType, (code) => !!condition?.[CONDITIONS[code]]);
}

function nameTypes(
  { orderAndPaymentTypesTree }: PaymentSettings,
  { code: orderTypeCode }: OrderType,
  isOffered: (code: PaymentTypeCode) => boolean,
): PaymentTypeNames {
  const entries = orderAndPaymentTypesTree?.[orderTypeCode]?.payment_types_data ?? {};
  const hasEntries = Object.keys(entries).length > 0;
  const names: PaymentTypeNames = {};
  for (const code of Object.values(PaymentTypeCode)) {
    // Where the shop lists its ways to pay, one that it leaves out is none. One listed without a name goes by ours.
    if (!isOffered(code) || (hasEntries && !entries[code])) continue;
    names[code] = entries[code]?.name || OWN_NAMES[code];
  }
  return names;
}
