import { ModalRegistry } from '../core/navigation/modal-registry';

export const orderOptionsModals: ModalRegistry = {
  AcquiringCardListModal: async () =>
    (await import('./acquiring-card-list/acquiring-card-list.modal')).AcquiringCardListModal,
  ChangeOrderTimeModalComponent: async () =>
    (await import('./order-time/change-order-time-modal.component')).ChangeOrderTimeModalComponent,
  DeliveryAddressListModal: async () =>
    (await import('./delivery-address-list/delivery-address-list.modal')).DeliveryAddressListModal,
  ShopDeliveryAddressMapAddModal: async () =>
    (await import('./delivery-address-map-add/shop-delivery-address-map-add.modal'))
      .ShopDeliveryAddressMapAddModal,
  ShopDeliveryAddressAddModal: async () =>
    (await import('./delivery-address-add/shop-delivery-address-add.modal')).ShopDeliveryAddressAddModal,
};
