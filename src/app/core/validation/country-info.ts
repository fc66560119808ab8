/** A country whose phone numbers the app accepts. */
export interface CountryInfo {
  code: string;
  name: string;
  /** The dialling code in digits, without "+". */
  phone_code: string;
  /** Address of the flag. */
  image_url: string;
  /** Fixed characters with "*" for each digit that the customer types; may be empty. */
  mask: string;
}
