/*
 * Checks the exact transforms of sliding, bouncing and turning movements in both modes, then the
 * opacity of the first step.
 */
import { getKeyframes } from './animations-list';

/**
 * Differs on each side, so a movement that measured the wrong side would fail.
 */
const distance = { top: 100, right: 200, bottom: 500, left: 406 };
const transforms = (name: Parameters<typeof getKeyframes>[0], mode: 'show' | 'close') =>
  getKeyframes(name, mode, distance).map(({ transform }) => transform);

// A bounce swings back by a tenth of the way: 500px gives 50px, and a scale of 1 gives 0.9.
it.each([
  ['bounceUp', 'show', ['translateY(500px)', 'translateY(0px)', 'translateY(50px)', 'translateY(0px)']],
  ['bounceUp', 'close', ['translateY(0px)', 'translateY(50px)', 'translateY(0px)', 'translateY(500px)']],
  ['bounce', 'show', ['scale(0)', 'scale(1)', 'scale(0.9)', 'scale(1)']],
  ['fadeLeft', 'show', ['translateX(-406px)', 'translateX(0px)']],
  // A turning widget goes on in the direction that it came in.
  ['rotate', 'show', ['rotate(-180deg)', 'rotate(0deg)']],
  ['rotate', 'close', ['rotate(0deg)', 'rotate(180deg)']],
] as const)('moves by %s on %s', (name, mode, expected) => {
  expect(transforms(name, mode).map((text) => text?.toString().replace('-0', '0'))).toEqual(expected);
});

it('fades everything but what grows from nothing', () => {
  expect(getKeyframes('fade', 'show', distance)[0].opacity).toBe(0);
  // At scale(0) nothing is to be seen anyway.
  expect(getKeyframes('zoom', 'show', distance)[0].opacity).toBe(1);
});
