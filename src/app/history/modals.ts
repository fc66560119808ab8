/*
 * Maps the purchase modal to a loader that imports its code on demand.
 */
import { ModalRegistry } from '../core/navigation/modal-registry';

export const historyModals: ModalRegistry = {
  PurchaseShowModal: async () => (await import('./purchase-show/purchase-show.modal')).PurchaseShowModal,
};
