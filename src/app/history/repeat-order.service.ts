/*
 * Turns the server's copy of an old order into cart lines and takes the customer to the cart. The
 * readers at the top shape the answer, and fillCart expects its result. Lines without a product id
 * are dropped first. If none remain, the cart is not touched and a message explains why; otherwise
 * the cart is emptied, filled and opened, with a message if something is missing.
 */
import { Injectable, inject } from '@angular/core';
import { type ReadBy, list, number, record, text } from '../core/api/read';
import { readProduct, readSelection, readToldChoice } from '../core/api/records/product';
import { CartAddSource } from '../core/codes/cart-add-source';
import { NavigationService } from '../core/navigation/navigation.service';
import { AlertService } from '../core/overlay/alert.service';
import { VariablesStateService } from '../core/texts/variables-state.service';
import { settleKit } from '../state/modifiers/kit-selection';
import { ShopCartStateService } from '../state/shop-cart/shop-cart-state.service';

const readLine = record({
  product: readProduct,
  // Works from the product as already read, not from what was sent. fillCart takes the kit choice
  // from it.
  told: (_, { product }) => readToldChoice(product),
  feature_id: text,
  count: number,
  modifiers: readSelection,
});

/**
 * The skipped products are kept as sent, since only their number matters.
 */
export const readCopiedOrder = record({
  /** What can be ordered again now. */
  cart: list(readLine),
  skippedProducts: list((sent) => sent),
});
export type CopiedOrder = ReadBy<typeof readCopiedOrder>;

/** Puts what was in an old order into the cart, in place of what is there. */
@Injectable({ providedIn: 'root' })
export class RepeatOrderService {
  private readonly alertService = inject(AlertService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** Resolves once the customer sees the cart, or has read why it is not filled. */
  async fillCart({ cart, skippedProducts }: CopiedOrder): Promise<void> {
    // The cart itself stays whole, so that its length can be compared with these lines at the end.
    const lines = cart.filter(({ product }) => product.id);
    if (!lines.length) {
      // What he was about to order instead stays.
      await this.tell('myPurchases.alert.positionsOutOfStock');
      return;
    }
    // Has to come after the check above, or an order with nothing left would cost the customer his
    // present cart.
    this.shopCartStateService.clearProducts();
    for (const { product, told, feature_id, count, modifiers } of lines) {
      // A feature_id that the product no longer has gives no feature, and the line is added
      // without one.
      this.shopCartStateService.add({
        product,
        feature: product.features?.[feature_id],
        count,
        modifiers,
        kit: settleKit(product.kit?.groups, undefined, told.kit_info),
        cartAddSource: CartAddSource.REPEAT_HISTORY,
      });
    }
    // Not awaited, so the cart opens without waiting for the prices.
    void this.shopCartStateService.remoteCalcCart();
    await this.navigationService.shopCart();
    // With two lines sent and one usable, 1 < 2 brings the message even if skippedProducts is
    // empty. It is not awaited: the cart is already in view.
    if (skippedProducts.length || lines.length < cart.length)
      void this.tell('myPurchases.alert.somePositionsOutOfStock');
  }

  private async tell(textKey: string): Promise<void> {
    await this.alertService.error(this.variablesStateService.getVariable(textKey));
  }
}
