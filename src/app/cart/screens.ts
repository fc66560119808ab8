import '../core/texts/built-in-dictionary';

export { BrandsListPage } from './brands/brands-list.page';
export { CutleryModal } from './cutlery/cutlery.modal';
export { DeliveryInformationModalComponent } from './delivery-information/delivery-information-modal.component';
export { AcquiringCardAddModal } from './online-payment/acquiring-card-add.modal';
export { CpCheckStatusModalComponent } from './online-payment/cp-check-status-modal.component';
export { ShopPaymentModal } from './online-payment/shop-payment.modal';
export { OrderParamsModal } from './order-params/order-params.modal';
export { ShopOrderResultModal } from './order-result/shop-order-result.modal';
export { ShopPaymentTypeModal } from './payment-type/shop-payment-type.modal';
export { ShopCartPage } from './shop-cart/shop-cart.page';
export { ShopCustomerInfoModal } from './shop-customer-info/shop-customer-info.modal';
export { ShopOrderPage } from './shop-order/shop-order.page';
