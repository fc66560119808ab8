/*
 * Checks how a freshly read page is joined to the history already loaded, both for a first page
 * read anew and for a next page. Histories are written as short strings, which `read` turns into
 * lists and `write` turns back, so each case shows order, gaps and the "more" flag at once.
 */
import type { HistoryEntry } from './history-entry';
import { emptyHistory, extendHistory, renewHistory } from './history-list';

/** Each letter is a purchase, the latest first; a dot at the end stands for more of them in the backend. */
const read = (text: string) => ({
  entries: [...text.replace('.', '')].map((id) => ({ id }) as HistoryEntry),
  hasMore: text.endsWith('.'),
});
const write = ({ entries, hasMore }: { entries: HistoryEntry[]; hasMore: boolean }) =>
  entries.map(({ id }) => id).join('') + (hasMore ? '.' : '');

// In "one that is gone" the page ends with d, found at index 3 of the old list, so c, b and a are
// kept below it and f disappears. The dot then comes from the old list, since its end is still the
// end of what is loaded.
it.each([
  { case: 'a first load', before: '', page: 'dcb.', after: 'dcb.' },
  { case: 'a new purchase above three pages', before: 'gfedcba', page: 'hgf.', after: 'hgfedcba' },
  { case: 'one that is gone', before: 'gfedcba.', page: 'ged.', after: 'gedcba.' },
  { case: 'another customer', before: 'gfe.', page: 'zyx.', after: 'zyx.' },
  { case: 'all of it on one page', before: 'gfe.', page: 'gf', after: 'gf' },
])('keeps the place in the list with $case', ({ before, page, after }) => {
  expect(write(renewHistory({ ...emptyHistory, ...read(before) }, read(page)))).toBe(after);
});

// The page repeats e, which is already there, so only d and c are added.
it('shows nothing twice when a new purchase has moved the pages', () => {
  expect(write(extendHistory({ ...emptyHistory, ...read('gfe.') }, read('edc')))).toBe('gfedc');
});
