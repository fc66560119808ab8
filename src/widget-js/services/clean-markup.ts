import DOMPurify from 'dompurify';
import { MARKUP_RULES, checkFrame } from '../../markup/foreign-markup';
import { linkAttributes } from './read-link';

// An instance of our own: its rules must not change how the page around cleans its markup.
const purifier = DOMPurify(window);

purifier.addHook('afterSanitizeAttributes', (node) => {
  if (node instanceof HTMLIFrameElement) checkFrame(node);
  // Links are named in small letters inside drawings, and in formulas any element can be one.
  if (['a', 'area'].includes(node.localName) || node.namespaceURI?.endsWith('MathML')) {
    const address = node.getAttribute('href') ?? node.getAttribute('xlink:href');
    for (const name of ['href', 'xlink:href', 'target']) node.removeAttribute(name);
    for (const [name, value] of Object.entries(linkAttributes(address))) node.setAttribute(name, value);
  }
});

/** Markup that marketing has written, without anything that could run in the app. */
export function cleanMarkup(html: string): DocumentFragment {
  const clean = purifier.sanitize(html, { ...MARKUP_RULES, RETURN_DOM_FRAGMENT: true });
  // The cleaner gives nothing for an empty text.
  return clean ?? document.createDocumentFragment();
}
