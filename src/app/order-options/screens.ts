export { AcquiringCardListModal } from './acquiring-card-list/acquiring-card-list.modal';
export { ShopDeliveryAddressAddModal } from './delivery-address-add/shop-delivery-address-add.modal';
export { DeliveryAddressListModal } from './delivery-address-list/delivery-address-list.modal';
export { ShopDeliveryAddressMapAddModal } from './delivery-address-map-add/shop-delivery-address-map-add.modal';
export { OrderSalePointListModal } from './order-sale-point-list/order-sale-point-list.modal';
export { ChangeOrderTimeModalComponent } from './order-time/change-order-time-modal.component';
export { SalePointListModal } from './sale-point-choice/sale-point-list.modal';
export {
  SalePointFullInfoModal as SalePointAllInfoModal,
  SalePointFullInfoModal,
} from './sale-point-info/sale-point-full-info.modal';
export { SalePointShortInfoModal } from './sale-point-info/sale-point-short-info.modal';
export { SalePointListPage } from './sale-point-list/sale-point-list.page';
export { SalePointShowPage } from './sale-point-show/sale-point-show.page';
export { PrepaymentListModalComponent } from './table/prepayment-list-modal.component';
export { RegistrationDeskModalComponent } from './table/registration-desk-modal.component';
