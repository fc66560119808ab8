/*
 * Turns each highlight span into square brackets, so the rows show what gets marked: the letter b
 * inside a tag does not.
 */
import { highlight } from './highlight';

it.each([
  ['Чай с лимоном', 'ЛИМ', 'Чай с [лим]оном'],
  ['Суп (острый) (новый)', '(', 'Суп [(]острый) [(]новый)'],
  ['<b>Борщ</b> &amp; хлеб', 'b', '<b>Борщ</b> &amp; хлеб'],
  ['Борщ', undefined, 'Борщ'],
])('marks in "%s" every "%s" and nothing else', (name, search, marked) => {
  const html = highlight(name, search);
  expect(html.replace(/<span class="highlight">(.*?)<\/span>/g, '[$1]')).toBe(marked);
});
