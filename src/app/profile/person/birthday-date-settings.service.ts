import { formatDate } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { ClockService } from '../../core/clock/clock.service';

const COMING_OF_AGE = 18;

export interface BirthdayDateSettings {
  /** YYYY-MM-DD, as the wheel and the backend write dates. */
  readonly minBirthdayDate: string;
  readonly maxBirthdayDate: string;
}

/** Which birth dates a customer can choose. */
@Injectable({ providedIn: 'root' })
export class BirthdayDateSettingsService {
  private readonly clockService = inject(ClockService);

  get birthdayDateSettings(): BirthdayDateSettings {
    return {
      minBirthdayDate: '1940-01-01',
      maxBirthdayDate: getMaxBirthDate(new Date(this.clockService.now())),
    };
  }
}

/** Whoever was born on this day is of age today. */
export function getMaxBirthDate(today: Date): string {
  const year = today.getFullYear() - COMING_OF_AGE;
  const month = today.getMonth();
  // That year may have no 29 February, and those born on 1 March are not yet of age.
  const lastDay = new Date(year, month + 1, 0).getDate();
  return formatDate(new Date(year, month, Math.min(today.getDate(), lastDay)), 'yyyy-MM-dd', 'en');
}
