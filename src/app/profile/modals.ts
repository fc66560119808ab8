import { ModalRegistry } from '../core/navigation/modal-registry';

export const profileModals: ModalRegistry = {
  CitiesListPage: () => import('./cities-list/cities-list.page').then((m) => m.CitiesListPage),
};
