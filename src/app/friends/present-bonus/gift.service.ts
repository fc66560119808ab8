import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { hasArrived, sendOrFind } from '../../core/api/lost-answer';
import { optionalNumber, record } from '../../core/api/read';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { readBalance } from '../../core/api/records/buyer-info';
import { ClockService } from '../../core/clock/clock.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SettingsService } from '../../core/storage/settings.service';
import { numberText } from '../../core/texts/numbers';

/** Removed with all else that belongs to the customer when he logs out. */
const storageKey = 'sentGift';

const readGift = record({ bonus_write_off: optionalNumber });

export interface Gift {
  phone: string;
  /** As the customer knows this person: by name, else by number. */
  friend: string;
  amount: number;
}

interface SentGift extends Gift {
  /** How many bonuses the customer had before. What he can give tells nothing: it may have a limit of its own. */
  balance: number;
  sentAt: number;
}

/** Sends bonuses, and remembers a gift whose answer has not come: it may have arrived all the same. */
@Injectable({ providedIn: 'root' })
export class GiftService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly clockService = inject(ClockService);
  private readonly settingsService = inject(SettingsService);
  private readonly $isOnItsWay = signal(false);
  /** Also true for whoever has left the page meanwhile and come back. */
  readonly $isGiving = this.$isOnItsWay.asReadonly();
  /** True while the app finds out, before another gift, what has become of the last one. */
  readonly $isChecking = signal(false);

  /** Gives how many bonuses have gone. Nothing, when the customer has read why none have, or has thought better of it. */
  async give(gift: Gift): Promise<number | undefined> {
    if (this.$isOnItsWay()) return undefined;
    this.$isOnItsWay.set(true);
    let reason: unknown;
    let isSent = false;
    try {
      if (!(await this.isLastSettled())) return undefined;
      const balance = await this.getBalance();
      isSent = true;
      return await this.send({ ...gift, balance, sentAt: this.clockService.now() });
    } catch (failure) {
      reason = failure;
    } finally {
      this.$isOnItsWay.set(false);
    }
    if (!isSent || isRefusal(reason)) await this.alertService.error(reason);
    else
      await this.alertService.alert(
        'Ответ не пришёл',
        'Бонусы могли уйти. Прежде чем дарить снова, мы это проверим.',
      );
    return undefined;
  }

  private async send(gift: SentGift): Promise<number> {
    await this.settingsService.set(storageKey, JSON.stringify(gift));
    try {
      const answer = await sendOrFind(
        async () => readGift(await this.apiService.presentBonus(gift.phone, gift.amount)),
        async () => Math.round(gift.balance - (await this.getBalance())) === gift.amount && readGift({}),
      );
      await this.settingsService.remove(storageKey);
      // `undefined` would mean that no gift has gone, and the customer would send it again.
      return answer.bonus_write_off ?? gift.amount;
    } catch (failure) {
      if (isRefusal(failure)) await this.settingsService.remove(storageKey);
      throw failure;
    }
  }

  /** Tells whether another gift may go. If the last one arrived without an answer, the customer is asked. */
  private async isLastSettled(): Promise<boolean> {
    const last = this.settingsService.getRecord<SentGift>(storageKey);
    if (!last) return true;
    const balance = await this.follow(last);
    const isEnough = await this.alertService.confirm({
      header: isGone(last, balance) ? 'Прошлый подарок, похоже, дошёл' : 'Прошлый подарок мог дойти',
      message: `${last.friend}, бонусов: ${numberText(last.amount)}. Ответ тогда не пришёл. Раньше у вас было ${numberText(last.balance)}, сейчас ${numberText(balance)}.`,
      noText: 'Подарить ещё',
      yesText: 'Не дарить',
    });
    if (isEnough) await this.settingsService.remove(storageKey);
    return isEnough === false;
  }

  /** Gives the balance once this gift can't change it any more. */
  private async follow(gift: SentGift): Promise<number> {
    let balance = gift.balance;
    this.$isChecking.set(true);
    try {
      await hasArrived(
        gift.sentAt,
        () => this.clockService.now(),
        async () => isGone(gift, (balance = await this.getBalance())),
      );
    } finally {
      this.$isChecking.set(false);
    }
    return balance;
  }

  private async getBalance(): Promise<number> {
    return readBalance(await this.apiService.currentBuyer());
  }
}

const isGone = ({ balance, amount }: SentGift, now: number) => Math.round(balance - now) >= amount;
