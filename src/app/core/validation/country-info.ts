import { type ReadBy, record, text } from '../api/read';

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
