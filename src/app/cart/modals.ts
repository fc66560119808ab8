import { ModalRegistry } from '../core/navigation/modal-registry';

export const cartModals: ModalRegistry = {
  OrderParamsModal: async () => (await import('./order-params/order-params.modal')).OrderParamsModal,
  ShopCustomerInfoModal: async () =>
    (await import('./shop-customer-info/shop-customer-info.modal')).ShopCustomerInfoModal,
};
