/*
 * Shows three ways to pay and opens the order code modal for the one that is tapped. The page
 * decides only whether a bank card is to be charged; the other options came in as inputs and go on
 * unchanged to NavigationService.
 */
import { Component, inject, input } from '@angular/core';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { PaymentCodeOptions } from './order-code';

/**
 * The ids serve as element ids and as the track key of the loop, so they have to differ. What a
 * tap does depends on isCardPayment alone, which is why two rows lead to the same code.
 */
const choices = [
  {
    id: 'order-code-type-select-modal-cash',
    icon: 'app-icon-coins',
    label: 'order-code-type-select.button.code-common',
    isCardPayment: false,
  },
  {
    id: 'order-code-type-select-modal-card-payment',
    icon: 'app-icon-mobile',
    label: 'order-code-type-select.button.code-card-payment',
    isCardPayment: true,
  },
  {
    id: 'order-code-type-select-modal-physical-card-payment',
    icon: 'app-icon-credit-card',
    label: 'order-code-type-select.code-physical-card-payment',
    // For a plastic card, the till gets the same code as for cash.
    isCardPayment: false,
  },
];

/** Asks how the customer pays, before the till gets its code. Stays open below it for another choice. */
@MarketingPageVisit('order-code-type-modal')
@Component({
  selector: 'app-order-code-type-page',
  imports: [SafeHtmlPipe, SheetComponent, VarTextPipe],
  template: `
    <app-sheet closeBy="button">
      <div id="order-code-type-select-modal">
        <div
          class="rich-text"
          role="heading"
          aria-level="2"
          [innerHTML]="'order-code-type-select.card-payment-message' | var_text | safeHtml"
        ></div>
        @for (choice of choices; track choice.id) {
          <button
            type="button"
            class="row row-link choice"
            [id]="choice.id"
            (click)="choose(choice.isCardPayment)"
          >
            <span class="app-icon {{ choice.icon }}" aria-hidden="true"></span>
            <span class="row-text">{{ choice.label | var_text }}</span>
          </button>
        }
      </div>
    </app-sheet>
  `,
  styles: `
    .rich-text {
      margin-bottom: var(--space-16);
      font-size: var(--text-l);
      font-weight: var(--weight-medium);
      text-align: center;
    }
  `,
})
export class OrderCodeTypePage {
  /**
   * These inputs are optional, and one that was not given is passed on as undefined, so no default
   * is chosen here.
   */
  readonly $commonCodeEnabled = input<boolean>();
  readonly $cardPaymentEnabled = input<boolean>();
  readonly $cardPaymentSelected = input<boolean>();
  /**
   * Taking the type from PaymentCodeOptions keeps this input in step with what the modal accepts.
   */
  readonly $codeTypeCommon = input<PaymentCodeOptions['codeTypeCommon']>();
  readonly $codeTypePayment = input<PaymentCodeOptions['codeTypePayment']>();
  protected readonly choices = choices;
  private readonly navigationService = inject(NavigationService);

  /**
   * A tap on the plastic card row calls choose(false), just like cash, and the modal opens with
   * cardPaymentSelected false. Only the row for payment by the app's card passes true.
   */
  protected async choose(cardPaymentSelected: boolean): Promise<void> {
    await this.navigationService.openOrderCodeModal({
      cardPaymentSelected,
      cardPaymentEnabled: this.$cardPaymentEnabled(),
      commonCodeEnabled: this.$commonCodeEnabled(),
      codeTypeCommon: this.$codeTypeCommon(),
      codeTypePayment: this.$codeTypePayment(),
    });
  }
}
