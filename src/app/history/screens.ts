import '../core/texts/built-in-dictionary';

export { PurchaseListPage } from './purchase-list/purchase-list.page';
export { PurchaseShowModal } from './purchase-show/purchase-show.modal';
