import { ModalRegistry } from '../core/navigation/modal-registry';

export const profileModals: ModalRegistry = {};
