/*
 * Fills a real cart twice from old orders and checks what is in it and what the customer is told.
 * The first order has nothing that can be bought, so the soup already in the cart must stay. The
 * second has one good line and replaces the soup. Alerts, pricing and navigation are fakes that
 * write to one shared list, which also proves their order.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../testing/memory-preferences';
import { NavigationService } from '../core/navigation/navigation.service';
import { AlertService } from '../core/overlay/alert.service';
import { PreferencesPlugin } from '../core/platform/preferences.plugin';
import { OrderCartStateService } from '../state/order-cart/order-cart-state.service';
import { CartPricingService } from '../state/shop-cart/cart-pricing.service';
import { ShopCartStateService } from '../state/shop-cart/shop-cart-state.service';
import { RepeatOrderService, readCopiedOrder } from './repeat-order.service';

/**
 * Adds 50 to the price of 200, so two pieces come to 2 × 250 = 500, the sum expected below.
 */
const kenya = { feature_id: 'kenya', is_default: false, price_diff: 50 };
const coffee = {
  id: 'filter',
  name: 'Фильтр',
  price: '200',
  active: true,
  features: { blend: { feature_id: 'blend', is_default: true, price_diff: 0 }, kenya },
};

it('puts an old order in place of the cart, and leaves the cart alone when nothing of it is left', async () => {
  const happened: string[] = [];
  // Makes a fake that notes the text it is called with, or its own label when it gets none.
  const note = (what: string) => async (text?: string) => void happened.push(text ?? what);
  TestBed.configureTestingModule({
    providers: [
      { provide: AlertService, useValue: { error: note('') } },
      { provide: CartPricingService, useValue: { price: async () => happened.push('priced') } },
      { provide: NavigationService, useValue: { shopCart: note('cart opened') } },
      { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
    ],
  });
  const repeatOrderService = TestBed.inject(RepeatOrderService);
  TestBed.inject(ShopCartStateService).add({ product: { id: 'soup', price: 300 } });

  // Without a product there is no id, and fillCart leaves such a line out.
  const unreadable = { product: null, count: 1 };
  await repeatOrderService.fillCart(readCopiedOrder({ cart: [unreadable], skippedProducts: ['filter'] }));
  const { products: before } = TestBed.inject(OrderCartStateService);
  expect(Object.keys(before)).toEqual(['soup']);

  const modifiers = { single: { milk: 1 } };
  const line = { product: coffee, feature_id: 'kenya', count: 2, modifiers };
  // No skipped products are sent here. The customer is still told that something is missing,
  // because one of the two lines is left out.
  await repeatOrderService.fillCart(readCopiedOrder({ cart: [unreadable, line] }));
  const { products } = TestBed.inject(OrderCartStateService);
  expect(Object.keys(products)).toEqual(['filter']);
  expect(products.filter).toMatchObject({
    count: 2,
    sum: 500,
    modifiers,
    product: { active: true, cart_add_source: 9 },
  });
  // The first text comes from the refused order, which neither prices nor opens the cart. The
  // other three belong to the second order, with the notice about missing items after the cart is
  // open.
  expect(happened).toEqual([
    'Позиций нет в наличии',
    'priced',
    'cart opened',
    'Не все позиции есть в наличии.<br/>Не забудьте дополнить заказ',
  ]);
});
