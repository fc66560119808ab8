/*
 * Maps names of modals to functions that import their components on demand, so the code of a modal
 * loads only when its function is called. Each resolves with the component class itself, not with
 * its module.
 */
import { ModalRegistry } from '../core/navigation/modal-registry';

export const catalogueModals: ModalRegistry = {
  ShopProductViewModal: async () =>
    (await import('./shop-product-view/shop-product-view.modal')).ShopProductViewModal,
  ShopProductViewComboModal: async () =>
    (await import('./shop-product-view-combo/shop-product-view-combo.modal')).ShopProductViewComboModal,
  ShopProductViewComboItemModal: async () =>
    (await import('./shop-product-view-combo-item/shop-product-view-combo-item.modal'))
      .ShopProductViewComboItemModal,
  ShopProductKitSelectModalComponent: async () =>
    (await import('./shop-product-kit-select-modal/shop-product-kit-select-modal.component'))
      .ShopProductKitSelectModalComponent,
};
