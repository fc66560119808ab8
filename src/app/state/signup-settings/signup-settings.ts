import {
  type ReadBy,
  flag,
  optionalNumber,
  optionalText,
  record,
  textOrNull,
  withDefault,
} from '../../core/api/read';

/** How the customer may book a service. */
export const readSignupSettings = record({
  delay_type: withDefault(optionalText, 'today'),
  is_address_required: flag,
  send_to_email: textOrNull,
  send_to_phone: textOrNull,
  send_to_telegram: textOrNull,
  /** One service a line. */
  service_list: textOrNull,
  /** "hours:minutes", like `time_till`. */
  time_from: textOrNull,
  time_step: withDefault<number | null>(optionalNumber, null),
  time_till: textOrNull,
});
export type SignupSettings = ReadBy<typeof readSignupSettings>;
