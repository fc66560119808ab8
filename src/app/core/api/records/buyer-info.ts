export interface BuyerChild {
  name: string;
  /** YYYY-MM-DD */
  birth_date: string;
  gender?: string;
}

/** The customer as the backend knows him. Whatever he has not told is missing. */
export interface BuyerInfo {
  id?: string;
  /** Digits only, the country's code first. */
  phone?: string;
  name?: string;
  surname?: string;
  middle_name?: string;
  email?: string;
  /** "male" or "female"; anything else counts as not told. */
  gender?: string;
  birth_date?: string;
  can_change_birth_date?: boolean;
  is_refused_receive_messages?: boolean;
  is_agreed_receive_electronic_receipt?: boolean;
  children?: BuyerChild[];
  city_id?: string;
  client_id?: string;
  balance_total?: number;
  /** Bonuses that the customer got for the update that this record answers. */
  bonus_amount?: number;
}
