/** What a text may draw by lot each time that it is shown. */
export const ArbitraryTextVariable = { OTHER: 'other', INTEGER: 'integer', PRODUCT: 'product' } as const;
export type ArbitraryTextVariable = (typeof ArbitraryTextVariable)[keyof typeof ArbitraryTextVariable];
