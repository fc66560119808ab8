/*
 * Checks that a house number split into its parts prints back as it was, and that a text names a
 * house only with its city, street and full number.
 */
import { TestBed } from '@angular/core/testing';
import { DeliveryAddressService } from '../choose-address/delivery-address.service';
import { isNamedBy, nowhere, readFoundPlace } from './found-place';

// In 12к3с1 the parts are 12, 3 and 1. к1805 and с5 begin with a separating letter and have to
// stay whole.
it.each(['12', '12к3', '12с1', '12к3с1', '5/7А', 'к1805', 'с5'])('saves house %s as it reads', (number) => {
  const {
    coordinates: _,
    address,
    ...house
  } = readFoundPlace({
    geometry: { getCoordinates: () => [55.75, 37.6] },
    getAddressLine: () => `Россия, Москва, Арбат, ${number}`,
    getLocalities: () => ['Москва'],
    getThoroughfare: () => 'Арбат',
    getPremiseNumber: () => number,
  });
  const saved = TestBed.inject(DeliveryAddressService).prettyPrint({ id: '', ...house });
  expect(saved).toBe(`Москва, Арбат ${number}`);
  expect(address).toContain(number);
});

it('knows whether the customer has named the very house himself', () => {
  const found = { ...nowhere, city: 'Королёв', street: 'улица Ленина', house: '12', bld: '3' };
  // Case, ё and the left out word for street make no difference.
  expect(isNamedBy('королев, ленина 12к3', found)).toBe(true);
  // In turn: no building, no city, another street, and a number that merely ends in the right one.
  for (const text of ['Королёв, Ленина 12', 'Ленина 12к3', 'Королёв, Лесная 12к3', 'Королёв, Ленина 112к3']) {
    expect(isNamedBy(text, found), text).toBe(false);
  }
});
