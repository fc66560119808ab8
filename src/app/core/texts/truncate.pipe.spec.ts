/*
 * Cuts at nine characters, in mid-word, between words, and in mid-word again where a single long
 * word offers no space.
 */
import { TruncatePipe } from './truncate.pipe';

it.each([
  ['Обед', 'Обед'],
  ['Обед из трёх блюд', 'Обед из т...'],
  ['Обед из трёх блюд', 'Обед из...', true],
  ['Достопримечательность', 'Достоприм...', true],
])('cuts "%s" to "%s"', (text, shown, completeWords = false) => {
  expect(new TruncatePipe().transform(text, { limit: 9, completeWords })).toBe(shown);
});
