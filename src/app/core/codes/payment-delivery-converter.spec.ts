/*
 * Pins down the payment mapping, including the fallback: 0 is not a listed code and counts as
 * cash.
 */
import { PaymentDeliveryConverter } from './payment-delivery-converter';

it.each([
  [100, 'CASH'],
  [200, 'CARD_ONLINE'],
  [300, 'CARD_COURIER'],
  [400, 'CARD_ONLINE'],
  [500, 'CARD_ONLINE'],
  [0, 'CASH'],
])('reports the payment type %i as %s', (code, kind) => {
  expect(PaymentDeliveryConverter.convertPaymentType(code)).toBe(kind);
});
