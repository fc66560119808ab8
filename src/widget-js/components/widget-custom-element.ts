import { STYLESHEET_URL } from '../constants/addresses';
import { makeElement } from '../services/make-element';

/** Holds the pop-ups apart from the page: neither's styles reach the other. */
export class WidgetCustomElement extends HTMLElement {
  readonly elementsContainer = this.attachShadow({ mode: 'open' });
  private styles: Promise<void> | undefined;

  /** Without its styles a widget would show all its pages at once. */
  whenStyled(): Promise<void> {
    this.styles ??= new Promise<void>((resolve, reject) => {
      const link = makeElement('link', { rel: 'stylesheet', href: STYLESHEET_URL });
      link.onload = () => resolve();
      link.onerror = () => {
        link.remove();
        // The next widget tries again.
        this.styles = undefined;
        reject(new Error('The styles of the widgets are missing'));
      };
      this.elementsContainer.append(link);
    });
    return this.styles;
  }
}
