import DOMPurify from 'dompurify';
import { isSafeAddress } from './safe-address';

// An instance of our own: its rules must not change how the page around cleans its markup.
const purifier = DOMPurify(window);

purifier.addHook('afterSanitizeAttributes', (node) => {
  if (node.tagName === 'IFRAME') {
    if (!isSafeAddress(node.getAttribute('src'))) node.remove();
    // Whatever the page in it does, it stays in its frame.
    node.setAttribute('sandbox', 'allow-scripts allow-same-origin allow-popups allow-presentation');
  }
  if (node.tagName === 'A') {
    // A followed link would replace the app, and with it whatever the customer has begun.
    node.setAttribute('target', '_blank');
    node.setAttribute('rel', 'noopener');
  }
});

/** Markup that marketing has written, without anything that could run in the app. */
export function cleanMarkup(html: string): DocumentFragment {
  const clean = purifier.sanitize(html, {
    ADD_TAGS: ['iframe'],
    ADD_ATTR: ['allow', 'allowfullscreen', 'frameborder', 'target'],
    FORBID_TAGS: ['form'],
    // Otherwise style elements at the beginning are lost with the head they would stand in.
    FORCE_BODY: true,
    RETURN_DOM_FRAGMENT: true,
  });
  // Nothing is left of a text without any content.
  return clean ?? document.createDocumentFragment();
}
