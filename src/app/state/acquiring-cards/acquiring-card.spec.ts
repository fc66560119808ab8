/*
 * Checks which card counts as used last, including equal, missing and unreadable times.
 */
import { findLastUsedCard, readCards } from './acquiring-card';

/**
 * Each card's id is its position in the list, read as text, so '1' means the second time given.
 */
const cards = (...times: (string | null)[]) =>
  readCards({ data: times.map((last_used_at, id) => ({ id, last_used_at })) }).data;

it.each([
  ['the latest', cards('2024-01-10 12:00:00', '2024-03-01 12:00:00', '2024-02-01 12:00:00'), '1'],
  ['the first of two with the same time', cards('2024-01-10', '2024-01-10'), '0'],
  ['one with a time before one without', cards(null, '2024-01-10', 'unknown'), '1'],
  ['the first when no time is known', cards(null, null), '0'],
  ['none', [], undefined],
])('finds the card used last: %s', (_, list, id) => {
  expect(findLastUsedCard(list)?.id).toBe(id);
});
