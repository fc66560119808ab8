/** Whether the customer picks one of the shop's delivery intervals or a time of day. */
export const DeliveryTimeType = { INTERVAL: 'interval', TIME: 'time' } as const;
export type DeliveryTimeType = (typeof DeliveryTimeType)[keyof typeof DeliveryTimeType];
