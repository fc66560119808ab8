/*
 * Pins down the helpers of LibraryFunctionService by example: times and dates, the default
 * feature, fitting sizes, cutting texts and numbers, rows of two, and whether a product needs a
 * choice. Each test gets the service from the TestBed and passes plain values, so none depends on
 * another.
 */
import { TestBed } from '@angular/core/testing';
import { ProductFeature } from '../api/records/product';
import { LibraryFunctionService } from './library-function.service';

/**
 * The price difference of 10 tells a feature that was found from the plain product, which has 0.
 */
const feature = (feature_id: string, is_default = false): ProductFeature => ({
  feature_id,
  is_default,
  price_diff: 10,
});

describe('LibraryFunctionService', () => {
  let library: LibraryFunctionService;
  beforeEach(() => (library = TestBed.inject(LibraryFunctionService)));

  it('compares times to the minute', () => {
    const time = (text: string) => new Date(`2024-05-01T${text}`);
    expect(library.equallyTime(time('10:15:05'), time('10:15:59'))).toBe(true);
    // One second apart, yet different: the minute on the clock counts, not the distance between
    // the times.
    expect(library.equallyTime(time('10:15:59'), time('10:16:00'))).toBe(false);
  });

  it('sells the feature marked as default, else the first, else the plain product', () => {
    expect(
      library.getDefaultFeature({ features: { a: feature('a'), b: feature('b', true) } }).feature_id,
    ).toBe('b');
    expect(library.getDefaultFeature({ features: { a: feature('a'), b: feature('b') } }).feature_id).toBe(
      'a',
    );
    expect(library.getDefaultFeature({ features: {} })).toEqual({
      feature_id: '',
      is_default: false,
      price_diff: 0,
    });
  });

  it('writes dates and intervals in local time', () => {
    expect(
      library.getIntervalString({ start_period: '2024-05-01T09:05:00', end_period: '2024-05-01T12:00:00' }),
    ).toBe('c 09:05 до 12:00');
    // Months count from 0, so this is January. Half past midnight catches a conversion to UTC,
    // which would give the 6th anywhere east of Greenwich.
    expect(library.convertBirthDate(new Date(1990, 0, 7, 0, 30))).toBe('1990-01-07');
  });

  // The longer side shrinks to 100 and the other keeps the proportion: 400 x 200 is divided by 4.
  // What fits already, as 50 x 80, is not enlarged.
  it.each([
    [50, 80, 50, 80],
    [200, 200, 100, 100],
    [400, 200, 100, 50],
    [200, 400, 50, 100],
  ])('fits %i x %i into a square of 100', (width, height, fittedWidth, fittedHeight) => {
    expect(library.getCorrectgabarites(width, height)).toEqual({ width: fittedWidth, height: fittedHeight });
  });

  it('cuts texts and numbers to their place', () => {
    // The dots count towards the limit: 7 letters and 3 dots make 10.
    expect(library.cutText('Капучино большой', 10)).toBe('Капучин...');
    expect(library.cutText('Капучино', 8)).toBe('Капучино');
    expect(library.cutText(null, 8)).toBe('');
    expect(library.cutItemParams(2)).toBe('2.00');
    expect(library.cutItemParams('1.234', 1)).toBe('1.2');
    // A value that is cut stays a string, while one that fits comes back as a number.
    expect([
      library.cutInputValue('12345', 3),
      library.cutInputValue('12', 3),
      library.cutInputValue('', 3),
    ]).toEqual(['123', 12, '']);
  });

  it('lays a list out in rows of two', () => {
    const rows = library.getGroupByEvenOddIndex([1, 2, 3, 4, 5]);
    expect(rows).toEqual([[1, 2], [3, 4], [5]]);
    // The last row is filled up with undefined to the length of 2.
    expect(library.padGroupsToLength(rows, 2)[2]).toEqual([5, undefined]);
  });

  it('tells a plain product from one that needs a choice', () => {
    const modifier = { id: 'm', name: 'Сироп', price: 30 };
    expect(library.checkModifiers({ product: { modifiers: { single: [], groups: [] } } })).toBe(false);
    expect(library.checkModifiers({ product: { modifiers: { single: [modifier] } } })).toBe(true);
    expect(library.checkKit({ product: { kit: { groups: [] } } })).toBe(false);
    expect(library.checkKit({})).toBe(false);
  });
});
