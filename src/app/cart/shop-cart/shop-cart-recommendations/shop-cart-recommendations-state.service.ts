import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { ApiService } from '../../../core/api/api.service';
import type { ProductRow } from '../../../core/api/records/product';
import { CartStateService } from '../../../state/cart/cart-state.service';
import { readRelatedProducts, readSuggestions } from '../../../state/products/suggestions';
import { isService } from '../../../state/shop-cart/change-cart';
import { ShopCartStateService } from '../../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';
import { AiRecommendationsStateService } from './ai-recommendations-state.service';

/** What to offer below the cart: what was learned about the customer, or else what the till suggests. */
@Injectable()
export class ShopCartRecommendationsStateService {
  private readonly aiRecommendationsStateService = inject(AiRecommendationsStateService);
  private readonly apiService = inject(ApiService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly cartStateService = inject(CartStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  readonly $isLoading = this.aiRecommendationsStateService.$loading;
  readonly $aiProducts = this.aiRecommendationsStateService.$products;
  readonly $suggestions = signal<readonly ProductRow[]>([]);

  /** Nobody has asked for them: a failure only means that the till's suggestions stand there. */
  async loadAiProducts(): Promise<void> {
    if (!this.shopSettingsStateService.$settings().isAiRecommendationsCartEnabled) return;
    await this.aiRecommendationsStateService
      .fetchCartRecommendationProducts(this.destroyRef)
      .catch(() => undefined);
  }

  /** Once a visit, with its first price: offers that change with each tap would flee from the finger. */
  async takeSuggestions(): Promise<void> {
    if (this.$aiProducts().length) return;
    const { blocks = [] } = this.cartStateService.calcedCart;
    const fromTill = blocks.flatMap((block) => (block.type === 'slider' ? readSuggestions(block) : []));
    // Without suggestions of the till, there are none at all.
    this.$suggestions.set(fromTill.length ? [...(await this.fetchRelated()), ...fromTill] : []);
  }

  /** What others take with the products in the cart. */
  private async fetchRelated(): Promise<readonly ProductRow[]> {
    const dishes = this.shopCartStateService
      .prepareItemsForCart()
      .filter(({ product }) => !isService(product));
    const products_ids = dishes.map(({ product }) => product.id);
    if (!products_ids.length) return [];
    try {
      const { data } = readRelatedProducts(
        await this.apiService.relatedProductsRecommendation({ products_ids }),
      );
      return data.products;
    } catch (error) {
      console.error('[ShopCartRecommendationsStateService]', error);
      return [];
    }
  }
}
