/*
 * Holds whom the order is for and for how many, with one action per field that replaces this field
 * and keeps the rest. Nothing is checked or formatted here; that is left to the service.
 */
import { Cutlery } from '../../core/api/records/cart';
import { action, on, state } from '../../core/store/define-state';

export interface OrderParamsUserInfoStateRecord {
  name: string;
  surname: string;
  middleName: string;
  /**
   * Kept as given; getFormattedPhone makes the readable form.
   */
  phone: string;
  persons: number;
  /**
   * SetCutlery replaces the whole record, so whoever changes the forks must pass the other counts
   * along.
   */
  cutlery: Cutlery;
}

export const SetName = action<{ name: string }>('[OrderParamsUserInfo] Set user name');
export const SetSurname = action<{ surname: string }>('[OrderParamsUserInfo] Set user surname');
export const SetMiddleName = action<{ middleName: string }>('[OrderParamsUserInfo] Set user middle name');
export const SetPhone = action<{ phone: string }>('[OrderParamsUserInfo] Set user phone');
export const SetPersons = action<{ persons: number }>('[OrderParamsUserInfo] Set count of persons');
export const SetCutlery = action<{ cutlery: Cutlery }>('[OrderParamsUserInfo] Set cutlery');

/**
 * Starts with one person and no cutlery. No action resets the record, so going back takes the
 * single setters.
 */
export const OrderParamsUserInfoState = state<OrderParamsUserInfoStateRecord>(
  'OrderParamsUserInfoState',
  {
    name: '',
    surname: '',
    middleName: '',
    phone: '',
    persons: 1,
    cutlery: { spoon: 0, fork: 0, knife: 0, sticks: 0 },
  },
  [
    on(SetName, (record, { name }) => ({ ...record, name })),
    on(SetSurname, (record, { surname }) => ({ ...record, surname })),
    on(SetMiddleName, (record, { middleName }) => ({ ...record, middleName })),
    on(SetPhone, (record, { phone }) => ({ ...record, phone })),
    on(SetPersons, (record, { persons }) => ({ ...record, persons })),
    on(SetCutlery, (record, { cutlery }) => ({ ...record, cutlery })),
  ],
);
