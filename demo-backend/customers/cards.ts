/** A saved bank card as the app receives it. */
export interface AcquiringCard {
  id: string;
  acquiring_card_id: string;
  card_number: string;
  card_type: string;
  is_recurrent: boolean;
  last_used_at: string;
}
