/** What films may use of the phone. */
const FRAME_RIGHTS =
  /^(?:accelerometer|autoplay|clipboard-write|encrypted-media|fullscreen|gyroscope|picture-in-picture)\b/;

/** A page of others does in its frame what it does elsewhere, but leads the app nowhere and uses no camera. */
export function keepInside(frame: Element): void {
  const rights = frame
    .getAttribute('allow')
    ?.split(';')
    .map((right) => right.trim());
  if (rights) frame.setAttribute('allow', rights.filter((right) => FRAME_RIGHTS.test(right)).join('; '));
  frame.setAttribute(
    'sandbox',
    'allow-forms allow-popups allow-popups-to-escape-sandbox allow-presentation allow-same-origin allow-scripts',
  );
}
