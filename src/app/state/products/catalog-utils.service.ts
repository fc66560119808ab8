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

/** What all screens that sell something go by. */
@Injectable({ providedIn: 'root' })
export class CatalogUtilsService {
  private readonly appSettings = inject(AppSettingsStateService);
  private readonly auth = inject(AuthService);
  private readonly library = inject(LibraryFunctionService);
  private readonly navigation = inject(NavigationService);
  private readonly order = inject(OrderService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly toasts = inject(ToastControllerService);

  /** Before a product goes into the cart: asks for all that an order needs, and tells whether it is there. */
  async checkProduct(row: ProductRow): Promise<boolean> {
    if (!isAvailable(row)) return false;
    await this.order.prepareCartData(row);
    return (
      this.auth.isLogged &&
      !this.order.isExcludedInDelivery(row) &&
      !this.order.isExcludedInTakeAway(row) &&
      !this.order.isInvalidOrderParams()
    );
  }

  getViewType(): CatalogueViewType {
    return this.appSettings.menuViewColumn ? 'column' : 'row';
  }

  getProductCharacteristics(row: ProductRow) {
    return {
      hasModifiers: this.library.checkModifiers(row),
      hasKit: this.library.checkKit(row),
      hasChildren: this.library.checkChildren(row),
    };
  }

  /** The only one that knows which sheet shows a product. Resolves when that sheet has closed. */
  async openProductModal({ productRow, ...options }: OpenedProduct): Promise<void> {
    const { hideMobileAppCart } = this.shopSettings.$settings();
    if (!hideMobileAppCart && !(await this.checkProduct(productRow))) return;
    // Sheets mark what has been chosen in the product itself, which the list behind them goes on showing.
    const sheet = { ...options, product: structuredClone(productRow.product) };
    // A product suggested in the card of another one takes its place.
    if (this.navigation.getOpenModals().includes('ShopProductViewModal')) await this.navigation.closeModal();
    if (this.library.checkKit(productRow)) await this.navigation.openShopProductViewComboModal(sheet);
    else await this.navigation.openShopProductViewModal(sheet);
  }

  /** How much of a weighed product a count stands for. Prices by the gram count in kilograms. */
  getWeightUnitProduct({ price_factor = 0, price_unit }: ProductModel, count: number): number {
    return tidy((count * price_factor) / (this.isGram(price_unit) ? 1000 : 1));
  }

  getWeightCount(product: ProductModel, count: number): string {
    return `${quantityText(this.getWeightUnitProduct(product, count))} ${product.unit ?? ''}`.trimEnd();
  }

  /** What the price of `getPriceUnit` buys, such as "0,3 кг". */
  getUnitOfTheProduct(product: ProductModel, isForMinimum = false): string {
    const { price_unit = '' } = product;
    const factor = product.price_factor || 1;
    const amount = tidy(factor * ((isForMinimum && product.quantity_min) || 1));
    if (this.isGram(price_unit))
      return `${quantityText(amount / 1000)} ${this.texts.getVariable('global.kilogram')}`;
    return `${quantityText(price_unit === 'кг' ? amount : factor)} ${price_unit}`;
  }

  /** Whether the stock allows one more step, which is the smallest quantity for a product not yet chosen. */
  hasEnoughStockCount(product: ProductModel, count: number): boolean {
    const step = stepOf(product);
    const wanted = count ? count + step : Math.max(step, product.quantity_min ?? 0);
    const needed = isProductUnit(product) ? this.getWeightUnitProduct(product, wanted) : tidy(wanted);
    return needed <= getStockLimit(product);
  }

  async showStockCountError(): Promise<void> {
    const text = this.texts.getVariable('shop.cart.inactiveProducts.tryAddProductError');
    await this.toasts.showToast(text, ToastColor.DARK);
  }

  /** A service goes along with an order: a cart that holds nothing else is emptied. */
  async checkService(product: ProductModel): Promise<boolean> {
    const isPossible = [product, ...Object.values(this.orderCart.products).map((line) => line.product)].some(
      (ordered) => !isService(ordered),
    );
    if (!isPossible) await this.toasts.showToast('Сначала выберите, к чему это добавить', ToastColor.DARK);
    return isPossible;
  }

  /** A brand may write it in its own way, but tills go on sending theirs. */
  private isGram(unit = ''): boolean {
    return ['г', this.texts.getVariable('global.gram')].includes(unit);
  }
}
