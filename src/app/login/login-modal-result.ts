/** How the sheet with the code ended. Anything else, a swipe included, means: not logged in. */
export const LoginModalResult = {
  UPDATE: 'update',
  SKIP: 'skip',
  CHANGE_NUMBER: 'changeNumber',
  CHANGE_ACTIVE_MODE: 'changeActiveMode',
} as const;
export type LoginModalResult = (typeof LoginModalResult)[keyof typeof LoginModalResult];
