/*
 * Puts a hidden input into the widget and reports its value to the page while the content is being
 * created, as no customer will ever change it.
 */
import { uniq } from '../../constants/uniq-id';
import type { HiddenInputProps } from '../../records/input-props';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';

/** Goes along with what a customer fills in, and is never seen. */
export class HiddenInputElementComponent extends WidgetElementComponent<HiddenInputProps> {
  protected createElementContent(): HTMLElement {
    // An empty default falls through to hiddenInput too, not just a missing one.
    const value = this.props.defaultValue || this.props.hiddenInput;
    // The value stands behind the spread so that it wins over one from getDataProps.
    this.page.dispatchEvent('dataChange', { ...this.getDataProps(), value });
    return makeElement(
      'div',
      {},
      makeElement('input', {
        type: 'hidden',
        id: this.inputId,
        class: uniq('widget-element__input'),
        name: this.props.name,
        value,
      }),
    );
  }
}
