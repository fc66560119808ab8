/*
 * Renders a text link with the address, label and colours from its props, and puts font, alignment
 * and background on the element around it.
 */
import type { LinkProps } from '../../records/display-props';
import { fontStyle } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { linkAttributes } from '../../services/read-link';
import { WidgetElementComponent } from '../widget-element.component';

export class LinkElementComponent extends WidgetElementComponent<LinkProps> {
  protected createElementContent(): HTMLElement {
    const { value, label, targetBlank, color } = this.props.link;
    const link = makeElement('a', linkAttributes(value, targetBlank), label);
    // Inline styles can't address states such as :visited, so the colours are handed over as
    // custom properties for a stylesheet to use.
    link.style.setProperty('--link', color.link);
    link.style.setProperty('--link-active', color.active);
    link.style.setProperty('--link-visited', color.visited);
    return makeElement('div', {}, link);
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { textAlign, backgroundColor } = this.props;
    // Later sources win in Object.assign, so the fixed padding and line height override any that
    // fontStyle returns.
    Object.assign(this.template.style, fontStyle(this.props), {
      textAlign,
      backgroundColor,
      padding: '8px',
      lineHeight: '1.5',
    });
  }
}
