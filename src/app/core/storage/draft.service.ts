import { Injectable, inject } from '@angular/core';
import { SettingsService } from './settings.service';

/** Removed with all else that belongs to the customer when he logs out. */
type DraftName = 'feedbackDraft' | 'bookingDraft' | 'addressDraft';

/** What the customer has written into a form and not sent yet. It waits for him, also when the app is killed. */
@Injectable({ providedIn: 'root' })
export class DraftService {
  private readonly settingsService = inject(SettingsService);

  /** Without what the form has got since an earlier version kept it. */
  find<Values extends object>(name: DraftName): Partial<Values> {
    const text = this.settingsService.get(name);
    return typeof text === 'string' ? (JSON.parse(text) as Partial<Values>) : {};
  }

  keep(name: DraftName, values: object): void {
    void this.settingsService.set(name, JSON.stringify(values));
  }

  forget(name: DraftName): void {
    void this.settingsService.remove(name);
  }
}
