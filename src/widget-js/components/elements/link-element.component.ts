import type { LinkProps } from '../../records/display-props';
import { fontStyle } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { isSafeAddress, needsWindow } from '../../services/safe-address';
import { WidgetElementComponent } from '../widget-element.component';

export class LinkElementComponent extends WidgetElementComponent<LinkProps> {
  protected createElementContent(): HTMLElement {
    const { value, label, targetBlank, color } = this.props.link;
    const href = isSafeAddress(value) && value;
    const link = makeElement(
      'a',
      { href, ...(href && (targetBlank || needsWindow(href)) && { target: '_blank', rel: 'noopener' }) },
      label,
    );
    link.style.setProperty('--link', color.link);
    link.style.setProperty('--link-active', color.active);
    link.style.setProperty('--link-visited', color.visited);
    return makeElement('div', {}, link);
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { textAlign, backgroundColor } = this.props;
    Object.assign(this.template.style, fontStyle(this.props), {
      textAlign,
      backgroundColor,
      padding: '8px',
      lineHeight: '1.5',
    });
  }
}
