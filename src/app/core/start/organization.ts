/** A client organisation that this build serves, as the host page lists it. */
export interface Organization {
  id: string;
  name: string;
  countryCode: string;
}
