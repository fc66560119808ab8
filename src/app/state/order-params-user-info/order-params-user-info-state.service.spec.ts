/*
 * Checks how the phone is shown and which missing parts of the name count against the customer,
 * with the real shop settings service behind it.
 */
import { TestBed } from '@angular/core/testing';
import { ShopSettingsDefaults } from '../shop-settings/shop-settings';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { OrderParamsUserInfoStateService } from './order-params-user-info-state.service';

describe('OrderParamsUserInfoStateService', () => {
  let orderParamsUserInfoStateService: OrderParamsUserInfoStateService;
  beforeEach(() => (orderParamsUserInfoStateService = TestBed.inject(OrderParamsUserInfoStateService)));

  // Eleven digits are put into groups. Ten are shown as they came and still pass, since
  // checkValidPhone only asks whether there is something to show.
  it.each([
    ['79161234567', '+7 (916) 123-45-67', true],
    ['9161234567', '9161234567', true],
    ['', '', false],
  ])('shows the phone "%s" as "%s"', (phone, shown, isValid) => {
    orderParamsUserInfoStateService.setPhone(phone);
    expect([
      orderParamsUserInfoStateService.getFormattedPhone(),
      orderParamsUserInfoStateService.checkValidPhone(),
    ]).toEqual([shown, isValid]);
  });

  it('asks for the parts of the name that the shop wants', () => {
    // No name has been set yet, and the default settings don't insist on one.
    expect(orderParamsUserInfoStateService.checkValidFullName()).toBe(true);
    TestBed.inject(ShopSettingsStateService).updateState('settings', {
      ...ShopSettingsDefaults,
      customerNameIsActive: true,
      customerNameIsRequired: true,
      // Cannot be filled in, so it must not hold up an order.
      customerSurnameIsRequired: true,
      customerMiddleNameIsActive: true,
      customerMiddleNameIsRequired: true,
    });
    orderParamsUserInfoStateService.setName('Анна');
    // The name is there, but the middle name is active, required and still missing.
    expect(orderParamsUserInfoStateService.checkValidFullName()).toBe(false);
    orderParamsUserInfoStateService.setMiddleName('Ивановна');
    // The surname was not set, so it is left out without a stray space in front.
    expect([
      orderParamsUserInfoStateService.getFullName(),
      orderParamsUserInfoStateService.checkValidFullName(),
    ]).toEqual(['Анна Ивановна', true]);
  });
});
