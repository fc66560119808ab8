import { OrderType } from '../../core/codes/order-type';
import type { ShopSettings } from './shop-settings';

type OrderTypeSwitches = Pick<
  ShopSettings,
  | 'isInInstitutionEnabled'
  | 'isDeliveryEnabled'
  | 'isTakeAwayEnabled'
  | 'isPreorderEnabled'
  | 'isBookingEnabled'
>;

/** The order types that a customer may choose. At a registered table there is only the order in the venue. */
export function buildOrderTypes(
  shop: OrderTypeSwitches,
  isAtTable: boolean,
  getText: (key: string) => string,
): OrderType[] {
  if (isAtTable && shop.isInInstitutionEnabled) {
    return [new OrderType(OrderType.TYPE_IN_INSTITUTION, 'В заведении')];
  }
  const types: [isEnabled: boolean, code: number, title: string][] = [
    [shop.isDeliveryEnabled, OrderType.TYPE_DELIVERY, 'order.type.delivery'],
    [shop.isTakeAwayEnabled, OrderType.TYPE_TAKE_AWAY, 'order.type.takeaway'],
    [shop.isPreorderEnabled, OrderType.TYPE_PREORDER, 'order.type.preorder'],
    [shop.isBookingEnabled, OrderType.TYPE_BOOKING, 'order.type.booking'],
  ];
  const enabled = types
    .filter(([isEnabled]) => isEnabled)
    .map(([, code, title]) => new OrderType(code, getText(title)));
  // A shop that takes no orders still shows its menu.
  return enabled.length ? enabled : [new OrderType(OrderType.TYPE_MENU, 'Меню')];
}
