import type { BuyerChild } from '../../core/api/records/buyer-info';
import type { ConfirmationRequest } from '../login-registration-utils.service';
import type { RegistrationValues } from './registration-fields';

/** What the backend wants to know of a new customer, beside the code that proves his address. */
export function buildRegistrationPayload(confirmation: ConfirmationRequest, values: RegistrationValues) {
  return {
    ...confirmation,
    name: values.name,
    surname: values.surname,
    gender: values.gender,
    email: values.email,
    birth_date: values.birthDate,
    referral_code: values.referralCode,
    city_id: values.cityId,
    is_agreed_receive_electronic_receipt: values.isElectronicReceipt,
    is_refused_receive_messages: !values.isNewsletterAccepted,
    children: values.children.map(({ name, gender, birthDate }): BuyerChild => ({
      name,
      gender,
      birth_date: birthDate,
    })),
  };
}
