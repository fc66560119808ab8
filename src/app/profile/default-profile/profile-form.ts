import type { BuyerInfo } from '../../core/api/records/buyer-info';
import type { ChildFormResult } from '../add-children/child-form-result';
import type { Gender } from '../person/gender';
import { type personFields } from '../person/person-fields';

/** What the customer can change himself. */
export interface ProfileFormInfo {
  name: string;
  surname: string;
  email: string;
  /** YYYY-MM-DD, empty until the customer has chosen one. */
  birthDate: string;
  gender: Gender | null;
  cityId: string | null;
  children: ChildFormResult[];
  isRefusedReceiveMessages: boolean;
  isAgreedReceiveElectronicReceipt: boolean;
}

const readGender = (gender?: string) => (gender === 'male' || gender === 'female' ? gender : null);

export function setInputData(buyer: BuyerInfo): ProfileFormInfo {
  return {
    name: buyer.name ?? '',
    surname: buyer.surname ?? '',
    email: buyer.email ?? '',
    birthDate: buyer.birth_date?.slice(0, 'YYYY-MM-DD'.length) ?? '',
    gender: readGender(buyer.gender),
    cityId: buyer.city_id || null,
    children: (buyer.children ?? []).map(({ name, birth_date, gender }) => ({
      name,
      birthDate: birth_date,
      gender: readGender(gender) as Gender,
    })),
    isRefusedReceiveMessages: !!buyer.is_refused_receive_messages,
    isAgreedReceiveElectronicReceipt: !!buyer.is_agreed_receive_electronic_receipt,
  };
}

export function getSaveInfoPayload(info: ProfileFormInfo) {
  return {
    name: info.name,
    surname: info.surname,
    gender: info.gender,
    email: info.email,
    birth_date: info.birthDate,
    is_refused_receive_messages: info.isRefusedReceiveMessages,
    is_agreed_receive_electronic_receipt: info.isAgreedReceiveElectronicReceipt,
    city_id: info.cityId,
    children: info.children.map(({ name, gender, birthDate }) => ({ name, gender, birth_date: birthDate })),
  };
}

/** What the customer may not change cannot be asked of him. */
export function changeableFields(fields: ReturnType<typeof personFields>, buyer: BuyerInfo) {
  const only = (field: (typeof fields)['name'], canChange: boolean) => ({
    ...field,
    isRequired: field.isRequired && canChange,
    canChange,
  });
  return {
    ...fields,
    birthDate: only(fields.birthDate, !!buyer.can_change_birth_date),
    // By the address the customer logs in, as long as he has no phone.
    email: only(fields.email, !!buyer.phone),
    cityId: only(fields.cityId, !buyer.city_id),
  };
}
