import { ModalRegistry } from '../core/navigation/modal-registry';
import { loginModals } from '../login/modals';
import { catalogueModals } from '../catalogue/modals';
import { cartModals } from '../cart/modals';
import { orderOptionsModals } from '../order-options/modals';
import { balanceCardModals } from '../balance-card/modals';
import { profileModals } from '../profile/modals';
import { historyModals } from '../history/modals';
import { contentModals } from '../content/modals';
import { shellModals } from './sheets';

/** Every sheet of the app by the name it is opened under. */
export const modals: ModalRegistry = {
  ...loginModals,
  ...catalogueModals,
  ...cartModals,
  ...orderOptionsModals,
  ...balanceCardModals,
  ...profileModals,
  ...historyModals,
  ...contentModals,
  ...shellModals,
};
