/*
 * Maps the names of the cart's modals to functions that load them. Each `import()` runs when its
 * function is called, so listing a modal here does not load its code; a static import of the same
 * class would undo that.
 */
import { ModalRegistry } from '../core/navigation/modal-registry';

/**
 * Each key equals the exported class name that its loader resolves to, so renaming a class means
 * changing the key, the path's export and whoever asks by that name.
 */
export const cartModals: ModalRegistry = {
  AcquiringCardAddModal: async () =>
    (await import('./online-payment/acquiring-card-add.modal')).AcquiringCardAddModal,
  CpCheckStatusModalComponent: async () =>
    (await import('./online-payment/cp-check-status-modal.component')).CpCheckStatusModalComponent,
  CutleryModal: async () => (await import('./cutlery/cutlery.modal')).CutleryModal,
  DeliveryInformationModalComponent: async () =>
    (await import('./delivery-information/delivery-information-modal.component'))
      .DeliveryInformationModalComponent,
  OrderParamsModal: async () => (await import('./order-params/order-params.modal')).OrderParamsModal,
  ShopCustomerInfoModal: async () =>
    (await import('./shop-customer-info/shop-customer-info.modal')).ShopCustomerInfoModal,
  ShopOrderResultModal: async () =>
    (await import('./order-result/shop-order-result.modal')).ShopOrderResultModal,
  ShopPaymentModal: async () => (await import('./online-payment/shop-payment.modal')).ShopPaymentModal,
  ShopPaymentTypeModal: async () =>
    (await import('./payment-type/shop-payment-type.modal')).ShopPaymentTypeModal,
};
