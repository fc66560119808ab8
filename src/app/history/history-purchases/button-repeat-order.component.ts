import { Component, computed, inject, input } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { PurchasesStateService } from '../purchases-state.service';

/** Puts the same into the cart again. Purchases that did not come from the app have no such button. */
@Component({
  selector: 'app-button-repeat-order',
  imports: [VarTextPipe],
  template: `
    @if (orderId(); as id) {
      <button type="button" [attr.aria-busy]="$isBusy()" (click)="state.copyOrder(id)">
        <span [class]="$isBusy() ? 'wait' : 'app-icon app-icon-repeat'" aria-hidden="true"></span>
        {{ 'global.repeatLabel' | var_text }}
      </button>
    }
  `,
  styleUrl: './button-repeat-order.component.scss',
})
export class ButtonRepeatOrderComponent {
  readonly orderId = input<string>();
  protected readonly state = inject(PurchasesStateService);
  protected readonly $isBusy = computed(() => this.state.$repeatedOrderId() === this.orderId());
}
