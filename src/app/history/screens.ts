export { PurchaseListPage } from './purchase-list/purchase-list.page';
export { PurchaseShowModal } from './purchase-show/purchase-show.modal';
