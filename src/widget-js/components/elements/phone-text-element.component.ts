/*
 * Takes a Russian phone number through a mask and hands on its bare digits. Value, error and the
 * clearing on blur all rest on the same count of digits, so the mask's brackets, spaces and dashes
 * play no part.
 */
import type { PhoneInputProps } from '../../records/input-props';
import { FieldElementComponent } from '../field-element.component';
import { readableMask } from './phone-mask';

/**
 * The country's 7 and ten more: "+7 (903) 123 - 45 - 67" gives 79031234567. With fewer the value
 * is empty, not a part of a number.
 */
const DIGITS = 11;

/** A Russian number, which the field keeps in its usual form. */
export class PhoneTextElementComponent extends FieldElementComponent<PhoneInputProps> {
  protected readonly field = this.makeField('input', {
    type: 'tel',
    value: this.props.defaultValue.phone,
    placeholder: this.props.placeholder || '+7 (___) ___ - __ - __',
    'aria-label': this.props.label || 'Телефон',
  });

  private get digits(): string {
    return this.field.value.replace(/\D/g, '');
  }

  override getText(): string {
    return this.getValue();
  }

  protected override listen(): void {
    this.mask(readableMask);
    // A country's code alone is no number.
    this.listeners.add(this.field, 'blur', () => {
      if (this.digits.length <= 1) this.field.value = '';
    });
    // Comes after the listener above, so that on blur the field is emptied before the inherited
    // check colours the border.
    super.listen();
  }

  protected getValue(): string {
    return this.digits.length === DIGITS ? this.digits : '';
  }

  protected findError(): string | undefined {
    if (this.digits.length <= 1) return this.findMissing(true);
    return this.getValue() ? undefined : 'Некорректное значение';
  }
}
