import { Injectable, inject } from '@angular/core';
import { SettingsService } from '../../core/storage/settings.service';
import type { RegistrationValues } from './registration-fields';

/** Removed with all else that belongs to the customer when he logs out. */
const storageKey = 'registrationDraft';

/**
 * What a new customer has filled in so far. He needs another code when the first has died or the app was closed, and
 * finds it again: he alone, as it belongs to the phone or the e-mail that he has to prove.
 */
@Injectable({ providedIn: 'root' })
export class RegistrationDraftService {
  private readonly settingsService = inject(SettingsService);

  find(owner: string): RegistrationValues | null {
    const draft = this.settingsService.getRecord<{ owner: string; values: RegistrationValues }>(storageKey);
    return draft?.owner === owner ? draft.values : null;
  }

  keep(owner: string, values: RegistrationValues): void {
    void this.settingsService.set(storageKey, JSON.stringify({ owner, values }));
  }

  forget(): void {
    void this.settingsService.remove(storageKey);
  }
}
