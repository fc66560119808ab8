import { Injectable, inject } from '@angular/core';
import type { ApiResponseEnvelope } from '../core/api/records/api-response-envelope';
import type { ModifierSelection, ProductData } from '../core/api/records/product';
import { CartAddSource } from '../core/codes/cart-add-source';
import { NavigationService } from '../core/navigation/navigation.service';
import { AlertService } from '../core/overlay/alert.service';
import { VariablesStateService } from '../core/texts/variables-state.service';
import { ProductFactoryService } from '../state/products/product-factory.service';
import { ShopCartStateService } from '../state/shop-cart/shop-cart-state.service';

interface CopyOrderLine {
  product: ProductData;
  feature_id?: string;
  count: number;
  modifiers?: ModifierSelection;
}

export interface CopyOrderResponse extends ApiResponseEnvelope {
  /** What can be ordered again now. */
  cart?: CopyOrderLine[];
  skippedProducts?: unknown[];
}

/** Puts what was in an old order into the cart, in place of what is there. */
@Injectable({ providedIn: 'root' })
export class RepeatOrderService {
  private readonly alertService = inject(AlertService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly productFactoryService = inject(ProductFactoryService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** Resolves once the customer sees the cart, or has read why it is not filled. */
  async fillCart({ cart: lines = [], skippedProducts = [] }: CopyOrderResponse): Promise<void> {
    // All of it first: one dish that can't be read must not cost the cart.
    const dishes = lines.flatMap(({ product, feature_id = '', count, modifiers }) =>
      this.productFactoryService.readProduct(product).map((row) => ({
        product: row.product,
        feature: product.features?.[feature_id],
        count,
        modifiers,
        cartAddSource: CartAddSource.REPEAT_HISTORY,
      })),
    );
    if (!dishes.length) {
      // What he was about to order instead stays.
      await this.tell('myPurchases.alert.positionsOutOfStock');
      return;
    }
    this.shopCartStateService.clearProducts();
    dishes.forEach((dish) => this.shopCartStateService.add(dish));
    void this.shopCartStateService.remoteCalcCart();
    await this.navigationService.shopCart();
    if (skippedProducts.length || dishes.length < lines.length)
      void this.tell('myPurchases.alert.somePositionsOutOfStock');
  }

  private async tell(textKey: string): Promise<void> {
    await this.alertService.error(this.variablesStateService.getVariable(textKey));
  }
}
