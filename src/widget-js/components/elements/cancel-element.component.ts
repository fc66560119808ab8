/*
 * Draws a button with an icon and answers a click on it with two events: the element's data first,
 * then the action from its record.
 */
import { uniq } from '../../constants/uniq-id';
import type { CancelProps } from '../../records/action-props';
import type { WidgetDataEntry } from '../../records/widget-events';
import { px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';

/** The cross: a way out, or to another page. */
export class CancelElementComponent extends WidgetElementComponent<CancelProps> {
  override get leadsOn(): boolean {
    return true;
  }

  override getDataProps(): WidgetDataEntry {
    return { ...super.getDataProps(), type: 'button' };
  }

  protected createElementContent(): HTMLElement {
    const { icon, label } = this.props;
    // The button has no text, so `aria-label` is what names it. With `||`, an empty label falls
    // back to the default too, not just a missing one.
    return makeElement('button', {
      type: 'button',
      class: uniq(`cancel icon-${icon}`),
      'aria-label': label || 'Закрыть',
    });
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { backgroundColor, iconSize, iconColor } = this.props;
    // The icon takes its size from the font size and its colour from the text colour.
    Object.assign(this.template.style, { backgroundColor, fontSize: px(iconSize), color: iconColor });
  }

  protected override listen(): void {
    this.listeners.add(this.template, 'click', () => {
      // Goes first, so that listeners have this element's data before they hear of the action.
      this.page.dispatchEvent('extraDataChange', this.getDataProps());
      this.page.dispatchEvent('cancelClick', this.props.cancelAction);
    });
  }
}
