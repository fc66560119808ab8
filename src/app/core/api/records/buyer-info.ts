import { readDay } from '../../texts/backend-date';
import {
  type ReadBy,
  optionalFlag,
  optionalList,
  optionalNumber,
  optionalText,
  record,
  text,
  withDefault,
} from '../read';

const readChild = record({
  name: text,
  /** YYYY-MM-DD */
  birth_date: withDefault(readDay, ''),
  gender: optionalText,
});
export type BuyerChild = ReadBy<typeof readChild>;

/** The customer as the backend knows him. Whatever he has not told is missing. */
export const readBuyer = record({
  id: optionalText,
  /** Digits only, the country's code first. */
  phone: optionalText,
  name: optionalText,
  surname: optionalText,
  middle_name: optionalText,
  email: optionalText,
  /** "male" or "female"; anything else counts as not told. */
  gender: optionalText,
  /** YYYY-MM-DD */
  birth_date: readDay,
  can_change_birth_date: optionalFlag,
  is_refused_receive_messages: optionalFlag,
  is_agreed_receive_electronic_receipt: optionalFlag,
  children: optionalList(readChild),
  city_id: optionalText,
  client_id: optionalText,
  balance_total: optionalNumber,
  /** Bonuses that the customer got for the update that this record answers. */
  bonus_amount: optionalNumber,
});
export type BuyerInfo = ReadBy<typeof readBuyer>;

/** How many bonuses the customer has. */
export const readBalance = (answer: unknown): number => readBuyer(answer).balance_total ?? 0;
