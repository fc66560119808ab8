import { ModalRegistry } from '../core/navigation/modal-registry';

export const cartModals: ModalRegistry = {
  CutleryModal: async () => (await import('./cutlery/cutlery.modal')).CutleryModal,
  DeliveryInformationModalComponent: async () =>
    (await import('./delivery-information/delivery-information-modal.component'))
      .DeliveryInformationModalComponent,
  OrderParamsModal: async () => (await import('./order-params/order-params.modal')).OrderParamsModal,
  ShopCustomerInfoModal: async () =>
    (await import('./shop-customer-info/shop-customer-info.modal')).ShopCustomerInfoModal,
};
