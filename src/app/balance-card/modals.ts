/*
 * Ties modal names to functions that import a page's code only when called.
 */
import { ModalRegistry } from '../core/navigation/modal-registry';

export const balanceCardModals: ModalRegistry = {
  OrderCodePage: async () => (await import('./order-code/order-code.page')).OrderCodePage,
  OrderCodeTypePage: async () => (await import('./order-code/order-code-type.page')).OrderCodeTypePage,
};
