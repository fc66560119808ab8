import { STYLESHEET_URL } from '../constants/addresses';
import { makeElement } from '../services/make-element';

/** Holds the pages of a widget apart from the page around: neither's styles reach the other. */
export class WidgetCustomElement extends HTMLElement {
  readonly elementsContainer = this.attachShadow({ mode: 'open' });
  /** Called when the page around has thrown away the place that it had kept for the widget. */
  whenGone = () => {};

  disconnectedCallback(): void {
    // Some are only moved.
    queueMicrotask(() => {
      if (!this.isConnected) this.whenGone();
    });
  }

  /** Without its styles a widget would show all its pages at once. */
  whenStyled(): Promise<void> {
    return new Promise((resolve, reject) => {
      const link = makeElement('link', { rel: 'stylesheet', href: STYLESHEET_URL });
      link.onload = () => resolve();
      link.onerror = () => reject(new Error('The styles of the widgets are missing'));
      this.elementsContainer.prepend(link);
    });
  }
}

customElements.define('tavik-widget', WidgetCustomElement);
