type GetText = (key: string) => string;

export interface TablePopover {
  /** One of the app's icons. */
  picture: string;
  /** `detail` is what only this occasion says: an hour, a dish, the backend's own words. */
  heading: (text: GetText, detail: string) => string;
  /** The heading holds tags, such as bold words. */
  isMarkup?: boolean;
  /** Key of what follows below the heading. */
  text?: string;
  buttons: readonly { text: string; answer: boolean; isInCapitals?: boolean }[];
  /** The buttons stand side by side. */
  isPair?: boolean;
}

const ok = [{ text: 'global.okLabel', answer: true }];

const popovers = {
  timeWarning: {
    picture: 'order-icon-attention',
    heading: (text, closedTime) => `${text('waiter.modal.timeWarning.title')} ${closedTime}!`,
    text: 'waiter.modal.timeWarning.text',
    buttons: ok,
  },
  timeError: {
    picture: 'order-icon-attention',
    heading: (text) => text('waiter.modal.timeError.title'),
    text: 'waiter.modal.timeError.text',
    buttons: ok,
  },
  unavailableDesk: {
    picture: 'order-icon-attention',
    heading: (_, warningText) => warningText,
    buttons: ok,
  },
  submitCart: {
    picture: 'app-icon-shop-cart',
    heading: (text) => text('waiter.modal.confirmOrder.text'),
    buttons: [
      { text: 'global.confirmLabel', answer: true, isInCapitals: true },
      { text: 'global.cancelLabel', answer: false },
    ],
  },
  acceptedOrder: {
    picture: 'app-icon-ok success',
    heading: (text) => text('waiter.modal.orderAccepted.header'),
    buttons: ok,
  },
  preorder: {
    picture: 'app-icon-precheck',
    heading: (text) => text('waiter.modal.preorder.text'),
    buttons: ok,
  },
  exitSubmit: {
    picture: 'app-icon-logout',
    heading: (text) => text('waiter.modal.exitConfirmation.text'),
    buttons: [
      { text: 'global.noLabel', answer: false },
      { text: 'global.yesLabel', answer: true },
    ],
    isPair: true,
  },
  exitImpossible: {
    picture: 'app-icon-logout',
    heading: (text) => text('waiter.modal.exitImpossible.message'),
    isMarkup: true,
    buttons: ok,
  },
  addToCart: {
    picture: 'app-icon-shop-cart',
    heading: (_, productName) => productName,
    text: 'waiter.modal.addedToCart.header',
    buttons: ok,
  },
  clearCart: {
    picture: 'app-icon-delete',
    heading: (text) => text('waiter.modal.clearCart.header'),
    buttons: [
      { text: 'global.cancelLabel', answer: false },
      { text: 'global.clearLabel', answer: true },
    ],
    isPair: true,
  },
} satisfies Record<string, TablePopover>;

export type TablePopoverName = keyof typeof popovers;

/** What the app asks and tells guests at a table. */
export const tablePopovers: Readonly<Record<TablePopoverName, TablePopover>> = popovers;
