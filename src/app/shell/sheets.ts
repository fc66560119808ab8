/*
 * Maps the name of a sheet to a loader that fetches its component only when called.
 */
import { ModalRegistry } from '../core/navigation/modal-registry';

export const shellModals: ModalRegistry = {
  ShtampsMoreModal: async () =>
    (await import('../page/stamps/shtamps-more-modal/shtamps-more-modal.component'))
      .ShtampsMoreModalComponent,
};
