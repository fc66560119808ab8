import { Injectable } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { russia } from '../phone/phone-text';
import { CountryInfo } from './country-info';

const EMAIL =
  /^[\p{L}\d!#$%&'*+/=?^_`{|}~-]+(\.[\p{L}\d!#$%&'*+/=?^_`{|}~-]+)*@([\p{L}\d_-]+\.)+\p{L}[\p{L}\d-]+$/u;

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
    const typed = (event.target as { value?: string | null } | null)?.value ?? '';
    const letters = typed.replace(/[^\p{L}\p{M}]/gu, '');
    if (letters !== field.value) field.value = letters;
    return letters;
  }

  validateMaxLength(text: string, length: number): string {
    return text.slice(0, length);
  }
}
