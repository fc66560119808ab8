/*
 * Turns the name of an animation into the keyframes that animate plays. Each movement is a
 * function of one number, the part of the way still to go, and getKeyframes picks the parts, their
 * times and easings for showing or closing. So a new movement needs only its entry in the table,
 * and its opacity follows from the same number.
 */
import type { AnimationName } from '../records/animation';

/** How far something has to travel to leave the window on each side, in pixels. */
export interface AnimationDistance {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

interface Movement {
  /** The look on the way: 0 is in its place, 1 out of sight. */
  move: (part: number, distance: AnimationDistance) => string;
  /**
   * The fixed point of a turn; without it the browser turns an element about its centre.
   */
  origin?: string;
  /** Overshoots once and comes back. */
  bounces?: boolean;
  /** Leaves the way it came round, and doesn't turn back. */
  goesOn?: boolean;
  isSolid?: boolean;
}

/**
 * Named by the direction of entry: it starts below its place, so a bottom of 500 gives
 * translateY(500px) at part 1.
 */
const up: Movement['move'] = (part, { bottom }) => `translateY(${part * bottom}px)`;
const down: Movement['move'] = (part, { top }) => `translateY(${-part * top}px)`;
const fromLeft: Movement['move'] = (part, { left }) => `translateX(${-part * left}px)`;
const fromRight: Movement['move'] = (part, { right }) => `translateX(${part * right}px)`;
const grow: Movement['move'] = (part) => `scale(${1 - part})`;
const turn =
  (degrees: number): Movement['move'] =>
  (part) =>
    `rotate(${part * degrees}deg)`;

const movements: Record<Exclude<AnimationName, 'none'>, Movement> = {
  bounce: { move: grow, bounces: true },
  bounceUp: { move: up, bounces: true },
  bounceDown: { move: down, bounces: true },
  bounceLeft: { move: fromLeft, bounces: true },
  bounceRight: { move: fromRight, bounces: true },
  fade: { move: () => 'none' },
  fadeUp: { move: up },
  fadeDown: { move: down },
  fadeLeft: { move: fromLeft },
  fadeRight: { move: fromRight },
  flipX: { move: (part) => `perspective(400px) rotateY(${-120 * part}deg)` },
  flipY: { move: (part) => `perspective(400px) rotateX(${-120 * part}deg)` },
  rotate: { move: turn(-180), goesOn: true },
  rotateDownLeft: { move: turn(-90), goesOn: true, origin: 'bottom left' },
  rotateDownRight: { move: turn(90), goesOn: true, origin: 'bottom right' },
  rotateUpLeft: { move: turn(90), goesOn: true, origin: 'top left' },
  rotateUpRight: { move: turn(-90), goesOn: true, origin: 'top right' },
  zoom: { move: grow, isSolid: true },
};

/**
 * Asks for own keys only, so "none" and inherited names such as "toString" are refused before
 * getKeyframes would look them up.
 */
export const isAnimation = (name: string): name is keyof typeof movements => Object.hasOwn(movements, name);

/** The steps by which something comes into its place, or leaves it. */
export function getKeyframes(
  name: keyof typeof movements,
  mode: 'show' | 'close',
  distance: AnimationDistance,
): Keyframe[] {
  const { move, origin, bounces, goesOn, isSolid } = movements[name];
  // The part may be -1 when a turn goes on, hence Math.abs. At 0.1, the swing of a bounce, the
  // element stays fully visible.
  const step = (part: number, offset: number, easing?: string): Keyframe => ({
    offset,
    transform: move(part, distance),
    opacity: Math.abs(part) === 1 && !isSolid ? 0 : 1,
    ...(origin && { transformOrigin: origin }),
    ...(easing && { easing }),
  });
  if (mode === 'show') {
    // An easing holds from its own step to the next one, so the last step needs none.
    return bounces
      ? [step(1, 0, 'ease-in'), step(0, 0.5, 'ease-out'), step(0.1, 0.75, 'ease-in'), step(0, 1)]
      : [step(1, 0, 'ease-out'), step(0, 1)];
  }
  // For "rotate", part -1 gives -1 * -180 = 180deg, while it came in from -180deg.
  return bounces
    ? [step(0, 0, 'ease-out'), step(0.1, 0.25, 'ease-in'), step(0, 0.5, 'ease-out'), step(1, 1)]
    : [step(0, 0, 'ease-in'), step(goesOn ? -1 : 1, 1)];
}
