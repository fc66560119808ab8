/*
 * Draws a bar that is filled to a given percentage, with the percentage written out beside the
 * filled line. The line has its own colour, while the background, the border and the font belong
 * to the whole element.
 */
import type { ProgressbarProps } from '../../records/display-props';
import { uniq } from '../../constants/uniq-id';
import { borderStyle, fontStyle, px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';

export class ProgressbarElementComponent extends WidgetElementComponent<ProgressbarProps> {
  protected createElementContent(): HTMLElement {
    const { progressbar, size } = this.props;
    const line = makeElement('div', { class: uniq('progressbar__line') });
    // The percentage becomes whole pixels of the element's own width: 250 wide at 45 percent is
    // 112.5, which is rounded to 113.
    Object.assign(line.style, {
      width: px(Math.round((size.width / 100) * progressbar.percent)),
      backgroundColor: progressbar.lineColor,
    });
    const label = makeElement('div', { class: uniq('progressbar__label') }, `${progressbar.percent}%`);
    return makeElement('div', { class: uniq('progressbar') }, line, label);
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { border, progressbar, textColor } = this.props;
    Object.assign(this.template.style, fontStyle(this.props), {
      border: borderStyle(border),
      backgroundColor: progressbar.backgroundColor,
      color: textColor,
    });
  }
}
