import DOMPurify from 'dompurify';
import { confineCss } from '../style/confine-css';

const VIDEO_HOSTS = [
  'youtube.com',
  'youtube-nocookie.com',
  'vimeo.com',
  'rutube.ru',
  'vk.com',
  'vkvideo.ru',
  'ok.ru',
  'dzen.ru',
];

// Besides web pages: calls and letters, messengers, and the map apps that routes open in.
const ADDRESS =
  /^(?:(?:https?|tel|callto|sms|mailto|tg|whatsapp|viber|skype|vk|geo|maps|comgooglemaps|yandexmaps|yandexnavi|dgis):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i;

// An instance of our own: its rules must not change how others clean their markup.
const purifier = DOMPurify(window);

purifier.addHook('uponSanitizeElement', (node, { tagName }) => {
  if (tagName === 'iframe' && !isVideoAddress((node as Element).getAttribute('src'))) {
    node.parentNode?.removeChild(node);
  }
});

purifier.addHook('afterSanitizeAttributes', (node) => {
  if (node.tagName === 'IFRAME') keepInside(node);
  // A followed link would replace the app, and with it whatever the customer has begun.
  if (leavesApp(node.getAttribute('href') ?? node.getAttribute('xlink:href'))) {
    node.setAttribute('target', '_blank');
    node.setAttribute('rel', 'noopener');
  }
});

/** What films may use of the phone. */
const FRAME_RIGHTS =
  /^(?:accelerometer|autoplay|clipboard-write|encrypted-media|fullscreen|gyroscope|picture-in-picture)\b/;

/** A page of others does in its frame what it does elsewhere, but leads the app nowhere and uses no camera. */
function keepInside(frame: Element): void {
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

/** How many texts have brought styles along: each has a class of its own for them. */
let looks = 0;

/**
 * Keeps the look of the server's markup, styles included, and removes whatever could run code in the app. It goes into
 * a place with the class `rich-text`, which nothing in it can leave.
 */
export function sanitizeHtml(html: string): string {
  const text = purifier.sanitize(html, {
    ADD_TAGS: ['iframe'],
    // Sent, a form would replace the app, too. What stands in it stays.
    FORBID_TAGS: ['form'],
    // The last one names a sale point that a tap chooses.
    ADD_ATTR: ['allow', 'allowfullscreen', 'frameborder', 'target', 'sale-point-id'],
    // These lift a part of the text above everything else on the screen.
    FORBID_ATTR: ['command', 'commandfor', 'popover', 'popovertarget', 'popovertargetaction'],
    ALLOWED_URI_REGEXP: ADDRESS,
    // Otherwise style elements at the beginning are lost with the head they would stand in.
    FORCE_BODY: true,
    RETURN_DOM: true,
  });
  if (!text) return '';
  const styles = [...text.querySelectorAll('style')];
  if (!styles.length) return text.innerHTML;
  for (const style of styles) style.remove();
  const name = `look-${++looks}`;
  const css = confineCss(styles.map(({ textContent }) => textContent).join('\n'), `.${name}`);
  return `<div class="own-look ${name}"><style>${css}</style>${text.innerHTML}</div>`;
}

/** Only what stands behind a "#" is a page of the app itself. */
function leavesApp(address: string | null): boolean {
  return !!address && !address.startsWith('#') && /^https?:$/.test(readAddress(address)?.protocol ?? '');
}

function isVideoAddress(address: string | null): boolean {
  const { protocol, hostname = '' } = readAddress(address ?? '') ?? {};
  return (
    protocol === 'https:' && VIDEO_HOSTS.some((host) => hostname === host || hostname.endsWith(`.${host}`))
  );
}

/** As the browser will read it, which also takes "/\cafe.example" for another site. */
function readAddress(address: string): URL | null {
  try {
    return new URL(address, 'https://none');
  } catch {
    // No browser could open it.
    return null;
  }
}
