import { Injectable, inject, untracked } from '@angular/core';
import type { CartLine } from '../../core/api/records/cart';
import type { ModifierSelection, ProductModel } from '../../core/api/records/product';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { type KitItems, toKitItems } from './kit-selection';

/** What is chosen in the cart already. */
@Injectable({ providedIn: 'root' })
export class ShopModifiersUtilsService {
  private readonly orderCartStateService = inject(OrderCartStateService);

  getModifiersForProductId(productId: string): ModifierSelection | null {
    return this.getLine(productId)?.modifiers ?? null;
  }

  /** Nothing when the group holds another dish: what was chosen for that one says nothing of this one. */
  getModifiersForForKitItemByProductId(
    comboProductId: string,
    groupId: string,
    itemId: string,
  ): ModifierSelection | null {
    const choice = this.getLine(comboProductId)?.kit?.groups[groupId];
    return choice?.id === itemId ? choice.modifiers : null;
  }

  /** What the combo in the cart consists of. */
  getKitItemsForProduct({ id, kit }: ProductModel): KitItems {
    return toKitItems(kit?.groups ?? [], this.getLine(id)?.kit);
  }

  /** Read untracked: a new price of the cart must not reset what is being chosen in a sheet. */
  private getLine(productId: string): CartLine | undefined {
    return untracked(() => this.orderCartStateService.products[productId]);
  }
}
