/** How far apart the two taps of one finger are at most, in time and in place. */
export const SECOND_TAP_MS = 400;
const FINGER_PX = 24;

/**
 * The second tap of an impatient finger must not hit what has come to light beneath the first one, be it another page
 * of the widget or the app.
 */
export function ignoreSecondTap(first: MouseEvent): void {
  const stop = () => document.removeEventListener('click', ignore, { capture: true });
  const ignore = (tap: MouseEvent) => {
    const isElsewhere = Math.hypot(tap.clientX - first.clientX, tap.clientY - first.clientY) > FINGER_PX;
    // Whoever presses a key means what he does.
    if (isElsewhere || !tap.detail) return stop();
    tap.stopPropagation();
    tap.preventDefault();
  };
  document.addEventListener('click', ignore, { capture: true });
  setTimeout(stop, SECOND_TAP_MS);
}
