import { Injectable, inject } from '@angular/core';
import { ShellService } from './shell.service';

export interface PhoneBookPerson {
  name?: { display?: string | null };
  phones?: { number?: string | null }[];
}

/** The phone's own list of people. */
@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('Contacts', () => new BrowserContacts()),
})
export abstract class ContactsPlugin {
  /** Anything but "granted" means that the list may not be read. */
  abstract checkPermissions(): Promise<{ contacts: string }>;
  /** Asks the customer for his permission where he has not decided yet. */
  abstract getContacts(options: {
    projection: { name: true; phones: true };
  }): Promise<{ contacts: PhoneBookPerson[] }>;
}

/** Browsers have no such list. "denied" would send customers to settings where there is nothing to allow. */
class BrowserContacts implements ContactsPlugin {
  async checkPermissions(): Promise<{ contacts: string }> {
    return { contacts: 'granted' };
  }

  async getContacts(): Promise<{ contacts: PhoneBookPerson[] }> {
    return { contacts: [] };
  }
}
