import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { sendOrFind } from '../../core/api/lost-answer';
import { AuthService } from '../../core/auth/auth.service';
import { AlertService, type ConfirmQuestion } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { TablePopoverService } from '../../order-options/table/table-popover.service';
import { OrderStateService } from '../../state/order/order-state.service';

/** Logs the customer out, or deletes his account. Both end in a new start of the app for a guest. */
@Injectable({ providedIn: 'root' })
export class AccountService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly tablePopoverService = inject(TablePopoverService);
  private readonly telegramMiniAppService = inject(TelegramMiniAppService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** From the customer's last word on until the app starts anew. */
  readonly $isLeaving = signal(false);
  private isAsking = false;

  async exitFromApp(): Promise<void> {
    const question = {
      header: this.variablesStateService.getVariable('profile.confirmation.exit.header'),
      message: this.variablesStateService.getVariable('profile.confirmation.exit.message'),
    };
    await this.leave(question);
  }

  async removeAccount(): Promise<void> {
    const text = (name: string) =>
      this.variablesStateService.getVariable(`profile.confirmation.delete.${name}`);
    const question = {
      header: text('header'),
      message: text('message'),
      noText: text('rejectText'),
      yesText: text('confirmText'),
    };
    await this.leave(question, () => this.clearClientBuyer());
  }

  private async clearClientBuyer(): Promise<void> {
    await sendOrFind(
      () => this.apiService.clearClientBuyer(),
      async () => {
        // If the account is gone, this never resolves: the answer makes the app start anew for a guest.
        await this.apiService.buyerInfo(true);
        return false;
      },
    );
  }

  private async leave(question: ConfirmQuestion, removal?: () => Promise<void>): Promise<void> {
    if (this.isAsking || this.$isLeaving()) return;
    this.isAsking = true;
    const isSure = (await this.isAllowedToLeave()) && (await this.alertService.confirm(question));
    this.isAsking = false;
    if (!isSure) return;
    this.$isLeaving.set(true);
    const { isMiniApp } = this.telegramMiniAppService;
    try {
      await removal?.();
      await this.authService.logoutWithReload();
      if (removal && isMiniApp) this.telegramMiniAppService.close();
    } catch (failure) {
      this.$isLeaving.set(false);
      await this.alertService.error(failure);
    }
  }

  /** With an open bill at a table nobody may log out: no one else could pay it. */
  private async isAllowedToLeave(): Promise<boolean> {
    const { deskNumber, orderId } = this.orderStateService.getOrderState();
    if (!deskNumber || !orderId) return true;
    await this.tablePopoverService.show('exitImpossible');
    return false;
  }
}
