import type { ArbitraryTextProps } from '../../records/display-props';
import { fontStyle, px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';
import { drawVariables } from './draw-variables';

export class ArbitraryTextElementComponent extends WidgetElementComponent<ArbitraryTextProps> {
  protected createElementContent(): HTMLElement {
    const { defaultValue, textContent, variables } = this.props;
    // The page has put into it what the customer has given on others.
    const text = (defaultValue as string | undefined) ?? textContent;
    return makeElement('div', {}, drawVariables(text, variables));
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { textAlign, textColor, backgroundColor, lineHeight, whiteSpace, rotation } = this.props;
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
