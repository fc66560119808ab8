/*
 * Shows a logo as the background picture of an empty div, and lifts its element above the others.
 */
import type { LogoProps } from '../../records/display-props';
import { cssUrl } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';

export class LogoElementComponent extends WidgetElementComponent<LogoProps> {
  protected createElementContent(): HTMLElement {
    const content = makeElement('div');
    // "contain" fits the whole picture into the box without cropping or distorting it, and centres
    // it in the space left over.
    content.style.background = `${cssUrl(this.props.logo.url)} center / contain no-repeat`;
    return content;
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    // Above everything else that stands on the page.
    this.template.style.zIndex = '99999';
  }
}
