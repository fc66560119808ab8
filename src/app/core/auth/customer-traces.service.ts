import { Injectable, inject } from '@angular/core';
import { OPERATIONS } from '../api/operations';
import { MobileStorageManager } from '../storage/mobile-storage-manager';
import { CUSTOMER_SETTINGS } from '../storage/setting-names';
import { SettingsService } from '../storage/settings.service';
import { StorageService } from '../storage/storage.service';

/** The codes that the offline page shows for the till, and the phone that was last asked to log in. */
const deviceKeys = ['codeTemplateHtml', 'authRestriction', 'confirmationCodeSettings'];

/** All that the device knows of its customer. Whoever comes next must find nothing of it. */
@Injectable({ providedIn: 'root' })
export class CustomerTracesService {
  private readonly settingsService = inject(SettingsService);
  private readonly states = inject(MobileStorageManager);
  private readonly storageService = inject(StorageService);

  async remove(): Promise<void> {
    await Promise.all([
      this.states.forgetCustomer(),
      ...CUSTOMER_SETTINGS.map((name) => this.settingsService.remove(name)),
      ...deviceKeys.map((key) => this.storageService.remove(key)),
      this.removeStoredAnswers(),
    ]);
  }

  private async removeStoredAnswers(): Promise<void> {
    const personalKeys = Object.entries(OPERATIONS)
      .filter(([, { personal }]) => personal)
      .map(([operation]) => this.settingsService.prefix + operation);
    const { keys } = await this.storageService.keys();
    const ownKeys = keys.filter((key) =>
      personalKeys.some((start) => key === start || key.startsWith(`${start}_`)),
    );
    await Promise.all(ownKeys.map((key) => this.storageService.remove(key)));
  }
}
