/*
 * Checks how numbers come out as text, from bare sums and weights to the Russian word form that
 * must agree with a number of bonuses.
 */
import { TestBed } from '@angular/core/testing';
import { fillBonuses } from './fill-bonuses';
import { numberText, quantityText } from './numbers';
import { PricePipe } from './price.pipe';

/**
 * The pipe joins thousands and unit with no-break spaces, which would look like plain ones in a
 * failed comparison.
 */
const plain = (text: string) => text.replaceAll('\u00a0', ' ');

it.each([
  [1000, '1 000 ₽'],
  ['1000.50', '1 000,5 ₽'],
  [0.1 + 0.2, '0,3 ₽'],
  [999.999, '1 000 ₽'],
  [-114.5, '−114,5 ₽'],
  [undefined, '0 ₽'],
])('writes the sum %s as %s', (sum, text) => {
  // The pipe injects a service in a field, so it can only be constructed inside an injection
  // context.
  expect(plain(TestBed.runInInjectionContext(() => new PricePipe()).transform(sum))).toBe(text);
});

it.each([
  [[1, 21, 101], 'бонус'],
  [[2, 3, 4, 22, 104, 1.5], 'бонуса'],
  [[0, 5, 11, 12, 14, 19, 20, 111, 112], 'бонусов'],
])('puts the word after %o bonuses as "%s"', (amounts, word) => {
  for (const amount of amounts) {
    expect(fillBonuses('Подарено {{bonus}} бонусов', amount)).toBe(`Подарено ${numberText(amount)} ${word}`);
  }
});

it('leaves the organisation its words elsewhere in the text', () => {
  expect(fillBonuses('Клуб бонусов: вам начислено {{bonus}} бонусов', 22)).toBe(
    'Клуб бонусов: вам начислено 22 бонуса',
  );
});

it('puts the word as "до" asks for it', () => {
  // After "до" the word takes another case: 21 gives "бонуса" instead of "бонус", 152 "бонусов"
  // instead of "бонуса".
  const offers = [21, 152, 500].map((amount) => fillBonuses('Получай до {{bonus}} бонусов', amount));
  expect(offers).toEqual(['Получай до 21 бонуса', 'Получай до 152 бонусов', 'Получай до 500 бонусов']);
});

it('writes weights with a point, and only as exactly as they are', () => {
  // In floating point 0.1 * 3 is 0.30000000000000004, which rounding to three decimals brings back
  // to 0.3.
  expect([2, 0.5, '0.350', 0.1 * 3].map(quantityText)).toEqual(['2', '0.5', '0.35', '0.3']);
});
