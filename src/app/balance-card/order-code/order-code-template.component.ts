import { Component, computed, input, model, output } from '@angular/core';
import { CodeType, OrderCodeMap } from './order-code';
import { OrderCodeByButtonComponent } from './order-code-by-button.component';
import { OrderCodeDefaultComponent } from './order-code-default.component';
import { OrderCodeMessageComponent } from './order-code-message.component';
import { OrderCodePaymentComponent } from './order-code-payment.component';
import { OrderCodeTypeButtonsComponent } from './order-code-type-buttons.component';

/** The customer's codes for the till. */
@Component({
  selector: 'app-order-code-template',
  imports: [
    OrderCodeByButtonComponent,
    OrderCodeDefaultComponent,
    OrderCodeMessageComponent,
    OrderCodePaymentComponent,
    OrderCodeTypeButtonsComponent,
  ],
  template: `
    @if (pictureTypes().length > 1) {
      <app-order-code-type-btns
        [buttonsToolbar]="pictureTypes()"
        [selectedType]="selectedType()"
        (changeOrderCodeTypeEvent)="activeType.set($event)"
      />
    }
    @if (pictureTypes().length) {
      <app-order-code-by-button [list]="list()" [selectedType]="selectedType()" />
    }
    @if (!isCardPayment() || isCommonCode()) {
      <app-order-code-message path="order-code.top-message" />
    }
    @if (list()) {
      <app-order-code-default [list]="list()" />
    }
    @defer (when isCardPayment()) {
      <app-order-code-payment
        [list]="isCommonCode() ? null : list()"
        [selectedCardId]="selectedCardId()"
        [cardPaymentEnabled]="cardPaymentEnabled()"
        [cardPaymentSelected]="cardPaymentSelected()"
        (changeAcquiringCardEvent)="changeAcquiringCard.emit()"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-16);
    }
  `,
})
export class OrderCodeTemplateComponent {
  readonly list = input<OrderCodeMap | null>();
  readonly selectedCardId = input<string | null>();
  readonly cardPaymentEnabled = input(false);
  readonly cardPaymentSelected = input(false);
  /** The codes charge no card, even where the customer wants to pay with one. */
  readonly isCommonCode = input(false);
  /** Of several pictures the one that the customer wants to see. */
  readonly activeType = model<number>(CodeType.QR);
  readonly changeAcquiringCard = output();
  protected readonly isCardPayment = computed(() => this.cardPaymentEnabled() && this.cardPaymentSelected());
  /** Without those that the app has no picture for. */
  protected readonly pictureTypes = computed(() =>
    Object.entries(this.list() ?? {})
      .filter(([type, picture]) => Number(type) !== CodeType.NUMBERING && picture)
      .map(([type]) => Number(type)),
  );
  protected readonly selectedType = computed(() => {
    const types = this.pictureTypes();
    return types.length === 1 ? types[0] : this.activeType();
  });
}
