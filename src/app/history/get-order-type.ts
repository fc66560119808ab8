import { text } from '../core/api/read';
import { OrderType, OrderTypeValue } from '../core/codes/order-type';

/** The one name of an order type that comes as a number, as a name, or as null for an order in the café. */
export function getOrderType(type: unknown): OrderTypeValue | undefined {
  if (type === null) return OrderTypeValue.isOrderInShop;
  const name = text(type) as OrderTypeValue;
  return OrderType.codeByValue.has(name) ? name : OrderType.valueByCode.get(Number(name));
}
