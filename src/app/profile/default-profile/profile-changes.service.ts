import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AuthService } from '../../core/auth/auth.service';
import { SettingsService } from '../../core/storage/settings.service';
import type { ProfileChanges } from './profile-form';

/** Removed with all else that belongs to the customer when he logs out. */
const storageKey = 'profileChanges';

/**
 * What the customer has typed into his data and not saved yet, apart from what is stored: a reload takes nothing of it
 * away, and saving it leaves alone what has changed elsewhere meanwhile. It waits for him, also when the app is killed.
 */
@Injectable({ providedIn: 'root' })
export class ProfileChangesService {
  private readonly settingsService = inject(SettingsService);
  private readonly $unsaved = signal(this.settingsService.getRecord<ProfileChanges>(storageKey) ?? {});
  readonly $changes = this.$unsaved.asReadonly();

  constructor() {
    inject(AuthService)
      .loginChanged$.pipe(takeUntilDestroyed())
      .subscribe(() => this.forget());
  }

  add(changes: ProfileChanges): void {
    this.$unsaved.update((earlier) => ({ ...earlier, ...changes }));
    void this.settingsService.set(storageKey, JSON.stringify(this.$unsaved()));
  }

  forget(): void {
    this.$unsaved.set({});
    void this.settingsService.remove(storageKey);
  }
}
