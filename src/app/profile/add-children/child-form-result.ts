import type { Gender } from '../person/gender';

/** A child as the customer names it. */
export interface ChildFormResult {
  name: string;
  /** YYYY-MM-DD */
  birthDate: string;
  gender: Gender;
}
