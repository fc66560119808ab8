import type { CountryInfo } from '../validation/country-info';

type PhoneForm = Pick<CountryInfo, 'mask' | 'phone_code'>;
export const russia: CountryInfo = {
  code: 'RU',
  name: 'Россия',
  phone_code: '7',
  image_url: '',
  mask: '+7 (***) ***-**-**',
};

/** A whole number, its country's code first, the way that country writes it: "+7 (900) 111-22-33". */
export function phoneText(phone: string, countries: readonly (PhoneForm | null)[]): string {
  if (phone.length < 11) return phone;
  const country = [...countries, russia].find((known) => known && phone.startsWith(known.phone_code));
  if (!country) return phone;
  const digits = Array.from(phone.slice(country.phone_code.length));
  const places = country.mask.replace(/[^*]/g, '').length;
  // Not every number of a country is as long as its mask, and some countries have none.
  return places === digits.length ? country.mask.replaceAll('*', () => digits.shift()!) : `+${phone}`;
}
