import { getSaveInfoPayload } from '../../profile/default-profile/profile-form';
import type { ConfirmationRequest } from '../login-registration-utils.service';
import type { RegistrationValues } from './registration-fields';

/** What the backend wants to know of a new customer, beside the code that proves his address. */
export function buildRegistrationPayload(
  confirmation: ConfirmationRequest,
  { referralCode, isElectronicReceipt, isNewsletterAccepted, ...person }: RegistrationValues,
) {
  return {
    ...confirmation,
    ...getSaveInfoPayload(person),
    referral_code: referralCode,
    is_agreed_receive_electronic_receipt: isElectronicReceipt,
    is_refused_receive_messages: !isNewsletterAccepted,
  };
}
