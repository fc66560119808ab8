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
  let cart: OrderCartStateService;
  beforeEach(() => (cart = TestBed.inject(OrderCartStateService)));

  it('reads as an empty cart until there is one', () => {
    expect([cart.sum, cart.count, cart.products, cart.services, cart.uniqCart]).toEqual([0, 0, {}, [], null]);
  });

  it('hands out copies', () => {
    const products = { tea: line('tea', ProductType.PRODUCT) };
    cart.setCart({ count: 3, sum: 300, products });
    const copy = cart.uniqCart;
    delete copy?.products['tea'];
    expect(cart.products).toEqual(products);
  });

  it('charges a service once', () => {
    const products = { tea: line('tea', ProductType.PRODUCT), gift: line('gift', ProductType.SERVICE) };
    cart.setCart({ count: 6, sum: 600, products });
    expect(cart.services).toEqual([{ ...line('gift', ProductType.SERVICE), sum: 100 }]);
  });
});
