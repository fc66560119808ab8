/*
 * Offers receipts by mail in a dialog layer and limits how often it does so. After each render
 * checkDay compares the clock's day of the month with the last one handled, first in memory and
 * then in storage, and raises $isShown until the stored count reaches three. Both buttons lower
 * the signal again, one of them after opening the profile.
 */
import { Component, afterEveryRender, inject, signal } from '@angular/core';
import { ClockService } from '../../../core/clock/clock.service';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { StorageService } from '../../../core/storage/storage.service';

const MOST_REMINDERS = 3;

/** Asks on three different days for receipts by mail instead of paper. */
@Component({
  selector: 'app-receipt-reminder',
  template: `
    @if ($isShown()) {
      <div class="layer" role="dialog" aria-modal="true" aria-label="Электронные чеки">
        <div class="offer">
          <button type="button" (click)="goToProfile()">
            <img
              src="img/main-page/receipt-offer.svg"
              width="390"
              height="390"
              alt="Получайте чеки на почту. Открыть профиль"
            />
          </button>
          <button type="button" class="close" aria-label="Закрыть" (click)="hideReceiptPopup()">
            <span class="app-icon app-icon-clear" aria-hidden="true"></span>
          </button>
        </div>
      </div>
    }
  `,
  styleUrl: './receipt-reminder.component.scss',
})
export class ReceiptReminderComponent {
  protected readonly $isShown = signal(false);
  private readonly clockService = inject(ClockService);
  private readonly navigationService = inject(NavigationService);
  private readonly storageService = inject(StorageService);
  private checkedDay?: number;

  constructor() {
    // An app that stays open over night meets the new day with whatever it draws next.
    afterEveryRender(() => void this.checkDay());
  }

  protected goToProfile(): void {
    void this.navigationService.profileEdit();
    this.hideReceiptPopup();
  }

  protected hideReceiptPopup(): void {
    this.$isShown.set(false);
  }

  private async checkDay(): Promise<void> {
    const today = new Date(this.clockService.now()).getDate();
    if (today === this.checkedDay) return;
    // Set before the first await, so that renders which follow meanwhile return above and don't
    // count the same day twice.
    this.checkedDay = today;
    if (today === (await this.storedNumber('dayOfMonth'))) return;
    await this.storageService.set('dayOfMonth', today);
    const shown = await this.storedNumber('countingDaysReceipt');
    // Counts 0, 1 and 2 still show the offer and are stored as 1, 2 and 3.
    if (shown >= MOST_REMINDERS) return;
    this.$isShown.set(true);
    await this.storageService.set('countingDaysReceipt', shown + 1);
  }

  private async storedNumber(key: string): Promise<number> {
    // An entry whose value is null becomes 0, which matches no day of the month and starts the
    // count.
    return Number((await this.storageService.get(key)).value);
  }
}
