import { Injectable, inject } from '@angular/core';
import { AppPlugin } from '../../core/platform/app.plugin';
import { RestartService } from '../../core/start/restart.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { SettingsService } from '../../core/storage/settings.service';
import { SharedCustomerService } from '../../core/storage/shared-customer.service';
import { StorageService } from '../../core/storage/storage.service';
import { CartStateService } from '../../state/cart/cart-state.service';

/** Records that every tab holds in memory, and writes to the device as a whole. */
const sharedNames = ['cart', 'openOrder'] as const;

/**
 * In a browser the app can be open twice. A tab that is behind would sell once more what was ordered in the other one,
 * and write its old cart over the new one. So it starts anew when the customer comes back to it, and at once when the
 * other one has changed him.
 */
@Injectable({ providedIn: 'root' })
export class OtherTabService {
  private readonly app = inject(AppPlugin);
  private readonly cartStateService = inject(CartStateService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly restartService = inject(RestartService);
  private readonly settingsService = inject(SettingsService);
  private readonly sharedCustomerService = inject(SharedCustomerService);
  private readonly storageService = inject(StorageService);
  private left: Promise<string | null> = Promise.resolve(null);

  watch(): void {
    const followCustomer = () => this.sharedCustomerService.isOvertaken();
    this.globalWindow.addEventListener('storage', followCustomer);
    followCustomer();
    let isPageLeft = false;
    this.globalWindow.addEventListener('pagehide', () => (isPageLeft = true));
    this.globalWindow.addEventListener('pageshow', () => (isPageLeft = false));
    void this.app.addListener('appStateChange', ({ isActive }) => {
      if (isActive) void this.catchUp();
      // iPhones keep a page that is left, with all that it still reads: the next one could write nothing, and not start.
      else this.left = isPageLeft ? Promise.resolve(this.readOwn()) : this.readDevice();
    });
  }

  private async catchUp(): Promise<void> {
    if (this.sharedCustomerService.isOvertaken()) return;
    const [left, now] = await Promise.all([this.left, this.readDevice()]);
    // A full device keeps what it had, whatever this tab writes: only a change by somebody else counts.
    const isOvertaken = left !== null && now !== left && now !== this.readOwn();
    // Whoever comes back from his bank's app is still being told how the payment has ended.
    if (isOvertaken && !this.cartStateService.loadingOrder) await this.restartService.restart();
  }

  private async readDevice(): Promise<string> {
    const records = await this.storageService.loadByKeys(
      sharedNames.map((name) => this.settingsService.prefix + name),
    );
    return JSON.stringify(records.flatMap((record) => Object.values(record)));
  }

  private readOwn(): string {
    return JSON.stringify(sharedNames.map((name) => this.settingsService.get(name) ?? null));
  }
}
