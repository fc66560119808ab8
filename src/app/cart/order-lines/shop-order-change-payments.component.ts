/*
 * Shows the payment type with its card and, on request, a field for the sum to give change from. A
 * tap on the payment line only emits an event, and what is chosen afterwards reaches this line
 * through the cart state and the inputs. The field writes each entry to the cart state at once and
 * takes its value from there. The parent words the payment type as title, while the card's label
 * is made here from the stored id and the given list.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { AcquiringCard } from '../../state/acquiring-cards/acquiring-card';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { GetAcquiringCardTitlePipe } from './get-acquiring-card-title.pipe';

/** How the order is paid, and from how much the courier gives change. */
@Component({
  selector: 'app-shop-order-change-payments',
  imports: [VarTextPipe],
  template: `
    <button
      type="button"
      class="row row-link value"
      [class.missing]="!cartStore.correctPaymentTypes[cartStateService.paymentType]"
      (click)="changePaymentTypeEvent.emit()"
    >
      <span class="app-icon app-icon-credit-card" aria-hidden="true"></span>
      <span class="row-text">
        <small>{{ 'shop.order.payments.methodLabel' | var_text }}</small>
        {{ $value() }}
      </span>
    </button>
    @if (showChange()) {
      <label class="row value">
        <span class="app-icon app-icon-funds" aria-hidden="true"></span>
        <span class="row-text">
          <small>{{ 'shop.order.payments.changeFromLabel' | var_text }}</small>
          <input
            #change
            type="text"
            inputmode="numeric"
            autocomplete="off"
            [placeholder]="'shop.order.payments.changeInputPlaceholder' | var_text"
            [value]="cartStateService.changeFrom || ''"
            (input)="cutInputValue(change)"
          />
        </span>
      </label>
    }
  `,
  styles: `
    input {
      width: 100%;
      padding: 0;
      border: 0;
      outline: 0;
      font-size: var(--text-l);
      font-weight: var(--weight-medium);
      background: none;
    }

    ::placeholder {
      color: var(--color-text-muted);
      font-weight: var(--weight-regular);
      opacity: 1;
    }

    /* As fields show where the keyboard types. */
    label:has(:focus) {
      border-radius: var(--radius-16);
      box-shadow: inset 0 0 0 1.5px var(--color-text);
    }
  `,
})
export class ShopOrderChangePaymentsComponent {
  readonly acquiringList = input.required<readonly AcquiringCard[]>();
  /**
   * The whole text of the line for most payments, and the part before the comma when a card is
   * named.
   */
  readonly title = input('');
  readonly showChange = input(false);
  // The screen opens the choice, since the cards that it shows can change there.
  readonly changePaymentTypeEvent = output();

  protected readonly cartStore = inject(CartStore);
  protected readonly cartStateService = inject(CartStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  /**
   * The pipe injects nothing, so it can be created directly and used outside a template.
   */
  private readonly cardTitle = new GetAcquiringCardTitlePipe();

  protected readonly $value = computed(() => {
    const { acquiringCardId, paymentType } = this.cartStateService;
    // A card is named only for a card payment that is still offered. A stored type that has
    // dropped out of correctPaymentTypes shows the title alone.
    if (!this.cartStore.isCardPayment || !(paymentType in this.cartStore.correctPaymentTypes))
      return this.title();
    // An id found in the list gives a label such as **** 4242, and no id gives the text for
    // another card. An id that isn't in the list gives an empty string, which the filter below
    // drops, so no comma is left hanging after the title.
    const card = acquiringCardId
      ? this.cardTitle.transform(acquiringCardId, this.acquiringList())
      : this.variablesStateService.getVariable('shop.order.payments.anotherCardLabel');
    return [this.title(), card].filter(Boolean).join(', ');
  });

  /** Phone keyboards don't tell which key is pressed, and pasting needs none: only the whole value can be cleaned. */
  protected cutInputValue(field: HTMLInputElement): void {
    // Digits are picked before the cut, so spaces and signs don't use up the ten places: 5 000 ₽
    // becomes 5000. Ten digits are also few enough for Number to hold exactly. The field is
    // written directly because a binding doesn't touch it while the bound value stays the same: a
    // letter typed after 5000 leaves the sum at 5000, and would otherwise stay visible.
    field.value = field.value.replace(/\D/g, '').slice(0, 10);
    // Number('') would be 0, so an emptied field is stored as null to tell no sum from a sum.
    this.cartStateService.setChangeFrom(field.value ? Number(field.value) : null);
  }
}
