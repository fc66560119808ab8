/*
 * Draws labelled text inputs in the rows that the parent lays out and reports each keystroke as a
 * pair of part and text. It keeps no values of its own: the parent has to store the change and
 * pass it back through the values input. The parent also decides what is missing, which marks
 * those inputs as invalid and shows one shared message.
 */
import { Component, input, output } from '@angular/core';
import type { DeliveryAddress } from '../core/api/records/sale-point';
import { VarTextPipe } from '../core/texts/var-text.pipe';

/**
 * The id is left out because nobody types it.
 */
export type AddressPart = Exclude<keyof DeliveryAddress, 'id'>;
export type AddressParts = Partial<Record<AddressPart, string>>;

/** The parts of an address that are typed, row by row. One reason stands for all that is missing. */
@Component({
  selector: 'app-address-fields',
  imports: [VarTextPipe],
  template: `
    @for (row of rows(); track row) {
      <div class="form-row">
        @for (part of row; track part) {
          @let isMissing = missing().includes(part);
          <label class="field">
            <span>{{ labels()[part] ?? '' | var_text }}</span>
            <input
              #text
              type="text"
              autocomplete="off"
              [attr.aria-required]="required().includes(part)"
              [attr.aria-invalid]="isMissing"
              [attr.aria-describedby]="isMissing ? 'missing-address-parts' : null"
              [value]="values()[part]"
              (input)="changeEvent.emit([part, text.value])"
            />
          </label>
        }
      </div>
    }
    @if (missing().length > 0) {
      <p class="field-error" id="missing-address-parts">{{ error() }}</p>
    }
  `,
  styles: ':host { display: contents }',
})
export class AddressFieldsComponent {
  readonly rows = input.required<readonly (readonly AddressPart[])[]>();
  /** Text keys. */
  readonly labels = input.required<AddressParts>();
  readonly values = input.required<AddressParts>();
  readonly required = input<readonly AddressPart[]>([]);
  /**
   * One entry is enough to show the message, and each input listed here points to it through
   * aria-describedby.
   */
  readonly missing = input<readonly AddressPart[]>([]);
  readonly error = input('');
  readonly changeEvent = output<[part: AddressPart, text: string]>();
}
