import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons/components';
import { cardOutline, cashOutline, notificationsOutline } from 'ionicons/icons';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { OrderStateService } from '../../state/order/order-state.service';
import { CallWaiterType } from './call-waiter-type';

/** Asks what the waiter should come for, and answers with the chosen code. */
@Component({
  selector: 'app-call-waiter',
  imports: [IonIcon, VarTextPipe],
  template: `
    <ion-icon name="notifications-outline" aria-hidden="true" />
    <h3>{{ 'waiter.call.question.title' | var_text }}</h3>
    <button type="button" class="button button-main" (click)="close(types.QUESTION)">
      {{ 'waiter.call.question.buttonLabel' | var_text }}
    </button>
    <h3>{{ 'waiter.call.bill.title' | var_text }}</h3>
    <button
      type="button"
      class="button"
      [class.button-main]="hasTableOrder"
      (click)="close(types.BILL_BY_CARD)"
    >
      <ion-icon name="card-outline" aria-hidden="true" />
      {{ 'waiter.call.bill.cardLabel' | var_text }}
    </button>
    <button
      type="button"
      class="button"
      [class.button-main]="hasTableOrder"
      (click)="close(types.BILL_IN_CASH)"
    >
      <ion-icon name="cash-outline" aria-hidden="true" />
      {{ 'waiter.call.bill.cashLabel' | var_text }}
    </button>
    <button type="button" class="button button-quiet" (click)="close()">
      {{ 'global.closeLabel' | var_text }}
    </button>
  `,
  styles: `
    h3 ~ h3 {
      margin-top: var(--space-12);
    }
  `,
})
export class CallWaiterComponent {
  private readonly popoverController = inject(PopoverControllerService);

  protected readonly types = CallWaiterType;
  protected readonly hasTableOrder = !!inject(OrderStateService).getOrderId();

  constructor() {
    addIcons({ cardOutline, cashOutline, notificationsOutline });
  }

  protected close(type?: CallWaiterType): void {
    void this.popoverController.closePopover(type);
  }
}
