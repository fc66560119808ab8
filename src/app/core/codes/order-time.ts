/** What the customer picks for a delivery: an interval or a time. */
export const DeliveryTimeType = { INTERVAL: 'interval', TIME: 'time' } as const;
export type DeliveryTimeType = (typeof DeliveryTimeType)[keyof typeof DeliveryTimeType];

/**
 * INTERVAL is the same string as in DeliveryTimeType, so the compiler accepts that value for
 * either type; the other two modes have no counterpart there.
 */
export const ChangeTimeMode = {
  INTERVAL: 'interval',
  DATE_ONLY: 'dateOnly',
  YANDEX: 'yandex',
} as const;
export type ChangeTimeMode = (typeof ChangeTimeMode)[keyof typeof ChangeTimeMode];

export const DeliveryTimeOption = {
  NEAREST: 'nearest',
  CHOICE_NEAREST_OR_SELECT: 'choice_nearest_or_select',
} as const;
export type DeliveryTimeOption = (typeof DeliveryTimeOption)[keyof typeof DeliveryTimeOption];

/**
 * NONE is 0 and therefore falsy: a plain truth test cannot tell it from a value that is absent.
 */
export const DeliveryCalculationServiceType = {
  NONE: 0,
  QUORVANE: 1,
  YANDEX: 2,
  CITIMOBIL: 3,
  FAST_OPERATOR: 4,
} as const;
export type DeliveryCalculationServiceType =
  (typeof DeliveryCalculationServiceType)[keyof typeof DeliveryCalculationServiceType];
