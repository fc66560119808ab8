/*
 * Lays out the codes for one payment: the switch between pictures, the picture, the figures and
 * the bank card row. The parent passes in the codes and the card's state, and hears of a wish to
 * change the card through an output. What is shown follows from the list by computed signals, and
 * the only state kept here is the picture type that was picked. The payment row is a single
 * template with two possible places, above the codes or below them.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input, inputBinding, model, output, outputBinding } from '@angular/core';
import { LateDirective } from '../../core/navigation/late.directive';
import { CodeType, OrderCodeMap } from './order-code';
import { OrderCodeByButtonComponent } from './order-code-by-button.component';
import { OrderCodeDefaultComponent } from './order-code-default.component';
import { OrderCodeMessageComponent } from './order-code-message.component';
import { OrderCodeTypeButtonsComponent } from './order-code-type-buttons.component';

/** The customer's codes for the till. */
@Component({
  selector: 'app-order-code-template',
  imports: [
    LateDirective,
    NgTemplateOutlet,
    OrderCodeByButtonComponent,
    OrderCodeDefaultComponent,
    OrderCodeMessageComponent,
    OrderCodeTypeButtonsComponent,
  ],
  template: `
    @if (isInPlaceOfCard()) {
      <ng-container [ngTemplateOutlet]="payment" />
      @if (list()) {
        <p>Этот код — только для бонусов. Карту по нему не спишут.</p>
      }
    }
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
    @if (list()) {
      @if (!isCardPayment()) {
        <app-order-code-message path="order-code.top-message" />
      }
      <app-order-code-default [list]="list()" />
    }
    @if (!isInPlaceOfCard()) {
      <ng-container [ngTemplateOutlet]="payment" />
    }
    <ng-template #payment>
      @if (isCardPayment()) {
        <ng-container [appLate]="fetchPayment" [bindings]="paymentBindings" />
      }
    </ng-template>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-16);
    }

    p {
      text-align: center;
      text-wrap: balance;
    }

    // Held sideways, a phone has no room for the picture below or above anything else.
    @media (width >= 450px) and (height < 450px) {
      :host:has(app-order-code-by-button) {
        grid-template-columns: 1fr 1fr;
        align-items: center;

        > * {
          grid-column: 2;
        }

        > app-order-code-by-button {
          grid-area: 1 / 1 / span 4;
        }
      }
    }
  `,
})
export class OrderCodeTemplateComponent {
  /**
   * Maps a type to its markup. A type that can't be drawn has an empty string here, so
   * pictureTypes tests the value as well as the key, and turns the keys back from strings into
   * numbers.
   */
  readonly list = input<OrderCodeMap | null>();
  readonly selectedCardId = input<string | null>();
  readonly cardPaymentEnabled = input(false);
  readonly cardPaymentSelected = input(false);
  /** The codes charge no card, even where the customer wants to pay with one. */
  readonly isCommonCode = input(false);
  /** What the customer can do about his card then stands first: nobody may take the code for the card's. */
  protected readonly isInPlaceOfCard = computed(
    () => this.cardPaymentSelected() && (this.isCommonCode() || !this.list()),
  );
  /** Of several pictures the one that the customer wants to see. */
  readonly activeType = model<number>(CodeType.QR);
  readonly changeAcquiringCard = output();
  /**
   * The dynamic import keeps the payment row's code out of this component's bundle, so the class
   * must not be imported statically above.
   */
  protected readonly fetchPayment = () =>
    import('./order-code-payment.component').then(
      ({ OrderCodePaymentComponent }) => OrderCodePaymentComponent,
    );
  /**
   * The input signals themselves are handed over, not their values, so the late component follows
   * later changes. The array is built while the fields are initialised and has to stay below the
   * inputs that it reads.
   */
  protected readonly paymentBindings = [
    inputBinding('list', this.list),
    inputBinding('isCommonCode', this.isCommonCode),
    inputBinding('selectedCardId', this.selectedCardId),
    inputBinding('cardPaymentEnabled', this.cardPaymentEnabled),
    inputBinding('cardPaymentSelected', this.cardPaymentSelected),
    outputBinding('changeAcquiringCardEvent', () => this.changeAcquiringCard.emit()),
  ];
  /**
   * The payment row brings its own text, so the top message gives way to it. With a common code
   * and a card selected, the order is: payment row, notice about bonuses, picture, figures.
   */
  protected readonly isCardPayment = computed(() => this.cardPaymentEnabled() && this.cardPaymentSelected());
  /** Without those that the app has no picture for. */
  protected readonly pictureTypes = computed(() =>
    Object.entries(this.list() ?? {})
      .filter(([type, picture]) => Number(type) !== CodeType.NUMBERING && picture)
      .map(([type]) => Number(type)),
  );
  /**
   * A single picture wins over activeType: with only EAN13 in the list and activeType still at QR,
   * this gives EAN13, and no switch is shown. With several pictures activeType decides; with none
   * the value goes unused, since the picture isn't rendered.
   */
  protected readonly selectedType = computed(() => {
    const types = this.pictureTypes();
    return types.length === 1 ? types[0] : this.activeType();
  });
}
