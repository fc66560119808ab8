/*
 * Puts the picture drawn for the selected code type into a box, and renders nothing without a
 * list. The parent decides which type is selected.
 */
import { Component, computed, input } from '@angular/core';
import { CodeType, OrderCodeMap } from './order-code';

/** The picture for the scanner: always dark on white, whatever the brand looks like. */
@Component({
  selector: 'app-order-code-by-button',
  template: `
    @if (list()) {
      <div class="box" [class.barcode]="selectedType() === barcode" [innerHTML]="picture()"></div>
    }
  `,
  styleUrl: './order-code-by-button.component.scss',
})
export class OrderCodeByButtonComponent {
  readonly list = input<OrderCodeMap | null>();
  readonly selectedType = input.required<number>();
  protected readonly barcode = CodeType.EAN13;
  protected readonly picture = computed(() => {
    const type = this.selectedType();
    // Figures are plain text, not a picture, and a type missing from the list gives an empty box.
    return (type !== CodeType.NUMBERING && this.list()?.[type]) || '';
  });
}
