/*
 * Runs the merge of two changes to a list of children on strings in which one letter stands for
 * one child.
 */
import { mergeChildren } from './merge-children';

const list = (names: string) =>
  [...names].map((name) => ({ name, birthDate: '2020-01-01', gender: 'male' as const }));

// First row: Б was added here and В elsewhere, so the latest АВ gets Б at its end.
it.each([
  ['adds to what was added elsewhere', 'А', 'АБ', 'АВ', 'АВБ'],
  ['takes away only whom the customer has taken away', 'АБ', 'Б', 'АБВ', 'БВ'],
  ['has a child once that a try without an answer has saved', 'А', 'АБ', 'АБ', 'АБ'],
  ['frees a list of one child that stands there twice', 'АА', 'А', 'ААВ', 'АВ'],
])('%s', (_, from, to, latest, merged) => {
  const names = mergeChildren(list(latest), { from: list(from), to: list(to) }).map(({ name }) => name);
  expect(names.join('')).toBe(merged);
});
