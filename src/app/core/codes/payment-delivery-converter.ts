/*
 * Both conversions compare numeric codes and end in a fallback rather than an error, so an unknown
 * code still gets reported as something.
 */
import { OrderTypeCode } from './order-type';
import { DeliveryKind, PaymentKind } from './payment';

const CARD_ONLINE_CODES = [200, 400, 500];
const CARD_COURIER_CODE = 300;

/** Translates order and payment codes for analytics and the marketing events service. */
export class PaymentDeliveryConverter {
  /**
   * Comparison is strict: the number 400 gives CARD_ONLINE, whereas a string such as '200' would
   * fall through to CASH.
   */
  static convertPaymentType(code: number): PaymentKind {
    if (CARD_ONLINE_CODES.includes(code)) return PaymentKind.CARD_ONLINE;
    return code === CARD_COURIER_CODE ? PaymentKind.CARD_COURIER : PaymentKind.CASH;
  }

  /**
   * Codes 30, 40 and 50 all end as ONLINE.
   */
  static convertDeliveryType(code: number): DeliveryKind {
    if (code === OrderTypeCode.DELIVERY) return DeliveryKind.DELIVERY;
    return code === OrderTypeCode.TAKE_AWAY ? DeliveryKind.PICKUP : DeliveryKind.ONLINE;
  }
}
