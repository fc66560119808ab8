import { STYLESHEET_URL } from '../constants/addresses';
import { makeElement } from '../services/make-element';

/** Holds the pages of a widget apart from the page around: neither's styles reach the other. */
export class WidgetCustomElement extends HTMLElement {
  readonly elementsContainer = this.attachShadow({ mode: 'open' });
  /** Called when the page around has thrown away the place that it had kept for the widget. */
  whenGone = () => {};

  disconnectedCallback(): void {
    // A place that is only moved is removed and added again within the same task.
    queueMicrotask(() => {
      if (!this.isConnected) this.whenGone();
    });
  }

  /** Without its styles a widget would show all its pages at once, and its frame, outside of here, nothing. */
  async whenStyled(): Promise<void> {
    await Promise.all([bringStyles(document, document.head), bringStyles(this.elementsContainer)]);
  }
}

/** Some pages name the styles themselves. */
function bringStyles(root: Document | ShadowRoot, place: ParentNode = root): Promise<void> {
  const named = [...root.querySelectorAll('link')].find(({ href }) => href === STYLESHEET_URL);
  if (named?.sheet) return Promise.resolve();
  const link = named ?? makeElement('link', { rel: 'stylesheet', href: STYLESHEET_URL });
  return new Promise((resolve, reject) => {
    link.addEventListener('load', () => resolve());
    link.addEventListener('error', () => {
      // Removed, so that the next widget tries again.
      link.remove();
      reject(new Error('The styles of the widgets are missing'));
    });
    if (!named) place.prepend(link);
  });
}

customElements.define('tavik-widget', WidgetCustomElement);
