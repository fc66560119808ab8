/*
 * Checks by example that findAdded subtracts the earlier bill and that holds wants the full count
 * of each dish.
 */
import { findAdded, holds } from './table-dishes';

it.each([
  ['all of them', { Суп: 3, Чай: 1 }, { Суп: 2, Чай: 1 }, true],
  ['some of them', { Суп: 2 }, { Суп: 1 }, false],
  ['what others want', { Суп: 1, Торт: 3 }, { Торт: 3 }, false],
])('looks for two soups and a tea on a bill that has got %s', (_, now, added, areThere) => {
  expect(findAdded({ Суп: 1 }, now)).toEqual(added);
  expect(holds(added, { Суп: 2, Чай: 1 })).toBe(areThere);
});
