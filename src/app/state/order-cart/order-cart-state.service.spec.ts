/*
 * Checks what the cart service reads from its state: the defaults without a cart, the copies it
 * gives to callers and the sum of a service.
 */
import { TestBed } from '@angular/core/testing';
import { CartLine } from '../../core/api/records/cart';
import { ProductType } from '../../core/codes/app-codes';
import { OrderCartStateService } from './order-cart-state.service';

const line = (id: string, type: number): CartLine => ({
  product: { id, type, price: 100 },
  features: {},
  count: 3,
  sum: 300,
});

describe('OrderCartStateService', () => {
  let orderCartStateService: OrderCartStateService;
  // TestBed builds a new injector for each test, so the service has to be fetched again.
  beforeEach(() => (orderCartStateService = TestBed.inject(OrderCartStateService)));

  it('reads as an empty cart until there is one', () => {
    expect([
      orderCartStateService.sum,
      orderCartStateService.count,
      orderCartStateService.products,
      orderCartStateService.services,
      orderCartStateService.uniqCart,
    ]).toEqual([0, 0, {}, [], null]);
  });

  it('hands out copies', () => {
    const products = { tea: line('tea', ProductType.PRODUCT) };
    orderCartStateService.setCart({ count: 3, sum: 300, products });
    const copy = orderCartStateService.uniqCart;
    // The type of uniqCart allows null for a missing cart, hence the optional chaining.
    delete copy?.products['tea'];
    expect(orderCartStateService.products).toEqual(products);
  });

  it('charges a service once', () => {
    const products = { tea: line('tea', ProductType.PRODUCT), gift: line('gift', ProductType.SERVICE) };
    orderCartStateService.setCart({ count: 6, sum: 600, products });
    // Three gifts at 100 go in with a sum of 300 and are listed with 100, while their count stays
    // 3. Tea is left out by its type.
    expect(orderCartStateService.services).toEqual([{ ...line('gift', ProductType.SERVICE), sum: 100 }]);
  });
});
