/**
 * Has no value for an open choice; users add null.
 */
export type Gender = 'male' | 'female';
