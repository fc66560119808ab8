import { Injectable, inject } from '@angular/core';
import { ApiCachedService } from '../api/api-cached.service';
import { ApiService } from '../api/api.service';
import { record } from '../api/read';
import { readBuyer } from '../api/records/buyer-info';
import { countryMembers } from '../validation/country-info';
import { ValidateService } from '../validation/validate.service';
import { countryOf, wholeNumber } from './phone-number';
import { russia } from './phone-text';

const readCountries = record(countryMembers);

/** The countries whose phone numbers the app takes. */
@Injectable({ providedIn: 'root' })
export class PhoneCountriesService {
  private readonly apiCachedService = inject(ApiCachedService);
  private readonly apiService = inject(ApiService);
  private readonly validateService = inject(ValidateService);
  private ownPhone = '';

  /** Resolves with what the phone knows. The main page names the countries, and whoever follows a link has seen none. */
  async load(): Promise<void> {
    const [mainPage, buyer] = await Promise.all([
      this.apiCachedService.mainPage(),
      this.apiCachedService.buyerInfo(),
    ]);
    this.ownPhone = readBuyer(buyer).phone ?? '';
    if (!this.validateService.countries.length) this.take(mainPage);
    if (!this.validateService.namedCountries.length) void this.ask();
  }

  /** All digits of a number, its country's code first, as soon as the text holds a whole one. */
  wholeNumber(text: string): string | undefined {
    const { countries, countryCode } = this.validateService;
    const usual = countries.find(({ code }) => code === countryCode) ?? countries[0] ?? russia;
    return wholeNumber(text, countryOf(this.ownPhone, countries) ?? usual, countries);
  }

  private async ask(): Promise<void> {
    try {
      this.take(await this.apiService.mainPage({}, true, { inBackground: true }));
    } catch (error) {
      // The field goes on with the Russian mask, and the next one asks again.
      console.warn('[PhoneCountries]', error);
    }
  }

  private take(mainPage: unknown): void {
    const { country_code, countries } = readCountries(mainPage);
    this.validateService.setCountryCode(country_code);
    this.validateService.setCountriesInfo(countries);
  }
}
