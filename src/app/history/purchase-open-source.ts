/** Where the customer opened a purchase from, as analytics is told. */
export const PurchaseOpenSource = { Page: 'page', Profile: 'profile', Main: 'main' } as const;
export type PurchaseOpenSource = (typeof PurchaseOpenSource)[keyof typeof PurchaseOpenSource];
