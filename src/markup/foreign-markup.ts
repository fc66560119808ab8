import { isFrameAddress } from './safe-address';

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

const SANDBOX = 'allow-forms allow-popups allow-popups-to-escape-sandbox allow-presentation allow-scripts';

/** A page of others does in its frame what it does elsewhere, but leads the app nowhere and uses no camera. */
export function keepInside(frame: HTMLIFrameElement): void {
  const rights = frame
    .getAttribute('allow')
    ?.split(';')
    .map((right) => right.trim());
  if (rights) frame.setAttribute('allow', rights.filter((right) => FRAME_RIGHTS.test(right)).join('; '));
  // One of the app's own site could reach out of its frame, if that counted as such.
  const isOwnSite = !!frame.src && new URL(frame.src).host === location.host;
  frame.setAttribute('sandbox', isOwnSite ? SANDBOX : `${SANDBOX} allow-same-origin`);
}

/** The frames of markup: a second app in the first one helps nobody. */
export function checkFrame(frame: HTMLIFrameElement): void {
  const isApp = frame.src.replace(/[?#].*/, '') === location.href.replace(/[?#].*/, '');
  if (isFrameAddress(frame.src) && !isApp) keepInside(frame);
  else frame.remove();
}
