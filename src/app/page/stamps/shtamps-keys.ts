/** Where the backend keeps the counter of each kind of promotion, and in it the maximum. */
export const ShtampsBlockKey = { shtamp: 'counter', subscription: 'subscription' } as const;
export type ShtampsBlockKey = (typeof ShtampsBlockKey)[keyof typeof ShtampsBlockKey];

export const ShtampsMaxValueKey = { counter: 'max_value', subscription: 'init_value' } as const;
