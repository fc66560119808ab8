import { Pipe, PipeTransform, inject } from '@angular/core';
import type { ProductData } from '../../core/api/records/product';
import { PresentsStateService } from '../presents/presents-state.service';

interface PricedRow {
  product?: Pick<ProductData, 'amount' | 'external_id' | 'price'>;
  amount?: number;
  sum?: number;
}

/** What a row costs. The backend's amount still has the price of presents in it. */
@Pipe({ name: 'getProductPrice', pure: false })
export class ProductPricePipe implements PipeTransform {
  private readonly presents = inject(PresentsStateService);

  transform({ product, amount, sum = 0 }: PricedRow): string | number {
    const asked = Number(product?.amount) || amount;
    if (!asked) return sum;
    const presents = this.presents
      .$presentsInCart()
      .filter(({ external_id }) => external_id === product?.external_id);
    return (asked - presents.length * Number(product?.price)).toFixed(2);
  }
}
