import { Injectable, inject, untracked } from '@angular/core';
import type { CartLine } from '../../core/api/records/cart';
import type { ModifierInfoMap, ModifierSelection, ProductModel } from '../../core/api/records/product';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { type KitItems, toKitItems } from './kit-selection';
import { type ModifierPrices, calcModifiersPrice } from './modifier-price';
import type { AnySelection } from './modifier-selection';

/** What is known of modifiers beyond the product at hand: the cart's choices, and prices seen elsewhere. */
@Injectable({ providedIn: 'root' })
export class ShopModifiersUtilsService {
  private readonly modifiersDataInfo: ModifierInfoMap = {};
  private readonly orderCart = inject(OrderCartStateService);

  getModifiersForProductId(productId: string): ModifierSelection | null {
    return this.getLine(productId)?.modifiers ?? null;
  }

  /** Nothing when the group holds another dish: what was chosen for that one says nothing of this one. */
  getModifiersForForKitItemByProductId(
    comboProductId: string,
    groupId: string,
    itemId: string,
  ): AnySelection | null {
    const choice = this.getLine(comboProductId)?.kit?.groups[groupId];
    if (choice?.id !== itemId) return null;
    return Array.isArray(choice.modifiers) ? {} : choice.modifiers;
  }

  /** What the combo in the cart consists of. */
  getKitItemsForProduct({ id, kit }: ProductModel): KitItems {
    return toKitItems(kit?.groups ?? [], this.getLine(id)?.kit);
  }

  calcModifiersPrice(selection: AnySelection = {}, prices: ModifierPrices = this.modifiersDataInfo): number {
    return calcModifiersPrice(selection, prices);
  }

  saveModifiersDataInfo(info: ModifierInfoMap): void {
    // Thousands of products come at once: a new table for each would take seconds.
    Object.assign(this.modifiersDataInfo, info);
  }

  /** As it is now: what is being chosen in a sheet must not start anew when the cart below has got its price. */
  private getLine(productId: string): CartLine | undefined {
    return untracked(() => this.orderCart.products[productId]);
  }
}
