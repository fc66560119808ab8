import type { MaskitoOptions } from '@maskito/core';
import type { TimepickerProps } from '../../records/input-props';
import { FieldElementComponent } from '../field-element.component';

const EMPTY = '__:__';
/** Takes no digit that can't stand in its place: a time that was made to fit is not the one that the customer meant. */
const time: MaskitoOptions = {
  mask: ({ value }) => [/[0-2]/, value.startsWith('2') ? /[0-3]/ : /\d/, ':', /[0-5]/, /\d/],
  overwriteMode: 'replace',
};

export class TimepickerElementComponent extends FieldElementComponent<TimepickerProps> {
  protected readonly field = this.makeField('input', {
    type: 'text',
    inputmode: 'numeric',
    placeholder: EMPTY,
    value: this.startText(),
    'aria-label': this.props.label || this.props.placeholder || 'Время',
  });

  protected override listen(): void {
    this.mask(time);
    super.listen();
  }

  protected getValue(): string {
    const { value } = this.field;
    if (!value) return this.isTouched ? '' : EMPTY;
    // A time that was there already stays as it was written.
    return value === this.startText() ? this.props.defaultValue : `${value}:00`;
  }

  protected findError(): string | undefined {
    const { value } = this.field;
    if (!value) return this.findMissing(true);
    return /^\d\d:\d\d$/.test(value) ? undefined : 'Некорректное значение';
  }

  /** The record's value without its seconds. */
  private startText(): string {
    const [hours, minutes] = this.props.defaultValue.split(':');
    return /^\d\d$/.test(hours) ? `${hours}:${minutes}` : '';
  }
}
