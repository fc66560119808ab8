import type { BuyerChild, BuyerInfo } from '../../core/api/records/buyer-info';
import type { ChildFormResult } from '../add-children/child-form-result';
import type { Gender } from '../person/gender';
import { type personFields } from '../person/person-fields';
import type { ProfileView } from './profile-view';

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

const readChildren = (children: BuyerChild[] = []) =>
  children.map(({ name, birth_date, gender }) => ({
    name,
    birthDate: birth_date,
    gender: readGender(gender) as Gender,
  }));

export function setInputData(buyer: BuyerInfo): ProfileFormInfo {
  return {
    name: buyer.name ?? '',
    surname: buyer.surname ?? '',
    email: buyer.email ?? '',
    birthDate: buyer.birth_date ?? '',
    gender: readGender(buyer.gender),
    cityId: buyer.city_id || null,
    children: readChildren(buyer.children),
    isRefusedReceiveMessages: !!buyer.is_refused_receive_messages,
    isAgreedReceiveElectronicReceipt: !!buyer.is_agreed_receive_electronic_receipt,
  };
}

/** What the customer has typed, apart from what is stored. */
export type ProfileChanges = Partial<ProfileFormInfo>;

const fieldNames = {
  name: 'name',
  surname: 'surname',
  gender: 'gender',
  email: 'email',
  birthDate: 'birth_date',
  isRefusedReceiveMessages: 'is_refused_receive_messages',
  isAgreedReceiveElectronicReceipt: 'is_agreed_receive_electronic_receipt',
  cityId: 'city_id',
} as const satisfies Record<Exclude<keyof ProfileFormInfo, 'children'>, keyof BuyerInfo>;

/** The list of children goes as a whole, as the form shows it. */
export function getSaveInfoPayload({ children, ...changes }: ProfileChanges): BuyerInfo {
  const fields = Object.entries(changes).map(([name, value]) => [
    fieldNames[name as keyof typeof fieldNames],
    value,
  ]);
  return {
    ...(Object.fromEntries(fields) as BuyerInfo),
    ...(children && {
      children: children.map(({ name, gender, birthDate }) => ({ name, gender, birth_date: birthDate })),
    }),
  };
}

/** What the customer may not change cannot be asked of him. */
export function changeableFields(
  fields: ReturnType<typeof personFields>,
  buyer: BuyerInfo,
  { canAddBirthDate }: ProfileView,
) {
  const only = (field: (typeof fields)['name'], canChange = false) => ({
    ...field,
    isRequired: field.isRequired && canChange,
    canChange,
  });
  return {
    ...fields,
    birthDate: only(fields.birthDate, buyer.can_change_birth_date || (canAddBirthDate && !buyer.birth_date)),
    // By the address the customer logs in, as long as he has no phone.
    email: only(fields.email, !!buyer.phone),
    cityId: only(fields.cityId, !buyer.city_id),
  };
}
