import { type Lines, moveLines } from './move-lines';

/** A list of 50 lines on a screen that shows four of them at a time. */
const place = { edges: Array.from({ length: 51 }, (_, line) => line * 200), screenHeight: 800 };

/**
 * Feeds each result back in until it no longer changes, and leaves out the start; the limit of 20
 * ends a run that never settles.
 */
function settle(lines: Lines, top: number): Lines[] {
  const steps = [lines];
  for (let next = lines; steps.length < 20; steps.push(next)) {
    next = moveLines(next, { ...place, top });
    if (next.first === steps.at(-1)!.first && next.last === steps.at(-1)!.last) break;
  }
  return steps.slice(1);
}

it('draws what is on the screen at once, and one line at a time of what is near', () => {
  expect(settle({ first: 0, last: 0 }, 100)).toEqual([4, 5, 6, 7, 8].map((last) => ({ first: 0, last })));
});

it.each([
  ['a little further', { first: 6, last: 18 }, -2200, [{ first: 7, last: 19 }]],
  ['far away by a jump', { first: 0, last: 8 }, -6000, { first: 30, last: 34 }],
  ['that comes near from above', { first: 0, last: 0 }, 900, { first: 0, last: 1 }],
  ['out of reach', { first: 0, last: 8 }, 2000, { first: 0, last: 0 }],
  ['past the list', { first: 40, last: 50 }, -12_000, { first: 0, last: 0 }],
])('follows the screen %s', (_, lines, top, expected) => {
  expect(Array.isArray(expected) ? settle(lines, top) : settle(lines, top)[0]).toEqual(expected);
});
