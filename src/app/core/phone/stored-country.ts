import type { StorageService } from '../storage/storage.service';
import type { CountryInfo } from '../validation/country-info';

export const countryKey = 'country';

/** The country of the customer's phone: the one that was chosen last on this device. */
export async function readStoredCountry(storage: StorageService): Promise<CountryInfo | null> {
  const { value } = await storage.get(countryKey);
  if (typeof value !== 'string') return null;
  try {
    return JSON.parse(value) as CountryInfo | null;
  } catch {
    // The next phone field stores it anew.
    return null;
  }
}
