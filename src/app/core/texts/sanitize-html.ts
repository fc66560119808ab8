import DOMPurify from 'dompurify';
import { confineCss } from '../style/confine-css';
import { MARKUP_RULES, checkFrame } from '../../../markup/foreign-markup';

// Besides web pages: calls and letters, messengers, and the map apps that routes open in.
const ADDRESS =
  /^(?:(?:https?|tel|callto|sms|mailto|tg|whatsapp|viber|skype|vk|geo|maps|comgooglemaps|yandexmaps|yandexnavi|dgis):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i;

// An instance of our own: its rules must not change how others clean their markup.
const purifier = DOMPurify(window);

purifier.addHook('afterSanitizeAttributes', (node) => {
  if (node instanceof HTMLIFrameElement) checkFrame(node);
  // A followed link would replace the app, and with it whatever the customer has begun.
  if (leavesApp(node.getAttribute('href') ?? node.getAttribute('xlink:href'))) {
    node.setAttribute('target', '_blank');
    node.setAttribute('rel', 'noopener');
  }
});

/** How many texts have brought styles along: each has a class of its own for them. */
let looks = 0;

/**
 * Keeps the look of the server's markup, styles included, and removes whatever could run code in the app. It goes into
 * a place with the class `rich-text`, which nothing in it can leave.
 */
export function sanitizeHtml(html: string): string {
  const text = purifier.sanitize(html, {
    ...MARKUP_RULES,
    // It names a sale point that a tap chooses.
    ADD_ATTR: [...MARKUP_RULES.ADD_ATTR, 'sale-point-id'],
    ALLOWED_URI_REGEXP: ADDRESS,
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

/** As the browser will read it, which also takes "/\cafe.example" for another site. */
function readAddress(address: string): URL | null {
  try {
    return new URL(address, 'https://none');
  } catch {
    // No browser could open it.
    return null;
  }
}
