import DOMPurify from 'dompurify';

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
  // A followed link would replace the app, and with it whatever the customer has begun.
  if (node instanceof HTMLAnchorElement && /^(?:https?:)?\/\//i.test(node.getAttribute('href') ?? '')) {
    node.target = '_blank';
    node.rel = 'noopener';
  }
});

/** Keeps the look of the server's markup, styles included, and removes whatever could run code in the app. */
export function sanitizeHtml(html: string): string {
  return purifier.sanitize(html, {
    ADD_TAGS: ['iframe'],
    // The last one names a sale point that a tap chooses.
    ADD_ATTR: ['allow', 'allowfullscreen', 'frameborder', 'target', 'sale-point-id'],
    ALLOWED_URI_REGEXP: ADDRESS,
    // Otherwise style elements at the beginning are lost with the head they would stand in.
    FORCE_BODY: true,
  });
}

function isVideoAddress(address: string | null): boolean {
  try {
    const { protocol, hostname } = new URL(address ?? '', 'https://none');
    return (
      protocol === 'https:' && VIDEO_HOSTS.some((host) => hostname === host || hostname.endsWith(`.${host}`))
    );
  } catch {
    // An address that no browser could open.
    return false;
  }
}
