import {
  type ReadBy,
  list,
  number,
  optional,
  optionalText,
  record,
  text,
  withDefault,
} from '../../core/api/read';
import { DeliveryKindTitle } from '../../core/codes/payment';
import { getOrderType } from '../get-order-type';

const readLine = record({
  name: text,
  /** Of the whole line. */
  amount: number,
  images: list(text),
  /** Price and quantity as the backend has sent them: pieces, or kilograms of what is sold by weight. */
  price: withDefault(optionalText, '0'),
  quantity: withDefault(optionalText, '1'),
  unit_type: optionalText,
});

const readPurchase = record({
  items: list(readLine),
  payment_amount: number,
  discount: number,
  write_off_bonus: number,
  date: text,
  sale_point_name: text,
});
export type PurchaseDetail = ReadBy<typeof readPurchase> & { delivery_cost: number };

/** The order placed in the app behind a purchase. */
const readOrder = record({
  type: getOrderType,
  delivery_date: optionalText,
  external_order_code: optionalText,
  order_code: optionalText,
  delivery_address: optional(record({ city: text, street: text, house: text, apartment: text })),
  physical_sale_point_name: text,
  internal_status: optionalText,
});
export type PurchaseOrderDetail = ReadBy<typeof readOrder>;

const readAnswer = record({ purchase: readPurchase, order: optional(readOrder) });

/** The delivery comes as one of the products, but stands among the sums. */
export function readPurchaseInfo(sent: unknown): { purchase: PurchaseDetail; order?: PurchaseOrderDetail } {
  const { purchase, order } = readAnswer(sent);
  const isDelivery = ({ name }: { name: string }) => name === DeliveryKindTitle.delivery;
  return {
    order,
    purchase: {
      ...purchase,
      items: purchase.items.filter((line) => !isDelivery(line)),
      delivery_cost: purchase.items.find(isDelivery)?.amount ?? 0,
    },
  };
}
