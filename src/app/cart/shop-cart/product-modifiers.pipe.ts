import { Pipe, PipeTransform, inject } from '@angular/core';
import type { CartRow } from '../../core/api/records/cart';
import { ShopCartUtilsService } from '../../state/shop-cart/shop-cart-utils.service';

/** The words for what was chosen with a product; empty when nothing was. */
@Pipe({ name: 'getProductModifiers' })
export class ProductModifiersPipe implements PipeTransform {
  private readonly utils = inject(ShopCartUtilsService);

  transform(row: CartRow): string {
    return this.utils.getModifiers(row);
  }
}
