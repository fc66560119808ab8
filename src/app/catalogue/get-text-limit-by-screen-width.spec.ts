/*
 * A marked name of exactly the limit keeps its tags; one sign more returns it bare, the dots
 * counted within the limit.
 */
import { getTextLimitByScreenWidth } from './get-text-limit-by-screen-width';

it.each([
  [414, 45],
  [375, 35],
  [320, 32],
])('cuts names on a screen %i wide to %i signs, and no markup in two', (width, limit) => {
  const name = 'а'.repeat(limit);
  const marked = `<b>${name}</b>`;
  expect(getTextLimitByScreenWidth(marked, width)).toBe(marked);
  expect(getTextLimitByScreenWidth(`${marked}!`, width)).toBe(`${name.slice(3)}...`);
});
