/*
 * A field for text of several lines, which gives its text out just as it stands. It needs an
 * answer only where its record requires one, and spaces alone count as text.
 */
import type { TextAreaProps } from '../../records/input-props';
import { FieldElementComponent } from '../field-element.component';

export class TextAreaElementComponent extends FieldElementComponent<TextAreaProps> {
  protected readonly field = this.makeField('textarea', {});

  protected override createElementContent(): HTMLElement {
    // A textarea has no `value` attribute, so the default text is set as a property.
    this.field.value = this.props.defaultValue;
    return super.createElementContent();
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    // Has to follow the inherited styles, which set the same property from `textColor`.
    this.template.style.color = this.props.color;
  }

  protected getValue(): string {
    return this.field.value;
  }

  protected findError(): string | undefined {
    return this.findMissing(!this.field.value);
  }
}
