import { Injectable, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { AppPlugin } from '../../core/platform/app.plugin';
import { ContactsPlugin } from '../../core/platform/contacts.plugin';
import { PhoneCountriesService } from '../../core/phone/phone-countries.service';
import { PlatformService } from '../../core/platform/platform.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { ValidateService } from '../../core/validation/validate.service';

/** One number of one person: whoever has two stands in the list twice. */
export interface Contact {
  name: string;
  /** With its country's code, but without the plus. */
  phone: string;
}

/** The customer's phone book as a list of numbers. */
@Injectable({ providedIn: 'root' })
export class ContactsService extends ReadyServiceBase {
  protected readonly serviceName = 'ContactsService';

  private readonly contacts = inject(ContactsPlugin);
  private readonly phoneCountriesService = inject(PhoneCountriesService);
  private readonly validateService = inject(ValidateService);
  readonly contactPermissionStatus$ = new BehaviorSubject({ contacts: 'granted' });

  constructor() {
    super([inject(PlatformService)]);
    // The customer may come back from the phone's settings, where he has just allowed it.
    void inject(AppPlugin).addListener('appStateChange', () => {
      this.checkPermissions().catch((error: unknown) => console.warn('[ContactsService] permission', error));
    });
  }

  async checkPermissions(): Promise<void> {
    this.contactPermissionStatus$.next(await this.contacts.checkPermissions());
  }

  async getContactList(): Promise<Contact[]> {
    const list: Contact[] = [];
    await this.phoneCountriesService.load();
    try {
      const { contacts } = await this.contacts.getContacts({ projection: { name: true, phones: true } });
      for (const { name, phones } of contacts) {
        for (const { number } of phones ?? []) {
          if (!number?.trim()) continue;
          // Done here, where the number still has its plus or the prefix that people dial inside the country.
          const phone =
            this.phoneCountriesService.wholeNumber(number) || this.validateService.cleanUp(number) || '';
          list.push({ name: name?.display || number, phone });
        }
      }
    } catch (error) {
      // Without the phone book, the customer can still type a number.
      console.warn('[ContactsService] phone book', error);
    }
    return this.removeDuplicates(list);
  }

  removeDuplicates(list: readonly Contact[]): Contact[] {
    const known = new Set<string>();
    return list.filter(({ name, phone }) => {
      const key = `${phone} ${name}`;
      const isNew = !known.has(key);
      known.add(key);
      return isNew;
    });
  }
}
