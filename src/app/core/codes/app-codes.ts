export const AuthType = { Phone: 'phone', Email: 'email', VK: 'vk' } as const;
export type AuthType = (typeof AuthType)[keyof typeof AuthType];

export const AppStartSource = { Deeplink: 'deeplink', Icon: 'icon' } as const;
export type AppStartSource = (typeof AppStartSource)[keyof typeof AppStartSource];

/** How far the app has started. The numbers are compared: a start only moves forward. */
export const LoadingStatus = {
  NotReady: 0,
  ReadyToLoad: 1,
  Loading: 2,
  ReadyToDisplay: 3,
  LoadingError: 4,
} as const;
export type LoadingStatus = (typeof LoadingStatus)[keyof typeof LoadingStatus];

export const NetworkStatus = { Ok: 'ok', Slow: 'slow', Error: 'error' } as const;
export type NetworkStatus = (typeof NetworkStatus)[keyof typeof NetworkStatus];

export const StatusBarStyle = { DARK: 'DARK', LIGHT: 'LIGHT', DEFAULT: 'DEFAULT' } as const;
export type StatusBarStyle = (typeof StatusBarStyle)[keyof typeof StatusBarStyle];

export const ProductType = { OTHER: 1, PRODUCT: 2, SERVICE: 3 } as const;
export type ProductType = (typeof ProductType)[keyof typeof ProductType];

/** Where the cart is priced after a change of the order: as a cart, or as the order about to be sent. */
export const RecalcCartLocation = { DEFAULT: 'default', ORDER: 'order' } as const;
export type RecalcCartLocation = (typeof RecalcCartLocation)[keyof typeof RecalcCartLocation];
