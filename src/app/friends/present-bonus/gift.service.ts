import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { hasArrived, sendOrFind } from '../../core/api/lost-answer';
import { optionalNumber, record } from '../../core/api/read';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { ClockService } from '../../core/clock/clock.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SettingsService } from '../../core/storage/settings.service';
import { numberText } from '../../core/texts/numbers';
import { readGiftTerms } from './gift-terms';

/** Removed with all else that belongs to the customer when he logs out. */
const storageKey = 'sentGift';

const readGift = record({ bonus_write_off: optionalNumber });

export interface Gift {
  phone: string;
  /** As the customer knows this person: by name, else by number. */
  friend: string;
  amount: number;
  /** How much he could give before. */
  maxBonus: number;
}

interface SentGift extends Gift {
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
  /** Before another gift it has to be known what has become of the last one. */
  readonly $isChecking = signal(false);

  /** Gives how many bonuses have gone. Nothing, when the customer has read why none have, or has thought better of it. */
  async give(gift: Gift): Promise<number | undefined> {
    if (this.$isOnItsWay()) return undefined;
    this.$isOnItsWay.set(true);
    let reason: unknown;
    let isSent = false;
    try {
      const maxBonus = await this.settleLast(gift);
      if (maxBonus === undefined) return undefined;
      isSent = true;
      return await this.send({ ...gift, maxBonus });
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

  private async send(gift: Gift): Promise<number> {
    const sent: SentGift = { ...gift, sentAt: this.clockService.now() };
    await this.settingsService.set(storageKey, JSON.stringify(sent));
    try {
      const answer = await sendOrFind(
        async () => readGift(await this.apiService.presentBonus(gift.phone, gift.amount)),
        async () => (await this.getMaxBonus(sent)) === sent.maxBonus - sent.amount && readGift({}),
      );
      await this.settingsService.remove(storageKey);
      // Without a number the gift would pass for one that never went, and be sent once more.
      return answer.bonus_write_off ?? gift.amount;
    } catch (failure) {
      if (isRefusal(failure)) await this.settingsService.remove(storageKey);
      throw failure;
    }
  }

  /** Gives how much there is for this gift. Nothing, when the last one was enough. */
  private async settleLast(gift: Gift): Promise<number | undefined> {
    const text = this.settingsService.get(storageKey);
    if (typeof text !== 'string') return gift.maxBonus;
    const last = JSON.parse(text) as SentGift;
    const maxBonus = await this.follow(last);
    const isGone = maxBonus <= last.maxBonus - last.amount;
    const isWanted = await this.alertService.confirm({
      header: isGone ? 'Прошлый подарок, похоже, дошёл' : 'Прошлый подарок мог дойти',
      message: `${last.friend}, бонусов: ${numberText(last.amount)}. Ответ тогда не пришёл. Раньше вы могли подарить ${numberText(last.maxBonus)}, сейчас ${numberText(maxBonus)}.`,
      noText: 'Не дарить',
      yesText: 'Подарить ещё',
    });
    if (isWanted === false) await this.settingsService.remove(storageKey);
    return isWanted ? this.getMaxBonus(gift) : undefined;
  }

  /** Gives what the customer can give once nothing can change that any more. */
  private async follow(gift: SentGift): Promise<number> {
    let maxBonus = gift.maxBonus;
    this.$isChecking.set(true);
    try {
      await hasArrived(
        gift.sentAt,
        () => this.clockService.now(),
        async () => (maxBonus = await this.getMaxBonus(gift)) <= gift.maxBonus - gift.amount,
      );
    } finally {
      this.$isChecking.set(false);
    }
    return maxBonus;
  }

  private async getMaxBonus({ phone }: Gift): Promise<number> {
    return readGiftTerms(await this.apiService.maxBonusForPresent(phone)).max_bonus;
  }
}
