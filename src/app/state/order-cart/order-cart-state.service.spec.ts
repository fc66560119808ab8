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
    cart.setSumAndCount(100, 1);
    expect([cart.sum, cart.count, cart.products]).toEqual([100, 1, {}]);
  });

  it('changes parts of the cart and hands out copies', () => {
    const products = { tea: line('tea', ProductType.PRODUCT) };
    cart.setCart({ count: 0, sum: 0, products: {} });
    cart.setCartProducts(products);
    cart.setSumAndCount(300, 3);
    expect(cart.cart).toEqual({ count: 3, sum: 300, products });

    const copy = cart.uniqCart;
    delete copy?.products['tea'];
    expect(cart.products).toEqual(products);
  });

  it('charges a service once', () => {
    cart.setCartProducts({ tea: line('tea', ProductType.PRODUCT), gift: line('gift', ProductType.SERVICE) });
    expect(cart.services).toEqual([{ ...line('gift', ProductType.SERVICE), sum: 100 }]);
  });

  it('knows the promotional products', () => {
    cart.addPromoPurchases('tea');
    cart.addPromoPurchases('tea');
    cart.deletePromoPurchases('coffee');
    expect([cart.hasPromoPurchases('tea'), cart.promoPurchases.size]).toEqual([true, 1]);
    cart.deletePromoPurchases('tea');
    expect(cart.hasPromoPurchases('tea')).toBe(false);
  });
});
