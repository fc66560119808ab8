import { Injectable, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { russia } from '../phone/phone-text';
import { SettingsService } from '../storage/settings.service';
import { CountryInfo } from './country-info';

const EMAIL =
  /^[\p{L}\d!#$%&'*+/=?^_`{|}~-]+(\.[\p{L}\d!#$%&'*+/=?^_`{|}~-]+)*@([\p{L}\d_-]+\.)+\p{L}[\p{L}\d-]+$/u;

const settingName = 'countries';

const onlyLetters = (text: string) => text.replace(/[^\p{L}\p{M}]/gu, '');

/** The phone mask of the customer's country and the checks that the forms share. */
@Injectable({ providedIn: 'root' })
export class ValidateService {
  countryCode = '';
  phone_mask = '';

  private readonly settingsService = inject(SettingsService);
  private readonly countriesInfo = new BehaviorSubject<CountryInfo[]>([]);
  readonly countriesInfo$ = this.countriesInfo.asObservable();

  get countries(): readonly CountryInfo[] {
    return this.countriesInfo.value;
  }

  /** The countries that the backend has named last, maybe in an earlier run. */
  get namedCountries(): CountryInfo[] {
    return this.settingsService.getRecord<CountryInfo[]>(settingName) ?? [];
  }

  /** Not every answer names them: the last ones still hold. A backend that never does has customers in one alone. */
  setCountriesInfo(countries: CountryInfo[]): void {
    if (countries.length) void this.settingsService.set(settingName, JSON.stringify(countries));
    const known = this.namedCountries;
    this.countriesInfo.next(known.length ? known : [russia]);
  }

  setCountryCode(code: string): void {
    this.countryCode = code;
  }

  setPhoneMask(mask: string): void {
    this.phone_mask = mask;
  }

  cleanUp(value: string | null | undefined): string | null {
    if (!value) return null;
    // Many Russians write their number with the domestic 8, which means the same as +7.
    const phone = value.length === 11 && value.startsWith('8') ? `7${value.slice(1)}` : value;
    return phone.replace(/[^\d*]/g, '');
  }

  validate(value: unknown): boolean {
    const phone = typeof value === 'string' ? this.cleanUp(value) : null;
    if (!phone) return false;
    if (!this.phone_mask) return /^\d/.test(phone);
    return /^\d+$/.test(phone) && phone.length === this.cleanUp(this.phone_mask)?.length;
  }

  validateEmail(email: string | null | undefined): boolean {
    return !email || EMAIL.test(email.trim());
  }

  /** Also writes the letters back into the field, where the customer sees them at once. */
  async filterInputOnlyLetters(event: Event, field: { value?: unknown }): Promise<string> {
    const input = event.target as HTMLInputElement | null;
    const typed = input?.value ?? '';
    const letters = onlyLetters(typed);
    if (letters !== field.value) {
      // Puts the cursor back, which jumps to the end with a new value.
      const cursor = onlyLetters(typed.slice(0, input?.selectionStart ?? typed.length)).length;
      field.value = letters;
      input?.setSelectionRange(cursor, cursor);
    }
    return letters;
  }

  validateMaxLength(text: string, length: number): string {
    return text.slice(0, length);
  }
}
