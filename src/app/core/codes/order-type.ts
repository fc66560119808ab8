/** The backend's numbers for order types. */
export const OrderTypeCode = {
  DELIVERY: 10,
  TAKE_AWAY: 20,
  PREORDER: 30,
  BOOKING: 40,
  IN_INSTITUTION: 50,
} as const;
export type OrderTypeCode = (typeof OrderTypeCode)[keyof typeof OrderTypeCode];

/** The names by which settings and requests call the order types. */
export const OrderTypeValue = {
  isDelivery: 'delivery',
  isTakeAway: 'takeaway',
  isPreorder: 'preorder',
  isOrderInShop: 'in_institution',
  isBooking: 'booking',
} as const;
export type OrderTypeValue = (typeof OrderTypeValue)[keyof typeof OrderTypeValue];

/**
 * The reverse of OrderTypeValue: 'in_institution' gives 'isOrderInShop', which leads back to
 * 'in_institution' there. The flag names are also those of the getters in OrderType, so a renamed
 * getter has to be renamed in both tables.
 */
export const OrderTypeFlagName = {
  delivery: 'isDelivery',
  takeaway: 'isTakeAway',
  in_institution: 'isOrderInShop',
  preorder: 'isPreorder',
  booking: 'isBooking',
} as const;
export type OrderTypeFlagName = (typeof OrderTypeFlagName)[keyof typeof OrderTypeFlagName];

// The two tables of text keys are read with whatever flag name is current, also one without a text.
export const OrderTypeAddressLabelKey: Readonly<Record<string, string | undefined>> = {
  isDelivery: 'modal.orderParams.deliveryAddressLabel',
  isTakeAway: 'modal.orderParams.takeawayAddressLabel',
  isPreorder: 'modal.orderParams.preorderAddressLabel',
  isOrderInShop: 'modal.orderParams.inShopAddressLabel',
};

/**
 * A booking has no title here, so its lookup gives undefined, which the value type makes callers
 * handle. The noType key matches no order type's flag.
 */
export const OrderTypeTitleKey: Readonly<Record<string, string | undefined>> = {
  isDelivery: 'order.type.delivery',
  isTakeAway: 'order.type.takeaway',
  isPreorder: 'order.type.preorder',
  isOrderInShop: 'order.type.inShop',
  noType: 'order.type.noType',
};

/**
 * Wraps a bare code and answers questions about it. Nothing but the code decides the answers; the
 * name is only carried along.
 */
export class OrderType {
  // A shop without any order type shows its menu; everywhere a code is compared, that reads as delivery.
  static readonly TYPE_MENU = OrderTypeCode.DELIVERY;
  static readonly TYPE_DELIVERY = OrderTypeCode.DELIVERY;
  static readonly TYPE_TAKE_AWAY = OrderTypeCode.TAKE_AWAY;
  static readonly TYPE_PREORDER = OrderTypeCode.PREORDER;
  static readonly TYPE_BOOKING = OrderTypeCode.BOOKING;
  static readonly TYPE_IN_INSTITUTION = OrderTypeCode.IN_INSTITUTION;

  /**
   * The single source for both maps below. It has to stay above them, because static fields are
   * initialised from top to bottom. A new order type needs a pair here, or its code and name won't
   * translate.
   */
  static readonly orderTypePairs: readonly (readonly [OrderTypeValue, OrderTypeCode])[] = [
    ['delivery', OrderTypeCode.DELIVERY],
    ['takeaway', OrderTypeCode.TAKE_AWAY],
    ['preorder', OrderTypeCode.PREORDER],
    ['booking', OrderTypeCode.BOOKING],
    ['in_institution', OrderTypeCode.IN_INSTITUTION],
  ];
  static readonly codeByValue: ReadonlyMap<string, OrderTypeCode> = new Map(OrderType.orderTypePairs);
  /**
   * The same pairs turned round: ['takeaway', 20] becomes [20, 'takeaway']. Codes must not repeat,
   * since a later pair would replace the earlier one.
   */
  static readonly valueByCode: ReadonlyMap<number, OrderTypeValue> = new Map(
    OrderType.orderTypePairs.map(([value, code]) => [code, value]),
  );

  readonly code: number;
  readonly name?: string;

  /**
   * Takes any number without a check. An unknown one such as 60 leaves value undefined and turns
   * every single-type flag below false.
   */
  constructor(code: number, name?: string) {
    this.code = code;
    this.name = name;
  }

  static getCodeByValue(value: string): OrderTypeCode | undefined {
    return OrderType.codeByValue.get(value);
  }

  get value(): OrderTypeValue | undefined {
    return OrderType.valueByCode.get(this.code);
  }

  get isDelivery(): boolean {
    return this.code === OrderTypeCode.DELIVERY;
  }

  get isTakeAway(): boolean {
    return this.code === OrderTypeCode.TAKE_AWAY;
  }

  get isPreorder(): boolean {
    return this.code === OrderTypeCode.PREORDER;
  }

  get isBooking(): boolean {
    return this.code === OrderTypeCode.BOOKING;
  }

  get isOrderInShop(): boolean {
    return this.code === OrderTypeCode.IN_INSTITUTION;
  }

  /**
   * True for 20, 30 and 40; an unknown code needs no sale point.
   */
  get needSalePoint(): boolean {
    return this.isTakeAway || this.isPreorder || this.isBooking;
  }

  /**
   * Stated as an exclusion, so all codes but 50 need an address, unknown ones included.
   */
  get needAddress(): boolean {
    return !this.isOrderInShop;
  }
}
