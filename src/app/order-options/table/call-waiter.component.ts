/*
 * Offers three reasons to call the waiter, a question and the bill by card or in cash, and closes
 * the popover with the code of the one tapped. No request is sent from here: the code goes to the
 * popover service, for whoever opened the popover.
 */
import { Component, inject } from '@angular/core';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CallWaiterType } from './call-waiter-type';

/** Asks what the waiter should come for, and answers with the chosen code. */
@Component({
  selector: 'app-call-waiter',
  imports: [VarTextPipe],
  template: `
    <span class="sign app-icon app-icon-dinner" aria-hidden="true"></span>
    <h3>{{ 'waiter.call.question.title' | var_text }}</h3>
    <button type="button" class="button button-main" (click)="close(types.QUESTION)">
      {{ 'waiter.call.question.buttonLabel' | var_text }}
    </button>
    <h3>{{ 'waiter.call.bill.title' | var_text }}</h3>
    <div class="button-pair">
      <button type="button" class="button" (click)="close(types.BILL_BY_CARD)">
        <span class="app-icon app-icon-card" aria-hidden="true"></span>
        {{ 'waiter.call.bill.cardLabel' | var_text }}
      </button>
      <button type="button" class="button" (click)="close(types.BILL_IN_CASH)">
        <span class="app-icon app-icon-funds" aria-hidden="true"></span>
        {{ 'waiter.call.bill.cashLabel' | var_text }}
      </button>
    </div>
    <button type="button" class="button" (click)="close()">
      {{ 'global.closeLabel' | var_text }}
    </button>
  `,
})
export class CallWaiterComponent {
  private readonly popoverControllerService = inject(PopoverControllerService);

  /**
   * A template sees only members of its class, so the imported constant needs a field.
   */
  protected readonly types = CallWaiterType;

  /**
   * The close button passes no type, and the popover closes with undefined. The codes begin at 1,
   * so none of them is falsy and could be taken for a mere closing.
   */
  protected close(type?: CallWaiterType): void {
    void this.popoverControllerService.closePopover(type);
  }
}
