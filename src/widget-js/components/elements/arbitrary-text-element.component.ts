/*
 * Shows a text whose variables are filled in by lot when its content is created, and styles it
 * from the element's record.
 */
import type { ArbitraryTextProps } from '../../records/display-props';
import { fontStyle, px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';
import { drawVariables } from './draw-variables';

export class ArbitraryTextElementComponent extends WidgetElementComponent<ArbitraryTextProps> {
  protected createElementContent(): HTMLElement {
    const { defaultValue, variables } = this.props;
    return makeElement('div', {}, drawVariables(defaultValue, variables));
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { textAlign, textColor, backgroundColor, lineHeight, whiteSpace, rotation } = this.props;
    // Comes after the base class's styles, and the listed values after `fontStyle`, so the later
    // one wins where two set the same property. `rotate` is a property apart from `transform` and
    // leaves that one alone.
    Object.assign(this.template.style, fontStyle(this.props), {
      textAlign,
      color: textColor,
      backgroundColor,
      padding: '8px',
      lineHeight: px(lineHeight),
      whiteSpace,
      rotate: `${rotation}deg`,
    });
  }
}
