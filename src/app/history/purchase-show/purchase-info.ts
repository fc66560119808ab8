import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import type { OrderTypeValue } from '../../core/codes/order-type';
import { DeliveryKindTitle } from '../../core/codes/payment';
import type { DeliveryAddress } from '../../core/api/records/sale-point';

export interface PurchaseDetailLine {
  name: string;
  /** Of the whole line. */
  amount?: number | null;
  images?: string[];
  price: number | string;
  /** Pieces, or kilograms of what is sold by weight. */
  quantity: number;
  unit_type?: string;
}

export interface PurchaseDetail {
  items: PurchaseDetailLine[];
  payment_amount: number;
  discount?: number | null;
  write_off_bonus?: number | null;
  date: string;
  sale_point_name?: string;
  /** Worked out from its line among the products. */
  delivery_cost?: number;
}

/** The order placed in the app behind a purchase. */
export interface PurchaseOrderDetail {
  type: OrderTypeValue;
  delivery_date?: string | null;
  external_order_code?: string | number | null;
  order_code?: string | number | null;
  delivery_address?: Pick<DeliveryAddress, 'city' | 'street' | 'house' | 'apartment'> | null;
  physical_sale_point_name?: string;
  internal_status?: string;
}

export interface PurchaseInfoResponse extends ApiResponseEnvelope {
  purchase: PurchaseDetail;
  order?: PurchaseOrderDetail | null;
}

/** The delivery comes as one of the products, but stands among the sums. */
export function withDeliveryApart(purchase: PurchaseDetail): PurchaseDetail {
  const isDelivery = ({ name }: PurchaseDetailLine) => name === DeliveryKindTitle.delivery;
  return {
    ...purchase,
    items: purchase.items.filter((line) => !isDelivery(line)),
    delivery_cost: purchase.items.find(isDelivery)?.amount ?? 0,
  };
}
