/*
 * Checks the counting of lines with signs 10 wide on lines of 100, thus ten signs a line.
 */
import { countLines } from './count-lines';

it.each([
  ['Латте', 1],
  ['Хлеб на закваске', 2],
  ['Хлеб на 123', 2],
  ['Шоколадный торт', 2],
  ['Шоколадно-ореховый торт', 3],
  ['Сладко-солёный кекс', 3],
  ['Кофе № 1', 1],
])('knows how many lines of ten signs „%s“ takes', (text, lines) => {
  expect(countLines(text, 100, () => 10)).toBe(lines);
});
