/** What markup of others may hold in the app and in marketing's widgets, besides what runs nothing anyway. */
export const MARKUP_RULES = {
  ADD_TAGS: ['iframe'],
  // Sent, a form would replace the app. What stands in it stays.
  FORBID_TAGS: ['form'],
  ADD_ATTR: ['allow', 'allowfullscreen', 'frameborder', 'target'],
  // These lift a part of the text above everything else on the screen.
  FORBID_ATTR: ['command', 'commandfor', 'popover', 'popovertarget', 'popovertargetaction'],
  // Otherwise style elements at the beginning are lost with the head they would stand in.
  FORCE_BODY: true,
};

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
