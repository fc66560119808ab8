import { Injectable, inject, signal } from '@angular/core';
import { AuthService } from '../../core/auth/auth.service';
import { AlertService, type ConfirmQuestion, type ErrorRecord } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { TablePopoverService } from '../../order-options/table/table-popover.service';
import { OrderStateService } from '../../state/order/order-state.service';

/** The ways out: for today, or for good. Both end in a new start of the app for a guest. */
@Injectable({ providedIn: 'root' })
export class AccountService {
  private readonly alerts = inject(AlertService);
  private readonly auth = inject(AuthService);
  private readonly order = inject(OrderStateService);
  private readonly tablePopover = inject(TablePopoverService);
  private readonly telegram = inject(TelegramMiniAppService);
  private readonly texts = inject(VariablesStateService);

  /** From the customer's last word on until the app starts anew. */
  readonly $isLeaving = signal(false);
  private isAsking = false;

  async exitFromApp(): Promise<void> {
    const question = {
      header: this.texts.getVariable('profile.confirmation.exit.header'),
      message: this.texts.getVariable('profile.confirmation.exit.message'),
    };
    await this.leave(question);
  }

  async removeAccount(): Promise<void> {
    const text = (name: string) => this.texts.getVariable(`profile.confirmation.delete.${name}`);
    const question = {
      header: text('header'),
      message: text('message'),
      noText: text('rejectText'),
      yesText: text('confirmText'),
    };
    await this.leave(question, () => this.auth.removeAccount());
  }

  private async leave(question: ConfirmQuestion, removal?: () => Promise<void>): Promise<void> {
    if (this.isAsking || this.$isLeaving()) return;
    this.isAsking = true;
    const isSure = (await this.isAllowedToLeave()) && (await this.alerts.confirm(question));
    this.isAsking = false;
    if (!isSure) return;
    this.$isLeaving.set(true);
    const { isMiniApp } = this.telegram;
    try {
      await removal?.();
      await this.auth.logoutWithReload();
      if (isMiniApp) this.telegram.close();
    } catch (failure) {
      this.$isLeaving.set(false);
      await this.alerts.error(failure as ErrorRecord);
    }
  }

  /** Nobody else could pay for what was ordered at the table. */
  private async isAllowedToLeave(): Promise<boolean> {
    const { deskNumber, orderId } = this.order.getOrderState();
    if (!deskNumber || !orderId) return true;
    await this.tablePopover.show('exitImpossible');
    return false;
  }
}
