/*
 * Puts one reader together from the member readers and tries it on two spellings of the same
 * record, then on input that is no usable record.
 */
import { list, map, number, optional, optionalFlag, optionalNumber, record, text, withDefault } from './read';

const readDish = record({
  id: text,
  price: number,
  weight: optionalNumber,
  isHot: withDefault(optionalFlag, true),
  sizes: list(record({ name: text })),
  extras: map(number),
  place: optional(record({ name: text })),
});

it('reads one dish alike from backends that write it differently', () => {
  const dish = { id: '7', price: 99.5, isHot: false, sizes: [{ name: 'S' }], extras: { a: 1 } };
  const place = { name: 'Бар' };
  expect(readDish({ ...dish, place })).toEqual({ ...dish, place });
  // The empty weight stays out of the result, and the null size is dropped before its reader runs.
  const sent = { id: 7, price: '99.5', weight: '', isHot: 0, sizes: { 3: { name: 'S' }, 4: null } };
  expect(readDish({ ...sent, extras: { a: '1', b: null }, place: [], seen_at: 17 })).toEqual(dish);
});

it('gives every list, sum and switch that is missing, null or nonsense its usual value', () => {
  const nothing = { id: '', price: 0, isHot: true, sizes: [], extras: {} };
  // An empty list passes as an object without members; "many" is not finite, so the price falls
  // back to 0.
  for (const sent of [undefined, null, '', 5, [], { price: 'many', weight: {}, sizes: 'S', extras: 0 }]) {
    expect(readDish(sent)).toEqual(nothing);
  }
});
