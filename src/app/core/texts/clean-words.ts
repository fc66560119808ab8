import { isSafeAddress } from '../../../markup/safe-address';
import { escapeMarkup } from './escape-markup';

/** Elements that set words off from others. Kept without attributes, none of them can leave its line. */
const MARKS =
  /^(?:b|big|blockquote|center|code|del|div|em|h[1-4]|i|ins|li|mark|ol|p|s|small|span|strong|su[bp]|table|tbody|td|th|tr|ul?)$/;
const WORDLESS = /^(?:iframe|script|style|textarea|title)$/;

/**
 * Names, addresses, labels and notices of the organisation, as markup: the words with their emphasis, line breaks and
 * links, in the look of the place where they stand. Long texts may bring a look of their own: see `sanitizeHtml`.
 */
export function cleanWords(markup: string): string {
  if (!/[<&]/.test(markup)) return markup;
  return wordsIn(new DOMParser().parseFromString(markup, 'text/html').body);
}

/** Written anew rather than weeded out, so that nothing comes along unnoticed. */
function wordsIn(place: Node): string {
  return Array.from(place.childNodes, (part) => {
    if (part instanceof Text) return escapeMarkup(part.data);
    if (!(part instanceof HTMLElement) || WORDLESS.test(part.localName)) return '';
    const { localName: name } = part;
    const words = wordsIn(part);
    if (name === 'br') return '<br>';
    const address = name === 'a' && part.getAttribute('href');
    if (isSafeAddress(address)) return `<a href="${escapeMarkup(address)}">${words}</a>`;
    return MARKS.test(name) ? `<${name}>${words}</${name}>` : words;
  }).join('');
}
