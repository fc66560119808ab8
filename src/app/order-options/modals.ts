/*
 * Maps the names of this area's modals to functions that load their classes. Each class sits
 * behind a dynamic import inside its function, so its module is fetched when the function is
 * called and not when this registry is read.
 */
import { ModalLoader, ModalRegistry } from '../core/navigation/modal-registry';

/** Two names let it open over itself: from a list, and from a card that lies over that list. */
const fetchFullInfo: ModalLoader = async () =>
  (await import('./sale-point-info/sale-point-full-info.modal')).SalePointFullInfoModal;

/**
 * The keys are what callers name a modal by, so renaming one means changing its callers too. A
 * static import of a modal here would pull its code into the bundle of the registry.
 */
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
  // The sheet itself passes this same name to `isOnTop` before it closes; the two must stay equal.
  OrderSalePointListModal: async () =>
    (await import('./order-sale-point-list/order-sale-point-list.modal')).OrderSalePointListModal,
  PrepaymentListModalComponent: async () =>
    (await import('./table/prepayment-list-modal.component')).PrepaymentListModalComponent,
  RegistrationDeskModalComponent: async () =>
    (await import('./table/registration-desk-modal.component')).RegistrationDeskModalComponent,
  SalePointAllInfoModal: fetchFullInfo,
  SalePointFullInfoModal: fetchFullInfo,
  SalePointListModal: async () =>
    (await import('./sale-point-choice/sale-point-list.modal')).SalePointListModal,
  SalePointShortInfoModal: async () =>
    (await import('./sale-point-info/sale-point-short-info.modal')).SalePointShortInfoModal,
};
