import { ModalRegistry } from '../core/navigation/modal-registry';

export const catalogueModals: ModalRegistry = {
  ShopProductViewModal: async () =>
    (await import('./shop-product-view/shop-product-view.modal')).ShopProductViewModal,
};
