import { uniq } from '../../constants/uniq-id';
import type { DatepickerProps } from '../../records/input-props';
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
    this.showWhetherEmpty();
    const sign = content.querySelector(`.${uniq('input__icon')}`);
    if (sign) this.listeners.add(sign, 'click', () => this.field.showPicker());
    return content;
  }

  protected override listen(): void {
    this.listeners.add(this.field, 'input', () => {
      // Some browsers let people type on behind the fourth digit of a year.
      if (Number.parseInt(this.field.value) > 3000) this.field.value = LAST_DATE;
      this.showWhetherEmpty();
    });
    super.listen();
  }

  /** Some browsers fill an empty field with today's date, which must not pass for a chosen one. */
  protected override validateInput(): void {
    super.validateInput();
    this.field.style.color = this.field.value ? '' : 'var(--placeholder-color)';
  }

  protected getValue(): string {
    return turn(this.field.value);
  }

  /** An empty field says by itself how a date is written, and some browsers write today's. */
  private showWhetherEmpty(): void {
    this.field.style.color = this.field.value ? '' : this.props.placeholderColor;
  }

  protected findError(): string | undefined {
    return this.findMissing(!this.field.value);
  }
}
