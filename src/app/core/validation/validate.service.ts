import { Injectable } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import type { PhoneForm } from '../phone/phone-mask';
import { DEFAULT_PHONE_MASK, russia } from '../phone/phone-text';
import { CountryInfo } from './country-info';

const EMAIL = /^[a-z0-9_-]+(\.[a-z0-9_-]+)*@[a-z0-9_-]+(\.[a-z0-9_-]+)*\.[a-z]{2,6}$/;

/** The phone mask of the customer's country and the checks that the forms share. */
@Injectable({ providedIn: 'root' })
export class ValidateService {
  countryCode = '';
  phone_mask = '';

  private readonly countriesInfo = new BehaviorSubject<CountryInfo[]>([]);
  readonly countriesInfo$ = this.countriesInfo.asObservable();

  get countries(): readonly CountryInfo[] {
    return this.countriesInfo.value;
  }

  /** A backend that names no country has customers in one alone. */
  setCountriesInfo(countries: CountryInfo[]): void {
    this.countriesInfo.next(countries.length ? countries : [russia]);
  }

  setCountryCode(code: string): void {
    this.countryCode = code;
  }

  setPhoneMask(mask: string): void {
    this.phone_mask = mask;
  }

  /** One element per character, a digit pattern for each place that the customer fills. */
  getPhoneMask(): (string | RegExp)[] {
    this.phone_mask ||= this.countriesInfo.value[0]?.mask || DEFAULT_PHONE_MASK;
    return Array.from(this.phone_mask, (character) => (character === '*' ? /\d/ : character));
  }

  /** How numbers are written where the customer is. */
  getPhoneForm(): PhoneForm {
    // Settles the mask where none has been needed before.
    this.getPhoneMask();
    return { code: this.countryCode, mask: this.phone_mask, phone_code: this.phone_mask.replace(/\D/g, '') };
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
    return !email || EMAIL.test(email.trim().toLowerCase());
  }

  /** Also writes the letters back into the field, where the customer sees them at once. */
  async filterInputOnlyLetters(event: Event, field: { value?: unknown }): Promise<string> {
    const typed = (event.target as { value?: string | null } | null)?.value ?? '';
    const letters = typed.replace(/[^a-zA-ZА-Яа-яЁё]/g, '');
    if (letters !== field.value) field.value = letters;
    return letters;
  }

  validateMaxLength(text: string, length: number): string {
    return text.slice(0, length);
  }
}
