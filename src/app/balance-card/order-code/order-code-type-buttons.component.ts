/*
 * Offers a button for each known picture type that the parent lists. It keeps no selection of its
 * own: a tap emits the type, and the button looks pressed once the parent passes that type back.
 */
import { Component, computed, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CodeType } from './order-code';

/**
 * A type added to the filter in types needs a label here too.
 */
const OrderCodeButtonLabels: Readonly<Record<number, string>> = {
  [CodeType.QR]: 'modal.orderCode.btns.qrLabel',
  [CodeType.EAN13]: 'modal.orderCode.btns.ean13Label',
};

/** Switches between the pictures that scanners of different age can read. */
@Component({
  selector: 'app-order-code-type-btns',
  imports: [VarTextPipe],
  template: `
    @for (type of types(); track type) {
      <button
        type="button"
        [attr.aria-pressed]="type === selectedType()"
        (click)="changeOrderCodeTypeEvent.emit(type)"
      >
        {{ labels[type] | var_text }}
      </button>
    }
  `,
  host: { class: 'segments', role: 'group' },
})
export class OrderCodeTypeButtonsComponent {
  readonly buttonsToolbar = input.required<number[]>();
  readonly selectedType = input.required<number>();
  readonly changeOrderCodeTypeEvent = output<number>();
  protected readonly labels = OrderCodeButtonLabels;
  /**
   * The order is fixed by this array, so a toolbar of EAN13 and QR still shows QR first.
   */
  protected readonly types = computed(() =>
    [CodeType.QR, CodeType.EAN13].filter((type) => this.buttonsToolbar().includes(type)),
  );
}
