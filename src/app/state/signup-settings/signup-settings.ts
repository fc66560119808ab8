/** How the customer may book a service. */
export interface SignupSettings {
  delay_type: string;
  is_address_required: boolean;
  send_to_email: string | null;
  send_to_phone: string | null;
  send_to_telegram: string | null;
  /** One service a line. */
  service_list: string | null;
  /** "hours:minutes", like `time_till`. */
  time_from: string | null;
  time_step: number | null;
  time_till: string | null;
}
