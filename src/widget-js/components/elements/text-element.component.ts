import { WidgetElementType } from '../../enums/widget-element-type';
import type { TextInputProps } from '../../records/input-props';
import { FieldElementComponent } from '../field-element.component';

const WRONG = 'Некорректное значение';
const kinds: Partial<Record<string, { type: string; inputmode?: string }>> = {
  [WidgetElementType.EMAIL_INPUT]: { type: 'email' },
  // Not `type="number"`: such a field gives no value while it holds a wrong sign, which a comma is to it.
  [WidgetElementType.NUM_INPUT]: { type: 'text', inputmode: 'decimal' },
};

/** A line of text, an e-mail address or a number. */
export class TextElementComponent extends FieldElementComponent<TextInputProps> {
  protected readonly field = this.makeField('input', {
    ...(kinds[this.props.elementType] ?? { type: this.props.type }),
    value: this.props.defaultValue,
  });

  private get isNumber(): boolean {
    return this.props.elementType === WidgetElementType.NUM_INPUT;
  }

  protected override listen(): void {
    if (this.isNumber) {
      this.mask({ mask: /^-?\d*[.,]?\d*$/ });
      // Listens before the check that colours the border, which has to see the corrected number.
      this.listeners.add(this.field, 'blur', () => this.keepBounds());
    }
    super.listen();
  }

  protected getValue(): string | number {
    return this.isNumber ? (readNumber(this.field.value) ?? 0) : this.field.value;
  }

  protected findError(): string | undefined {
    const { value } = this.field;
    if (!value) return this.findMissing(true);
    if (this.props.elementType === WidgetElementType.EMAIL_INPUT)
      return /.@.+\../.test(value) ? undefined : WRONG;
    return this.isNumber && readNumber(value) === undefined ? WRONG : undefined;
  }

  /** Corrects a number that is out of bounds when the customer leaves the field. */
  private keepBounds(): void {
    const number = readNumber(this.field.value);
    if (number === undefined) return;
    const text = String(fitNumber(number, this.props.numberProps));
    if (text === this.field.value) return;
    this.field.value = text;
    this.report();
  }
}

function fitNumber(number: number, props: TextInputProps['numberProps']): number {
  if (!props) return number;
  const places = props.fractional ? 1000 : 1;
  return Math.round(Math.min(Math.max(number, props.min), props.max) * places) / places;
}

function readNumber(text: string): number | undefined {
  const number = Number.parseFloat(text.replace(',', '.'));
  return Number.isNaN(number) ? undefined : number;
}
