/*
 * Checks how presents are read from the server's answer and how they are parted by the cart. The
 * first test feeds the reader lists in several shapes. The second loads presents through a stubbed
 * API, then sets one cart after another and looks at both parts, which must follow without another
 * fetch.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { OrderCartStateService } from '../order-cart/order-cart-state.service';
import { ServerStateService } from '../server-state/server-state.service';
import { addToCart, removeFromCart } from '../shop-cart/change-cart';
import { readPresent } from './present';
import { PresentsStateService } from './presents-state.service';

const present = (id: string, realization_channel: number, more = {}) => ({
  id,
  external_id: `till-${id}`,
  realization_channel,
  price: '100.00',
  ...more,
});

// Braces are cut off before the split, so "{12,34}" gives two ids, while "{}" leaves an empty text
// and thus a list of one empty id, not an empty list.
it.each([
  [{ images_url: ['a', 'b'], physical_sale_point_ids: ['1'] }, ['a', 'b'], ['1']],
  [{ images_url: '["a","b"]', physical_sale_point_ids: '{12,34}' }, ['a', 'b'], ['12', '34']],
  [{ images_url: '[]', physical_sale_point_ids: '{}' }, [''], ['']],
  [{ images_url: null, physical_sale_point_ids: '{12}' }, [''], ['12']],
  [{}, [''], ['']],
])('reads the lists of a present from %j', (data, images_url, physical_sale_point_ids) => {
  expect(readPresent(present('tea', 0, data))).toMatchObject({ images_url, physical_sale_point_ids });
});

describe('PresentsStateService', () => {
  // The answer comes unsorted on purpose: the first expectation shows it ordered by channel, with
  // tea before soup as they were sent.
  it('always knows which presents are in the cart and which are still to be had', async () => {
    const list = [present('cake', 2), present('tea', 1), present('tea', 0), present('soup', 0)];
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: {} },
        { provide: ApiService, useValue: { giftList: async () => ({ list }) } },
        { provide: RequestDelayToken, useValue: 0 },
        { provide: ServerStateService, useValue: {} },
      ],
    });
    const presentsStateService = TestBed.inject(PresentsStateService);
    const orderCartStateService = TestBed.inject(OrderCartStateService);
    const tea = { id: 'tea', external_id: 'till-tea', quantity_increment: 0.5 };
    const cake = { id: 'cake', external_id: 'till-cake' };
    // Reads both signals anew at each call, the cart's part first. The channel is shown because
    // the two teas share an id.
    const shown = () =>
      [presentsStateService.$presentsInCart(), presentsStateService.$localPresentList()].map((part) =>
        part.map(({ id, realization_channel }) => `${id} ${realization_channel}`),
      );

    await presentsStateService.fetchPresents(true, TestBed.inject(DestroyRef));
    expect(shown()).toEqual([[], ['tea 0', 'soup 0', 'tea 1', 'cake 2']]);

    // A count of 1.5 holds one whole unit, so one tea present is taken and the second stays free.
    let content = addToCart({ count: 0, sum: 0, products: {} }, { product: tea, count: 1.5 });
    content = addToCart(content, { product: cake });
    orderCartStateService.setCart(content);
    // A present for the sale points is not taken along, although its product is.
    expect(shown()).toEqual([['tea 0'], ['soup 0', 'tea 1', 'cake 2']]);
    orderCartStateService.setCart(addToCart(content, { product: tea, count: 3 }));
    expect(shown()).toEqual([
      ['tea 0', 'tea 1'],
      ['soup 0', 'cake 2'],
    ]);
    // Starts from `content`, not from the cart set just before. No tea remains, and the cake left
    // in the cart matches no present that can be ordered.
    orderCartStateService.setCart(removeFromCart(content, { product: tea, count: 1.5 }));
    expect(shown()[0]).toEqual([]);
  });
});
