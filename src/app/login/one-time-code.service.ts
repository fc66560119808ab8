import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { hasArrived, sendOrFind } from '../core/api/lost-answer';
import { type ApiResponseEnvelope, isRefusal } from '../core/api/records/api-response-envelope';
import { readBuyer } from '../core/api/records/buyer-info';
import { ClockService } from '../core/clock/clock.service';
import { SettingsService } from '../core/storage/settings.service';

/** Of the last code that may have logged somebody in. */
const settingName = 'codeSentAt';

/**
 * Sends a code that makes somebody a customer of this device. It works once: after a lost answer, or a "no" to a second
 * try, only the backend's own record tells whether he is one by now.
 */
@Injectable({ providedIn: 'root' })
export class OneTimeCodeService {
  private readonly apiService = inject(ApiService);
  private readonly clockService = inject(ClockService);
  private readonly settingsService = inject(SettingsService);

  /** Gives the answer, or in its place the customer's record. He is known by where the code went, if anywhere. */
  async use(
    send: () => Promise<ApiResponseEnvelope>,
    { phone, email }: { phone?: string; email?: string } = {},
  ): Promise<unknown> {
    const find = async () => {
      const buyer = readBuyer(await this.apiService.currentBuyer());
      if (phone) return buyer.phone === phone && buyer;
      if (email) return buyer.email?.toLowerCase() === email.trim().toLowerCase() && buyer;
      return !!buyer.id && buyer;
    };
    // First of all: the app may be closed at any moment from here on.
    await this.settingsService.set(settingName, this.clockService.now());
    try {
      return await sendOrFind(send, find, { worksOnce: true });
    } catch (failure) {
      if (isRefusal(failure)) this.forget();
      throw failure;
    }
  }

  /** The code has logged nobody in. */
  forget(): void {
    void this.settingsService.remove(settingName);
  }

  /** For a guest: whether his code has made him a customer, although the app was closed before it heard of that. */
  async hasWorkedUnheard(): Promise<boolean> {
    const sentAt = Number(this.settingsService.get(settingName));
    if (!sentAt) return false;
    const isCustomer = () => this.apiService.currentBuyer().then(Boolean, () => false);
    const hasWorked = await hasArrived(sentAt, () => this.clockService.now(), isCustomer);
    if (!hasWorked) this.forget();
    return hasWorked;
  }
}
