/*
 * Turns taps on a cart row or a catalogue line into cart changes, screen changes and a line of
 * text. A count change goes to the shared cart state first and is followed by a request for new
 * prices, which is not awaited. The row itself is never modified here; the new count is read from
 * the cart state.
 */
import { Injectable, inject } from '@angular/core';
import type { CartRow } from '../../core/api/records/cart';
import type { ModifierSelection, ProductModel } from '../../core/api/records/product';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { LibraryFunctionService } from '../library/library-function.service';
import { namesOfChosen } from '../modifiers/modifier-selection';
import { ShopCartStateService } from './shop-cart-state.service';

/** What rows of the cart and lines of the catalogue have in common. */
type ProductLine = Pick<CartRow, 'product'> & Partial<Pick<CartRow, 'feature'>>;

/** What one can do with a row of the cart, and read off it. */
@Injectable({ providedIn: 'root' })
export class ShopCartUtilsService {
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** Such as "Дополнительно: Сыр x2, Бекон." */
  getModifiers({
    product,
    modifiers,
  }: {
    product: Pick<ProductModel, 'modifiers'>;
    modifiers?: ModifierSelection;
  }): string {
    // An empty list, from no selection or from zero counts, must give an empty string, or the
    // label would stand alone.
    const chosen = namesOfChosen(product.modifiers, modifiers);
    return chosen.length
      ? `${this.variablesStateService.getVariable('showCartPage.modifierLabel')} ${chosen.join(', ')}.`
      : '';
  }

  increaseItemCount(
    { product, feature }: ProductLine,
    cartAddSource: CartAddSource = CartAddSource.CATALOGUE_DEFAULT,
  ): void {
    // The feature goes along so that the variant shown in this row is the one that grows.
    // handleAddItem also reports the tap to the metrics, which a plain add would not do.
    this.shopCartStateService.handleAddItem({ product, feature, cartAddSource });
    void this.shopCartStateService.remoteCalcCart(true);
  }

  decreaseItemCount({ product, feature }: ProductLine): void {
    this.shopCartStateService.remove({ product, feature });
    // Pricing comes after the removal so that it covers the changed cart; `true` tells it that the
    // cart view is asking.
    void this.shopCartStateService.remoteCalcCart(true);
  }

  /** The content of a combo is chosen in the catalogue. */
  async goToProduct(
    row: ProductLine,
    cartAddSource: CartAddSource = CartAddSource.CATALOGUE_DEFAULT,
  ): Promise<void> {
    if (this.libraryFunctionService.checkKit(row)) return;
    // The modal gets a deep copy, so edits made there cannot reach the product held by the cart
    // row.
    await this.navigationService.openShopProductViewModal({
      product: structuredClone(row.product),
      fromCart: true,
      cartAddSource,
    });
  }

  goToShop(): Promise<void> {
    return this.navigationService.shop();
  }

  goToShopOrder(): Promise<void> {
    return this.navigationService.shopOrder();
  }
}
