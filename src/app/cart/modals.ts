import { ModalRegistry } from '../core/navigation/modal-registry';

export const cartModals: ModalRegistry = {};
