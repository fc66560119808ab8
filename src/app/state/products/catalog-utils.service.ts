import { Injectable, inject } from '@angular/core';
import type { ProductModel, ProductRow } from '../../core/api/records/product';
import { AuthService } from '../../core/auth/auth.service';
import type { CartAddSource } from '../../core/codes/cart-add-source';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ToastColor, ToastControllerService } from '../../core/overlay/toast-controller.service';
import { quantityText } from '../../core/texts/numbers';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AppSettingsStateService } from '../app-settings/app-settings-state.service';
import { LibraryFunctionService } from '../library/library-function.service';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { OrderService } from '../order/order.service';
import { isService } from '../shop-cart/change-cart';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { getStockLimit, isAvailable, isProductUnit, stepOf } from './product-rules';

/** Two tiles in a row, or one wide one. */
export type CatalogueViewType = 'column' | 'row';

export interface OpenedProduct {
  productRow: ProductRow;
  viewType?: CatalogueViewType;
  /** Without its badge. */
  hideProduct?: boolean;
  cartAddSource: CartAddSource;
}

/** Hides the error of binary fractions, which 3 × 0.1 would show to the customer. */
const tidy = (value: number) => Number(value.toPrecision(12));

/** How products are shown, counted and opened, for all screens that sell something. */
@Injectable({ providedIn: 'root' })
export class CatalogUtilsService {
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly authService = inject(AuthService);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderService = inject(OrderService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly toastControllerService = inject(ToastControllerService);

  /** Before a product goes into the cart: asks for all that an order needs, and tells whether it is there. */
  async checkProduct(row: ProductRow): Promise<boolean> {
    if (!isAvailable(row)) return false;
    await this.orderService.prepareCartData(row);
    return (
      this.authService.isLogged &&
      !this.orderService.isExcludedInDelivery(row) &&
      !this.orderService.isExcludedInTakeAway(row) &&
      !this.orderService.isInvalidOrderParams()
    );
  }

  getViewType(): CatalogueViewType {
    return this.appSettingsStateService.menuViewColumn ? 'column' : 'row';
  }

  getProductCharacteristics(row: ProductRow) {
    return {
      hasModifiers: this.libraryFunctionService.checkModifiers(row),
      hasKit: this.libraryFunctionService.checkKit(row),
      hasChildren: this.libraryFunctionService.checkChildren(row),
    };
  }

  /** The only one that knows which sheet shows a product. Resolves when that sheet has closed. */
  async openProductModal({ productRow, ...options }: OpenedProduct): Promise<void> {
    const { hideMobileAppCart } = this.shopSettingsStateService.$settings();
    if (!hideMobileAppCart && !(await this.checkProduct(productRow))) return;
    // Sheets mark what has been chosen in the product itself, which the list behind them goes on showing.
    const sheet = { ...options, product: structuredClone(productRow.product) };
    // A product suggested in the card of another one takes its place.
    if (this.navigationService.getOpenModals().includes('ShopProductViewModal'))
      await this.navigationService.closeModal();
    if (this.libraryFunctionService.checkKit(productRow))
      await this.navigationService.openShopProductViewComboModal(sheet);
    else await this.navigationService.openShopProductViewModal(sheet);
  }

  /** How much of a weighed product a count stands for. Prices by the gram count in kilograms. */
  getWeightUnitProduct({ price_factor = 0, price_unit }: ProductModel, count: number): number {
    return tidy((count * price_factor) / (this.isGram(price_unit) ? 1000 : 1));
  }

  getWeightCount(product: ProductModel, count: number): string {
    return `${quantityText(this.getWeightUnitProduct(product, count))} ${this.getWeightUnit(product)}`;
  }

  /** What the till has left of it. */
  getStockText(product: ProductModel): string {
    const unit = product.unit || this.variablesStateService.getVariable('global.productUnitLabel');
    return `${quantityText(getStockLimit(product))} ${isProductUnit(product) ? this.getWeightUnit(product) : unit}`;
  }

  /** What the price of `getPriceUnit` buys, such as "0,3 кг". */
  getUnitOfTheProduct(product: ProductModel, isForMinimum = false): string {
    const { price_factor, quantity_min } = product;
    return this.getWeightCount(
      { ...product, price_factor: price_factor || 1 },
      (isForMinimum && quantity_min) || 1,
    );
  }

  /** Whether the stock allows one more step, which is the smallest quantity for a product not yet chosen. */
  hasEnoughStockCount(product: ProductModel, count: number): boolean {
    const step = stepOf(product);
    const wanted = count ? count + step : Math.max(step, product.quantity_min ?? 0);
    const needed = isProductUnit(product) ? this.getWeightUnitProduct(product, wanted) : tidy(wanted);
    return needed <= getStockLimit(product);
  }

  async showStockCountError(): Promise<void> {
    const text = this.variablesStateService.getVariable('shop.cart.inactiveProducts.tryAddProductError');
    await this.toastControllerService.showToast(text, ToastColor.DARK);
  }

  /** A service goes along with an order: a cart that holds nothing else is emptied. */
  async checkService(product: ProductModel): Promise<boolean> {
    const isPossible = [
      product,
      ...Object.values(this.orderCartStateService.products).map((line) => line.product),
    ].some((ordered) => !isService(ordered));
    if (!isPossible)
      await this.toastControllerService.showToast('Сначала выберите, к чему это добавить', ToastColor.DARK);
    return isPossible;
  }

  /** The unit in which weights are shown: what tills count in grams shows in kilograms. */
  private getWeightUnit({ price_unit = '' }: ProductModel): string {
    return this.isGram(price_unit) ? this.variablesStateService.getVariable('global.kilogram') : price_unit;
  }

  /** Whether the unit is the gram, by the brand's own word or by that of the tills. */
  private isGram(unit = ''): boolean {
    return ['г', this.variablesStateService.getVariable('global.gram')].includes(unit);
  }
}
