/** Payment types as settings and requests carry them. */
export const PaymentTypeCode = {
  CASH: '100',
  CARD_ONLINE: '200',
  CARD_COURIER: '300',
} as const;
export type PaymentTypeCode = (typeof PaymentTypeCode)[keyof typeof PaymentTypeCode];

/** Payment types as analytics and the marketing events service know them. */
export const PaymentKind = {
  CASH: 'CASH',
  CARD_ONLINE: 'CARD_ONLINE',
  CARD_COURIER: 'CARD_COURIER',
} as const;
export type PaymentKind = (typeof PaymentKind)[keyof typeof PaymentKind];

export const PaymentKindTitle: Readonly<Record<PaymentKind, string>> = {
  CASH: 'Наличные',
  CARD_ONLINE: 'Картой онлайн',
  CARD_COURIER: 'Картой курьеру',
};

export const DeliveryKind = {
  DELIVERY: 'DELIVERY',
  PICKUP: 'PICKUP',
  ONLINE: 'ONLINE',
} as const;
export type DeliveryKind = (typeof DeliveryKind)[keyof typeof DeliveryKind];

export const DeliveryKindTitle = {
  delivery: 'Доставка',
  pickup: 'Самовывоз',
  preOrder: 'Предзаказ',
} as const;
