import { type ReadBy, list, record, text } from '../api/read';

/** A country whose phone numbers the app accepts. */
export const readCountry = record({
  code: text,
  name: text,
  /** The dialling code in digits, without "+". */
  phone_code: text,
  /** Address of the flag. */
  image_url: text,
  /** Fixed characters with "*" for each digit that the customer types; may be empty. */
  mask: text,
});
export type CountryInfo = ReadBy<typeof readCountry>;

/** What the main page tells of countries. */
export const countryMembers = {
  /** The organisation's own, two letters. */
  country_code: text,
  /** Those that phone fields offer. */
  countries: list(readCountry),
};
