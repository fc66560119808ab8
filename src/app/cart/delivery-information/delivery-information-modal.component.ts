import { Component, input } from '@angular/core';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

/** Explains a price of the delivery that is not the last word, or no longer. */
@Component({
  selector: 'app-delivery-information-modal',
  imports: [SafeHtmlPipe, SheetComponent, VarTextPipe],
  template: `
    <app-sheet icon="bag" closeBy="button" [heading]="'shop.cart.deliveryInformationModal.header' | var_text">
      <p class="rich-text" [innerHTML]="deliveryInformationVariable() | var_text | safeHtml"></p>
    </app-sheet>
  `,
})
export class DeliveryInformationModalComponent {
  /** The key of the text. */
  readonly deliveryInformationVariable = input('');
}
