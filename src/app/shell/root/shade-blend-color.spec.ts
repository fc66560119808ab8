/*
 * Pins worked examples: a share of 0 only changes the notation, 0.02 visibly lightens a dark
 * colour, and unreadable colours give undefined instead of throwing.
 */
import { shadeBlendColor } from './shade-blend-color';

it.each([
  ['#a1c', 0, '#fff', '#aa11cc'],
  ['rgb(10,20,30)', 0, '#fff', '#0a141e'],
  ['#000', 0.02, '#fff', '#242424'],
  ['#222', 0.02, '#fff', '#313131'],
  ['#ff0000', -0.5, undefined, '#b40000'],
  ['#ff000080', 0, 'c', 'rgba(255,0,0,0.502)'],
  ['red', 0, '#fff', undefined],
  ['#12345', 0.5, '#zzzzz', undefined],
])('moves %s by %s towards %s: %s', (from, share, to, expected) => {
  expect(shadeBlendColor(share, from, to)).toBe(expected);
});
