import { Pipe, PipeTransform, inject } from '@angular/core';
import type { CartRow } from '../core/api/records/cart';
import { describeKit } from '../state/modifiers/kit-selection';
import { ShopCartUtilsService } from '../state/shop-cart/shop-cart-utils.service';

/** The words for what was chosen with a product or for a combo; empty when nothing was. */
@Pipe({ name: 'getProductModifiers' })
export class ProductModifiersPipe implements PipeTransform {
  private readonly shopCartUtilsService = inject(ShopCartUtilsService);

  transform(row: CartRow): string {
    return this.shopCartUtilsService.getModifiers(row) || describeKit(row.kit, row.product.kit?.groups);
  }
}
