/** What the customer at the table wants from the waiter. */
export const CallWaiterType = { QUESTION: 1, BILL_IN_CASH: 2, BILL_BY_CARD: 3 } as const;
export type CallWaiterType = (typeof CallWaiterType)[keyof typeof CallWaiterType];
