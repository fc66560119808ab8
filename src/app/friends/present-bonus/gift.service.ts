import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type ApiResponseEnvelope, isRefusal } from '../../core/api/records/api-response-envelope';
import { AlertService } from '../../core/overlay/alert.service';
import { SettingsService } from '../../core/storage/settings.service';

/** Removed with all else that belongs to the customer when he logs out. */
const storageKey = 'sentGift';

type Answer = ApiResponseEnvelope & { bonus_write_off?: number };

export interface Gift {
  phone: string;
  /** As the customer knows this person: by name, else by number. */
  friend: string;
  amount: number;
  /** How much he could give before. */
  maxBonus: number;
}

/** Sends bonuses, and remembers a gift whose answer has not come: it may have arrived all the same. */
@Injectable({ providedIn: 'root' })
export class GiftService {
  private readonly alert = inject(AlertService);
  private readonly api = inject(ApiService);
  private readonly settings = inject(SettingsService);
  private readonly $isOnItsWay = signal(false);
  /** Also true for whoever has left the page meanwhile and come back. */
  readonly $isGiving = this.$isOnItsWay.asReadonly();

  /** Gives how many bonuses have gone. Nothing, when the customer has thought better of it. */
  async give(gift: Gift): Promise<number | undefined> {
    if (this.$isOnItsWay()) return undefined;
    this.$isOnItsWay.set(true);
    try {
      return (await this.confirmAfterLostAnswer(gift)) ? await this.send(gift) : undefined;
    } finally {
      this.$isOnItsWay.set(false);
    }
  }

  private async send(gift: Gift): Promise<number> {
    await this.settings.set(storageKey, JSON.stringify(gift));
    try {
      const { bonus_write_off } = await this.api.presentBonus<Answer>(gift.phone, gift.amount);
      void this.settings.remove(storageKey);
      // Without a number the gift would pass for one that never went, and be sent once more.
      return bonus_write_off ?? gift.amount;
    } catch (failure) {
      if (isRefusal(failure)) void this.settings.remove(storageKey);
      throw failure;
    }
  }

  private async confirmAfterLostAnswer({ maxBonus }: Gift): Promise<boolean | undefined> {
    const text = this.settings.get(storageKey);
    if (typeof text !== 'string') return true;
    const last = JSON.parse(text) as Gift;
    const isGone = maxBonus <= last.maxBonus - last.amount;
    return this.alert.confirm({
      header: isGone ? 'Прошлый подарок, похоже, дошёл' : 'Прошлый подарок мог дойти',
      message: `${last.friend}, бонусов: ${last.amount}. Ответ тогда не пришёл. Раньше вы могли подарить ${last.maxBonus}, сейчас ${maxBonus}.`,
      noText: 'Не дарить',
      yesText: 'Подарить ещё',
    });
  }
}
