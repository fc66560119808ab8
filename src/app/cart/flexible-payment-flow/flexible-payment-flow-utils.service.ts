import { DestroyRef, Injectable, inject } from '@angular/core';
import type { OrderType } from '../../core/codes/order-type';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { AcquiringCard } from '../../state/acquiring-cards/acquiring-card';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CardRegistrationService } from '../../state/acquiring-cards/card-registration.service';

/** Orders by one click carry a saved card that can be charged without the customer, whatever they are paid with. */
@Injectable({ providedIn: 'root' })
export class FlexiblePaymentFlowUtilsService {
  private readonly alertService = inject(AlertService);
  private readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly cardRegistrationService = inject(CardRegistrationService);
  private readonly variablesStateService = inject(VariablesStateService);

  isSupportedByOrderTypeCode(
    support: Readonly<Record<number, boolean | undefined>>,
    orderType: OrderType | null,
  ): boolean {
    return !!orderType && !!support[orderType.code];
  }

  /** Gives the card to send with the order, or false when the order must not be placed. */
  async checkCard(cardId: string | null): Promise<string | false> {
    if (cardId) {
      if ((await this.findCard(cardId))?.is_recurrent) return cardId;
      if (!(await this.askToConfirm())) return false;
    }
    return (await this.cardRegistrationService.register())?.id ?? false;
  }

  /** The list may have failed to load at the start; that must not cost the customer another look at the bank's page. */
  async findCard(cardId: string): Promise<AcquiringCard | undefined> {
    const find = () => this.acquiringCardsStateService.$list().find(({ id }) => id === cardId);
    if (!find()) {
      await this.acquiringCardsStateService
        .prefetchCards(true, this.destroyRef)
        .catch((error) => console.warn('[FlexiblePaymentFlow] No bank cards', error));
    }
    return find();
  }

  private askToConfirm(): Promise<boolean | undefined> {
    const text = (key: string) => this.variablesStateService.getVariable(key);
    return this.alertService.confirm({
      header: text('modal.shop.recurrentCard.message.title'),
      message: text('modal.shop.recurrentCard.message.text'),
      noText: text('global.cancelLabel'),
      yesText: text('global.okLabel'),
    });
  }
}
