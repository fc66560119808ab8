/*
 * Shows several checkboxes as one input whose value is the list of ticked values, and checks that
 * their number lies within the range that the record asks for.
 */
import type { CheckboxGroupProps } from '../../records/input-props';
import { makeElement } from '../../services/make-element';
import { InputElementComponent } from '../input-element.component';
import { makeOptionList } from './option-list';

export class CheckboxGroupElementComponent extends InputElementComponent<CheckboxGroupProps> {
  private readonly options = makeOptionList(
    'checkbox-group',
    { id: this.inputId, name: this.props.name },
    this.props.group.items,
    { ...this.props.group, boxSize: this.props.group.checkboxSize },
  );

  protected createElementContent(): HTMLElement {
    return makeElement('div', {}, this.options.element, this.errorLine);
  }

  protected override listen(): void {
    super.listen();
    // One listener is enough, as `change` bubbles up from the boxes.
    this.listeners.add(this.options.element, 'change', () => this.report());
  }

  protected getValue(): string[] {
    return this.options.inputs.filter(({ checked }) => checked).map(({ value }) => value);
  }

  protected findError(): string | undefined {
    const { required, requiredCheckboxes, group } = this.props;
    const { from } = requiredCheckboxes;
    // The upper limit can't exceed the number of boxes: with 10 allowed and 4 shown, the message
    // says 4.
    const to = Math.min(requiredCheckboxes.to, group.items.length);
    const count = this.getValue().length;
    // Both ends are allowed, and a group that isn't required passes with any count, even none.
    if (!required.use || (count >= from && count <= to)) return undefined;
    return `Отметьте от ${from} до ${to} вариантов`;
  }

  protected getControls(): HTMLElement[] {
    return [this.options.element];
  }
}
