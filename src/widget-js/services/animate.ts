import type { AnimationSettings } from '../records/animation';
import { type AnimationDistance, getKeyframes, isAnimation } from './animations-list';

const nowhere: AnimationDistance = { top: 0, right: 0, bottom: 0, left: 0 };
/** Length of the fading that takes the place of every movement for people who don't want any. */
const STILL_MS = 150;

/** How long a movement may keep somebody waiting before he can go on. */
export const LONGEST_MOVE_MS = 2000;

export const wait = (time: number) => new Promise<void>((done) => setTimeout(done, time));

/** The animation that runs for each element. A new one replaces it. */
const running = new WeakMap<HTMLElement, { stop?: () => void }>();

/** Lets something appear or disappear, and is done when it has. */
export async function animate(
  element: HTMLElement,
  settings: AnimationSettings,
  mode: 'show' | 'close',
  distance = nowhere,
): Promise<void> {
  const isShown = mode === 'show';
  const name: string = isShown ? settings.appearance : settings.disappearance;
  let duration = isShown ? settings.appearanceDuration : settings.disappearanceDuration;
  const delay = isShown ? settings.appearanceDelay : settings.disappearanceDelay;

  running.get(element)?.stop?.();
  const run: { stop?: () => void } = {};
  running.set(element, run);
  if (isAnimation(name) && delay) {
    // Hidden during the delay, so that it takes no taps.
    if (isShown) element.style.display = 'none';
    await wait(delay);
    if (running.get(element) !== run) return;
  }
  if (isShown) element.style.display = name ? 'block' : 'none';
  if (isAnimation(name)) {
    const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
    if (isStill) duration = Math.min(duration, STILL_MS);
    const animation = element.animate(getKeyframes(isStill ? 'fade' : name, mode, distance), {
      duration,
      fill: 'both',
    });
    run.stop = () => animation.cancel();
    // By a timer, not by the animation's end, which doesn't come while the browser shows another tab.
    await wait(duration);
  } else if (name && name !== 'none') {
    console.warn(`Animation "${name}" is unknown`);
  }
  if (running.get(element) !== run) return;
  if (!isShown) element.style.display = 'none';
  run.stop?.();
}
