import { ModalRegistry } from '../core/navigation/modal-registry';

export const cartModals: ModalRegistry = {
  AcquiringCardAddModal: async () =>
    (await import('./online-payment/acquiring-card-add.modal')).AcquiringCardAddModal,
  CutleryModal: async () => (await import('./cutlery/cutlery.modal')).CutleryModal,
  DeliveryInformationModalComponent: async () =>
    (await import('./delivery-information/delivery-information-modal.component'))
      .DeliveryInformationModalComponent,
  OrderParamsModal: async () => (await import('./order-params/order-params.modal')).OrderParamsModal,
  ShopCustomerInfoModal: async () =>
    (await import('./shop-customer-info/shop-customer-info.modal')).ShopCustomerInfoModal,
  ShopPaymentTypeModal: async () =>
    (await import('./payment-type/shop-payment-type.modal')).ShopPaymentTypeModal,
};
