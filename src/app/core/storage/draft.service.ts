import { Injectable, inject } from '@angular/core';
import { AuthService } from '../auth/auth.service';
import { SettingsService } from './settings.service';

/** Removed with all else that belongs to the customer when he logs out. */
type DraftName = 'addressDraft';

/** What the customer has written into a form and not sent yet. It waits for him, also when the app is killed. */
@Injectable({ providedIn: 'root' })
export class DraftService {
  private readonly authService = inject(AuthService);
  private readonly settingsService = inject(SettingsService);

  /** Without what the form has got since an earlier version kept it. */
  find<Values extends object>(name: DraftName): Partial<Values> {
    return this.settingsService.getRecord<Values>(name) ?? {};
  }

  keep(name: DraftName, values: object): void {
    // He may have logged out while it was being sent.
    if (this.authService.isLogged) void this.settingsService.set(name, JSON.stringify(values));
  }

  forget(name: DraftName): void {
    void this.settingsService.remove(name);
  }

  /** Whoever closes the form meanwhile and opens it again finds it empty, or he would send the same twice. */
  async takeWhile(name: DraftName, send: () => Promise<unknown>): Promise<void> {
    const draft = this.find(name);
    this.forget(name);
    try {
      await send();
    } catch (failure) {
      this.keep(name, draft);
      throw failure;
    }
  }
}
