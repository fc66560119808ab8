import { PaymentTypeCode } from '../../core/codes/payment';
import type { OrderType } from '../../core/codes/order-type';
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

export function paymentTypesOfShop(shop: PaymentSettings, orderType: OrderType): PaymentTypeNames {
  return nameTypes(shop, orderType, (code) => !!shop.paymentTypes[code]);
}

/** For shops where each group of sale points is paid in its own ways. */
export function paymentTypesOfSalePoint(
  shop: PaymentSettings,
  orderType: OrderType,
  salePointId: string | null,
): PaymentTypeNames {
  const group = shop.deliveryPaymentGroups.find(
    ({ sale_point_ids }) => salePointId !== null && sale_point_ids.includes(salePointId),
  );
  const condition = group?.condition?.[orderType.value ?? ''];
  return nameTypes(shop, orderType, (code) => !!condition?.[CONDITIONS[code]]);
}

function nameTypes(
  { orderAndPaymentTypesTree }: PaymentSettings,
  { code: orderTypeCode }: OrderType,
  isOffered: (code: PaymentTypeCode) => boolean,
): PaymentTypeNames {
  const entries = orderAndPaymentTypesTree?.[orderTypeCode]?.payment_types_data;
  const names: PaymentTypeNames = {};
  for (const code of Object.values(PaymentTypeCode)) {
    // A way to pay that the shop has no name for cannot be shown.
    const name = entries?.[code]?.name;
    if (name && isOffered(code)) names[code] = name;
  }
  return names;
}
