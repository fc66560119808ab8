import { Pipe, PipeTransform, inject } from '@angular/core';
import { StorageService } from '../storage/storage.service';
import { ValidateService } from '../validation/validate.service';
import { phoneText } from './phone-text';
import { readStoredCountry } from './stored-country';

/** Writes a phone number the way its country does, without blanks: "+7(900)111-22-33". Use it with `async`. */
@Pipe({ name: 'phone' })
export class PhonePipe implements PipeTransform {
  private readonly storageService = inject(StorageService);
  private readonly validateService = inject(ValidateService);

  async transform<Phone>(phone: Phone): Promise<Phone | string> {
    if (typeof phone !== 'string' || phone.length < 11) return phone;
    const { countries } = this.validateService;
    // Until the backend has named its countries, the one of the last phone field is all there is to go by.
    const known = countries.length ? countries : [await readStoredCountry(this.storageService)];
    return phoneText(phone, known).replaceAll(' ', '');
  }
}
