/*
 * Keeps the customer's name, phone, number of persons and cutlery, and judges whether name and
 * phone will do. Values are stored as they are given; formatting and checks happen on reading, so
 * they follow the shop settings and countries of that moment.
 */
import { Injectable, inject } from '@angular/core';
import { Cutlery } from '../../core/api/records/cart';
import { phoneText } from '../../core/phone/phone-text';
import { stateFacade } from '../../core/store/state-facade';
import { ValidateService } from '../../core/validation/validate.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import {
  OrderParamsUserInfoState,
  SetCutlery,
  SetMiddleName,
  SetName,
  SetPersons,
  SetPhone,
  SetSurname,
} from './order-params-user-info.state';

/** For whom the order is, and for how many. */
@Injectable({ providedIn: 'root' })
export class OrderParamsUserInfoStateService extends stateFacade(OrderParamsUserInfoState) {
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly validateService = inject(ValidateService);

  readonly setName = this.setter(SetName, 'name');
  readonly setSurname = this.setter(SetSurname, 'surname');
  readonly setMiddleName = this.setter(SetMiddleName, 'middleName');
  readonly setPhone = this.setter(SetPhone, 'phone');
  readonly setPersons = this.setter(SetPersons, 'persons');
  readonly setCutlery = this.setter(SetCutlery, 'cutlery');

  getName(): string {
    return this.record.name;
  }

  getSurname(): string {
    return this.record.surname;
  }

  getMiddleName(): string {
    return this.record.middleName;
  }

  getPhone(): string {
    return this.record.phone;
  }

  getPersons(): number {
    return this.record.persons;
  }

  getCutlery(): Cutlery {
    return this.record.cutlery;
  }

  getFullName(): string {
    // Missing parts are dropped before joining, so a name and a middle name without a surname are
    // parted by one space and have none in front.
    const { surname, name, middleName } = this.record;
    return [surname, name, middleName].filter(Boolean).join(' ');
  }

  getFormattedPhone(): string {
    return phoneText(this.record.phone || '', this.validateService.countries);
  }

  /**
   * Holds for any phone that phoneText gives a text for. Digits aren't counted here, so a number
   * of ten passes as well.
   */
  checkValidPhone(): boolean {
    return !!this.getFormattedPhone();
  }

  /** A part of the name that nobody is asked for cannot be missing. */
  checkValidFullName(): boolean {
    const { name, surname, middleName } = this.record;
    const shop = this.shopSettingsStateService.$settings();
    // A part passes if it is filled in, not active or not required. A required surname that isn't
    // active therefore blocks nothing, while a missing middle name that is both active and
    // required fails the whole check.
    return (
      (!!name || !shop.customerNameIsActive || !shop.customerNameIsRequired) &&
      (!!surname || !shop.customerSurnameIsActive || !shop.customerSurnameIsRequired) &&
      (!!middleName || !shop.customerMiddleNameIsActive || !shop.customerMiddleNameIsRequired)
    );
  }
}
