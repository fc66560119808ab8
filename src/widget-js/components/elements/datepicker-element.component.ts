/*
 * Wraps the browser's own date field. The record and the reported value have the day first while
 * the field has the year first, so dates are turned on their way in and out. A hint beside the
 * field stands in for the placeholder, which date fields don't show.
 */
import { uniq } from '../../constants/uniq-id';
import type { DatepickerProps } from '../../records/input-props';
import { makeElement } from '../../services/make-element';
import { FieldElementComponent } from '../field-element.component';

const LAST_DATE = '3000-01-01';
/** The browser's field has the year first, marketing the day. */
const turn = (date: string) => date.split('-').reverse().join('-');

export class DatepickerElementComponent extends FieldElementComponent<DatepickerProps> {
  protected readonly field = this.makeField('input', {
    type: 'date',
    max: LAST_DATE,
    value: turn(this.props.defaultValue),
    'aria-label': this.props.label || this.props.placeholder || 'Дата',
  });

  protected override createElementContent(): HTMLElement {
    const content = super.createElementContent();
    const hint = makeElement(
      'span',
      { class: uniq('datepicker__hint'), 'aria-hidden': 'true' },
      this.props.placeholder || 'дд.мм.гггг',
    );
    // The same padding as the field's, so that the hint lines up with its text.
    hint.style.padding = this.field.style.padding;
    this.field.after(hint);
    const sign = content.querySelector(`.${uniq('input__icon')}`);
    // Browsers open the picker only on a user's gesture, which this click is.
    if (sign) this.listeners.add(sign, 'click', () => this.field.showPicker());
    return content;
  }

  protected override listen(): void {
    // Added before the base class's listeners, so that those on the same event find the corrected
    // date. A year of 20245 becomes the last date; an empty field gives NaN, which isn't greater,
    // and stays empty.
    this.listeners.add(this.field, 'input', () => {
      // Some browsers let people type on behind the fourth digit of a year.
      if (Number.parseInt(this.field.value) > 3000) this.field.value = LAST_DATE;
    });
    super.listen();
  }

  protected override validateInput(): void {
    super.validateInput();
    this.field.classList.toggle(uniq('datepicker_empty'), !this.field.value);
  }

  protected getValue(): string {
    // Turning works both ways: 2024-05-31 becomes 31-05-2024, and an empty value stays empty.
    return turn(this.field.value);
  }

  protected findError(): string | undefined {
    return this.findMissing(!this.field.value);
  }
}
