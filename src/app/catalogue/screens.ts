export { ShopCategoryListPage } from './shop-category-list/shop-category-list.page';
export { ShopProductKitSelectModalComponent } from './shop-product-kit-select-modal/shop-product-kit-select-modal.component';
export { ShopProductListPage } from './shop-product-list/shop-product-list.page';
export { ShopProductViewComboItemModal } from './shop-product-view-combo-item/shop-product-view-combo-item.modal';
export { ShopProductViewComboModal } from './shop-product-view-combo/shop-product-view-combo.modal';
export { ShopProductViewModal } from './shop-product-view/shop-product-view.modal';
