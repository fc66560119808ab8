/** Where a history is shown. */
export const BlockHistoryVariant = { PAGE: 'page', PROFILE: 'profile' } as const;
export type BlockHistoryVariant = (typeof BlockHistoryVariant)[keyof typeof BlockHistoryVariant];

/** The orders placed in the app, or all purchases. */
export const HistoryDisplayType = { MOBILE: 'mobile', ALL: 'all' } as const;
export type HistoryDisplayType = (typeof HistoryDisplayType)[keyof typeof HistoryDisplayType];
