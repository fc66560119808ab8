import type { HtmlInputProps, SocialsProps } from '../../records/display-props';
import { cleanMarkup } from '../../services/clean-markup';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';

/** Markup as marketing has written it, or as a social network gives it for one of its posts. */
export class HTMLInputElementComponent extends WidgetElementComponent<HtmlInputProps | SocialsProps> {
  protected createElementContent(): HTMLElement {
    const markup = 'postHtml' in this.props ? this.props.postHtml : this.props.defaultHtml;
    return makeElement('div', {}, cleanMarkup(markup));
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    this.template.style.overflow = 'visible';
  }
}
