/**
 * What belongs to the customer, and leaves the device with him: his cart, where his orders go, and what he has not been
 * told of yet.
 */
export const CUSTOMER_SETTINGS = [
  'cart',
  'lastDeliveryAddresses',
  'lastSalePoints',
  'orderState',
  'openOrder',
  'sentGift',
  'codeSentAt',
] as const;

/** What serves whoever uses the device next, too. */
const DEVICE_SETTINGS = [
  'last_order_payment_type',
  'token',
  'isClientBuyerLogin',
  'isFirstEnter',
  'countries',
] as const;

export const SETTING_NAMES: readonly string[] = [...CUSTOMER_SETTINGS, ...DEVICE_SETTINGS];

/** Only these are there again at the next start, with the tokens by which the backend knows the device. */
export type SettingName =
  (typeof CUSTOMER_SETTINGS)[number] | (typeof DEVICE_SETTINGS)[number] | `token${string}` | 'left_tokens';
