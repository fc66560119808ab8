/** How far apart the two taps of one finger are at most, in time and in place. */
const SECOND_TAP_MS = 400;
const FINGER_PX = 24;

/**
 * What goes away at the first tap no longer catches the second one of an impatient customer: it would hit whatever
 * comes to light beneath.
 */
export function ignoreSecondTap({ clientX, clientY, detail, target }: MouseEvent): void {
  // Pressed by keyboard or by a screen reader.
  if (!detail) return;
  const page = (target as Element).ownerDocument;
  const ignore = (tap: MouseEvent) => {
    // Whoever has tapped elsewhere since, or presses a key, means what he does.
    if (!tap.detail || Math.hypot(tap.clientX - clientX, tap.clientY - clientY) > FINGER_PX)
      return stopIgnoring();
    tap.stopPropagation();
    tap.preventDefault();
  };
  const stopIgnoring = () => page.removeEventListener('click', ignore, { capture: true });
  page.addEventListener('click', ignore, { capture: true });
  setTimeout(stopIgnoring, SECOND_TAP_MS);
}
