/**
 * The screens of the app by subject. Those of a subject come together: a file for each screen would cost a phone more
 * than its bytes do. The app fetches all of them after its first screen, in this order, which is that of a newcomer.
 */
export const subjects = {
  login: () => import('../login/screens'),
  catalogue: () => import('../catalogue/screens'),
  balanceCard: () => import('../balance-card/screens'),
  cart: () => import('../cart/screens'),
  orderOptions: () => import('../order-options/screens'),
  // Its date wheels would make the login three times as heavy.
  registration: () => import('../login/registration/screens'),
  profile: () => import('../profile/screens'),
  history: () => import('../history/screens'),
  content: () => import('../content/screens'),
  friends: () => import('../friends/screens'),
  shell: () => import('./screens'),
  // Parts of the main page, which may be open for the first time when an update has taken them from the server.
  activeOrders: () => import('./main-page/active-orders/active-orders-widget.component'),
  mainPageMap: () => import('./main-page/map/main-page-map.component'),
};
