import { Pipe, PipeTransform, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { StorageService } from '../storage/storage.service';
import type { CountryInfo } from '../validation/country-info';
import { ValidateService } from '../validation/validate.service';
import { readStoredCountry } from './stored-country';

/** Writes a phone number the way the customer's country does. Use it with `async`. */
@Pipe({ name: 'phone' })
export class PhonePipe implements PipeTransform {
  private readonly storage = inject(StorageService);
  private readonly validation = inject(ValidateService);

  async transform<Phone>(phone: Phone): Promise<Phone | string> {
    if (typeof phone !== 'string' || phone.length < 11) return phone;
    // Stored is the country that was shown last in a phone field, which may not be the one of this number.
    const countries = [
      await readStoredCountry(this.storage),
      ...(await firstValueFrom(this.validation.countriesInfo$)),
    ];
    const country = countries.find((known) => known && phone.startsWith(known.phone_code));
    return country ? formatPhone(phone, country) : phone;
  }
}

function formatPhone(phone: string, { mask, phone_code }: CountryInfo): string {
  if (!mask) return `+${phone}`;
  const digits = Array.from(phone.slice(phone_code.length));
  const places = mask.replace(/[^*()-]/g, '');
  return `+${phone_code}${places.replaceAll('*', () => digits.shift() ?? '')}`;
}
