/*
 * Checks how an answer is split into products and delivery cost, and how an address becomes one
 * line. Both tests go through readPurchaseInfo, so they also show that it accepts answers with
 * most fields left out.
 */
import { TestBed } from '@angular/core/testing';
import { OrgService } from '../../core/org/org.service';
import { GetOrderFullAddressPipe } from './get-order-full-address.pipe';
import { readPurchaseInfo } from './purchase-info';

it('takes the delivery from among the products, and its price from the first such line', () => {
  const line = (name: string, amount: number | null) => ({ name, amount });
  const apart = (...items: object[]) => {
    const { purchase } = readPurchaseInfo({ purchase: { items } });
    return [purchase.items.length, purchase.delivery_cost];
  };
  // Both delivery lines leave the list, but just the first gives the cost: 180, not 270.
  expect(apart(line('Суп', 5), line('Доставка', 180), line('Доставка', 90))).toEqual([1, 180]);
  // A missing amount ends as a cost of 0.
  expect(apart(line('Доставка', null))).toEqual([0, 0]);
  // The name must match exactly, so in lower case the line stays a product.
  expect(apart(line('доставка', 5))).toEqual([1, 0]);
});

it.each([
  { isAmbrisov: false, street: 'Тверская', apartment: '12', address: 'Москва, ул. Тверская, дом 7, кв. 12' },
  { isAmbrisov: false, street: '', apartment: '', address: 'Москва, дом 7' },
  { isAmbrisov: true, street: 'Тверская', apartment: '12', address: 'Москва, ул. Тверская, кв. 12' },
])('writes the address as "$address"', ({ isAmbrisov, street, apartment, address }) => {
  TestBed.configureTestingModule({
    providers: [GetOrderFullAddressPipe, { provide: OrgService, useValue: { isAmbrisov } }],
  });
  const delivery_address = { city: 'Москва', street, house: '7', apartment };
  const pipe = TestBed.inject(GetOrderFullAddressPipe);
  const transform = (order: object) => pipe.transform(readPurchaseInfo({ order }).order);
  // The third case leaves the house out although the order has one.
  expect(transform({ delivery_address })).toBe(address);
  expect(transform({ type: 'delivery' })).toBe('');
});
