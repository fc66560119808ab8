import { Pipe, PipeTransform } from '@angular/core';
import type { ProductModel } from '../../core/api/records/product';
import { roundToHundredths } from '../library/round';

interface PricedRow {
  product?: Pick<ProductModel, 'amount' | 'price' | 'is_promotional'>;
  amount?: number;
  sum?: number;
  presents?: number;
}

/** What a row costs: without its presents, whose price is a part of both the backend's amount and the device's sum. */
@Pipe({ name: 'getProductPrice' })
export class ProductPricePipe implements PipeTransform {
  transform({ product, amount, sum = 0, presents = 0 }: PricedRow): string | number {
    // Only a gift of a promo code may cost 0: for other dishes, 0 means that there is no price yet.
    if (product?.is_promotional && product.amount !== undefined) return product.amount;
    const asked = product?.amount || amount;
    const given = presents * (product?.price ?? 0);
    return asked ? (asked - given).toFixed(2) : roundToHundredths(sum - given);
  }
}
